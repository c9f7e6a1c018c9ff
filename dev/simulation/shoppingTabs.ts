import { fireEvent, screen } from '@testing-library/react';
import { loadNativeTrivexsComplete } from '~/state/remoteConfig';
import { situations } from '../host/situations';
import { anApp, type TestApp } from './anApp';
import { showScreen } from './onScreen';

/** Ann's list among her shopping tabs. `prepare` comes before they are built. */
export async function aPageWithTabs(
  situation: 'tabs' | 'tabsInStore',
  items: readonly string[],
  prepare = (_app: TestApp) => {},
) {
  const { flags, ...host } = situations[situation].settings;
  const app = await anApp({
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
  app.forgetRequests();
  return {
    ...app,
    pass,
    async press(name: string | RegExp) {
      fireEvent.click(screen.getByRole('button', { name }));
      await pass(1_000);
    },
  };
}
