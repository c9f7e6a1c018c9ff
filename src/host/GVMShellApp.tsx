import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InsetsProvider, useInsets } from '~/platform/insets';
import { LoadingPage } from './pages/LoadingPage';
import { SignedOutPage } from './pages/SignedOutPage';
import type { AuthService } from './services/auth';
import type { HostServices } from './services/hostServices';

/** The shell's own page around the shopping list: shows it, or what stands in its place. */
export function GVMShellApp({ services }: { services: HostServices }) {
  const { isStateInitialized, isAuthenticated } = useSignInState(services.authServiceImpl);
  const isSignedOut = isStateInitialized && !isAuthenticated;
  return (
    <InsetsProvider>
      <SafeArea>{isSignedOut ? <SignedOutPage services={services} /> : <LoadingPage />}</SafeArea>
    </InsetsProvider>
  );
}

function useSignInState(auth: AuthService) {
  const [state, setState] = useState({ isStateInitialized: false, isAuthenticated: false });
  useEffect(() => {
    let hasNews = false;
    const onNews = (isAuthenticated: boolean) => () => {
      hasNews = true;
      setState((before) => ({ ...before, isAuthenticated }));
    };
    const subscriptions = [auth.subscribeToUserSignedIn(onNews(true)), auth.subscribeToUserSignedOut(onNews(false))];
    // An event that came while the app was still answering is newer than the answer.
    const onAnswer = (isAuthenticated: boolean) =>
      setState((before) => ({
        isStateInitialized: true,
        isAuthenticated: hasNews ? before.isAuthenticated : isAuthenticated,
      }));
    auth.isRecognizedAsync().then(onAnswer, () => onAnswer(false));
    return () => {
      for (const subscription of subscriptions) auth.unsubscribe(subscription);
    };
  }, [auth]);
  return state;
}

function SafeArea({ children }: { children: React.ReactNode }) {
  const { top, right, bottom, left } = useInsets();
  const edges = { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left };
  return <View style={[styles.screen, edges]}>{children}</View>;
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'white' } });
