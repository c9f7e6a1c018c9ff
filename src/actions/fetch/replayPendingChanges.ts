import type { AppThunk } from '~/actions/thunk';

/** Lets the waiting changes go before a fetch. The fetch comes also when they could not. */
export const replayPendingChanges =
  (): AppThunk<Promise<void>> =>
  async (_, __, { listApi, kova }) => {
    const counter = kova.start('forceSyncOfflineActivity');
    const isDone = await listApi.forceSyncOfflineActivity().then(
      () => true,
      () => false,
    );
    counter.recordStatus(isDone);
  };
