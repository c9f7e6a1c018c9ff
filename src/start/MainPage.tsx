import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { MainPageContent, type MainPageContentProps } from '~/ui/main/MainPageContent';
import { ComponentRegistryContext } from '~/ui/main/registry/ComponentInjector';
import { AppProvider } from '~/uikit/AppProvider';
import { FlashBanner } from '~/uikit/banners/FlashBanner';
import { ProgressIndicator } from '~/uikit/ProgressIndicator';
import { useLatest } from '~/uikit/useLatest';
import { ComponentRegistry } from './componentRegistry';
import type { Core } from './createCore';
import { createMainPageSession, type OpeningProperties } from './mainPageSession';

export type MainPageProps = OpeningProperties & Pick<MainPageContentProps, 'appMountTime' | 'initialIngressTime'>;

/** What hosts show. Each new one starts anew, on the one state store: what was kept is back before the lists are drawn. */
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
    <View style={styles.container}>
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
