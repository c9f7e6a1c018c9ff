import { fireEvent, screen } from '@testing-library/react';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { presets } from '../host/presets';
import { showScreen } from './showScreen';
import { createTestApp, type TestApp } from './testApp';

/** Renders Ann's list with her shopping tabs. `prepare` is called before that. */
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
      // The chain's app turns these off.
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
