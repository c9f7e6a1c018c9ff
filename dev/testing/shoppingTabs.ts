import { fireEvent, screen } from '@testing-library/react';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { presets } from '../host/presets';
import { showScreen } from './showScreen';
import { createTestApp, type TestApp } from './testApp';

/** Ann's list among her shopping tabs. `prepare` comes before they are built. */
export async function showPageWithTabs(
  preset: 'tabs' | 'tabsInStore',
  items: readonly string[],
  prepare = (_app: TestApp) => {},
) {
  const { flags, ...host } = presets[preset].settings;
  const app = await createTestApp({
    flags: {
      ...flags,
      isSolvoUserSelector: host.user.isSolvo,
      // As in the chain's app.
      isListItemCardDesignEnabled: false,
      isAddItemButtonRedesignEnabled: false,
    },
    host,
    items,
  });
  app.store.dispatch(loadNativeTrivexsComplete(new Map(Object.entries(host.treatments))));
  prepare(app);
  const { pass } = showScreen(app);
  await pass(3_000);
  app.clearRequests();
  return {
    ...app,
    pass,
    async press(name: string | RegExp) {
      fireEvent.click(screen.getByRole('button', { name }));
      await pass(1_000);
    },
  };
}
