import { useEffect, useState, useSyncExternalStore } from 'react';
import { InsetsProvider } from '~/platform/insets';
import { ErrorBoundary } from '~/ui/kit/withErrorBoundary';
import { ErrorPage } from './pages/ErrorPage';
import { LoadingPage } from './pages/LoadingPage';
import { OnboardingPage } from './pages/OnboardingPage';
import { SafeArea } from './pages/SafeArea';
import { SignedOutPage } from './pages/SignedOutPage';
import type { HostServices } from './services/hostServices';
import { createShell, pageFor, type Shell } from './shell';

/** The URL that the core expects at its start. It never changes: this app opens the core in one way only. */
const INGRESS_URL = 'www.greyvale.example';

type Props = { services: HostServices; launchProperties?: unknown };

/** Shows the shopping list, or the page that currently replaces it, such as the onboarding. */
export function GVMShellApp({ services, launchProperties }: Props) {
  const [shell] = useState(() => createShell(services, launchProperties));
  const page = pageFor(useSyncExternalStore(shell.subscribe, shell.getState));
  useEffect(() => {
    shell.open();
    return shell.close;
  }, [shell]);
  return (
    <InsetsProvider>
      <ErrorBoundary key={page} onError={shell.onComponentException}>
        <SafeArea testID={page}>
          <Page {...{ page, shell, services }} />
        </SafeArea>
      </ErrorBoundary>
    </InsetsProvider>
  );
}

type PageProps = { page: ReturnType<typeof pageFor>; shell: Shell; services: HostServices };

function Page({ page, shell, services }: PageProps) {
  const { MainPage, listService } = services;
  switch (page) {
    case 'ErrorView':
      return <ErrorPage onReset={shell.onResetErrorStatus} />;
    case 'LoadingView':
      return <LoadingPage />;
    case 'UnAuthView':
      return <SignedOutPage services={services} />;
    case 'OnboardingView':
      return <OnboardingPage onStart={shell.onOnboardingStart} onDone={shell.onOnboardingDone} />;
    case 'NSLView':
      return (
        <MainPage
          url={INGRESS_URL}
          isLoadApp={shell.getState().isAppInForeground}
          initDoneCallBack={listService.start}
        />
      );
  }
}
