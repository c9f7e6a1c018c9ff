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

/** A host may show the page of stores without the list: it opens what was kept itself, and loads its own code. */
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

/** Apps have tabs below their pages, which would lead out of this one. */
function useHiddenTabs({ applicationContext }: Core) {
  useEffect(() => {
    const owner = {};
    const views = applicationContext.getViewEventsModule();
    const post = (name: string) => () => {
      try {
        applicationContext.getEventDispatcherModule().postEvent(name);
      } catch {
        // An app that hears no events has no tabs to hide.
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
