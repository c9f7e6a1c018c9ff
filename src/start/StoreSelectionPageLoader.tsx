import { lazy, Suspense, useEffect, useState } from 'react';
import { AppProvider } from '~/ui/kit/AppProvider';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';
import type { Core } from './createCore';

const HIDE_TABS_EVENT_NAME = 'appOverlays.Hide';
const SHOW_TABS_EVENT_NAME = 'appOverlays.Show';

const StoreSelectionPage = lazy(async () => {
  const { StoreSelectionPage: page } = await import('~/ui/stores/StoreSelectionPage');
  return { default: page };
});

/** Opens the state store itself: a host may show this page before the main page. */
export function StoreSelectionPageLoader({ core }: { core: Core }) {
  useHiddenTabs(core);
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    core.openStore().then(() => setIsOpen(true), console.error);
  }, [core]);
  if (!isOpen) return <ProgressIndicator />;
  return (
    <AppProvider services={core.services}>
      <Suspense fallback={<ProgressIndicator />}>
        <StoreSelectionPage />
      </Suspense>
    </AppProvider>
  );
}

/** Hides the host's tab bar while this page is shown: its tabs would lead away from it. */
function useHiddenTabs({ applicationContext }: Core) {
  useEffect(() => {
    const owner = {};
    const views = applicationContext.getViewEventsModule();
    const post = (name: string) => () => {
      try {
        applicationContext.getEventDispatcherModule().postEvent(name);
      } catch {
        // Hosts without this module have no tab bar to hide.
      }
    };
    const navigateIn = views.getOnNavigateInSubscription(owner, post(HIDE_TABS_EVENT_NAME));
    const navigateOut = views.getOnNavigateOutSubscription(owner, post(SHOW_TABS_EVENT_NAME));
    return () => {
      navigateIn.remove();
      navigateOut.remove();
    };
  }, [applicationContext]);
}
