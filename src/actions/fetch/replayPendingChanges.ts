import type { AppThunk } from '~/actions/thunk';

/** Sends pending changes before a fetch. Never rejects: the fetch must follow even if a change fails. */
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
