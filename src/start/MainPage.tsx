import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppProvider } from '~/ui/kit/AppProvider';
import { FlashBanner } from '~/ui/kit/banners/FlashBanner';
import { ignoreDoubleTaps } from '~/ui/kit/doubleTap';
import { ProgressIndicator } from '~/ui/kit/ProgressIndicator';
import { useLatest } from '~/ui/kit/useLatest';
import { MainPageContent, type MainPageContentProps } from '~/ui/main/MainPageContent';
import { ComponentRegistryContext } from '~/ui/slots/ComponentInjector';
import { ComponentRegistry } from './componentRegistry';
import type { Core } from './createCore';
import { createMainPageSession, type SessionProperties } from './mainPageSession';

export type MainPageProps = SessionProperties &
  Pick<MainPageContentProps, 'appMountTime' | 'initialIngressTime'> & {
    /** Has no effect: the page always waits for the stored state. */
    readonly isPersistModeEnabled?: boolean;
  };

/** The page that hosts render. Each mount initializes it again, on the same state store. */
export function MainPage({ core, ...properties }: MainPageProps & { core: Core }) {
  const { appMountTime, initialIngressTime, isLoadApp = false } = properties;
  const latest = useLatest(properties);
  const [session] = useState(() => createMainPageSession(core, () => latest.current));
  const { isStateInitialized, isAuthenticated, isInitializationComplete } = useSyncExternalStore(
    session.subscribe,
    session.getState,
  );
  useEffect(() => {
    session.open();
    return session.close;
  }, [session]);

  const isReady = isStateInitialized && isAuthenticated && isInitializationComplete;
  return (
    <View style={styles.container} {...ignoreDoubleTaps}>
      {isReady ? (
        <AppProvider services={core.services}>
          <ComponentRegistryContext value={ComponentRegistry}>
            <MainPageContent {...{ appMountTime, initialIngressTime, isLoadApp }} />
          </ComponentRegistryContext>
        </AppProvider>
      ) : (
        <ProgressIndicator />
      )}
      <FlashBanner />
    </View>
  );
}

const styles = StyleSheet.create({ container: { flex: 1, justifyContent: 'center' } });
