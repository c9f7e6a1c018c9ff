import { useEffect, useSyncExternalStore } from 'react';
import { AppRegistry, Platform, StyleSheet, View } from 'react-native';
import { SafeArea } from '~/host/pages/SafeArea';
import { setupNSLCore } from '~/host/setupCore';
import { appEvents } from '~/platform/appEvents';
import { InsetsProvider } from '~/platform/insets';
import { ApplicationContext, NSLCoreRoot } from '~/start/nslCoreRoot';
import { BlockButton } from '~/ui/kit/buttons/coreButtons';
import { Text } from '~/ui/kit/text/Text';
import type { SignInPrompt } from './account';
import type { CallLog } from './callLog';
import { createCustomHost } from './customHost';
import { toLocalUrl } from './localUrls';
import { isMocked, isWebPage, type Pages } from './pages';
import { SignedOutPage } from './SignedOutPage';
import type { HostSettings } from './settings';

export const SCREEN_NAME = 'CustomHost';

/** Registers a host that shows the core's main page, without the pages of the chain's shell. */
export function registerScreen(settings: () => HostSettings, prompt: SignInPrompt, log: CallLog): void {
  const { modules, features, url, pages } = createCustomHost(settings, prompt, log);
  setupNSLCore(ApplicationContext, modules, features);
  const isSignedOut = () => settings().user === undefined;
  const screen = <Screen url={url} pages={pages} isSignedOut={isSignedOut} />;
  const showScreen = () => screen;
  AppRegistry.registerComponent(SCREEN_NAME, () => showScreen);
}

type ScreenProps = { url: string; pages: Pages; isSignedOut: () => boolean };

/** The list. Above it lie the pages that the core has opened, and for signed-out customers the sign-in page. */
function Screen({ url, pages, isSignedOut }: ScreenProps) {
  const { names } = useSyncExternalStore(pages.subscribe, pages.get);
  const needsSignIn = useSyncExternalStore(subscribeToSignIn, isSignedOut);
  const list = (
    <SafeArea>
      <NSLCoreRoot.MainPage url={url} isLoadApp />
    </SafeArea>
  );
  return (
    <InsetsProvider>
      {Platform.OS === 'web' ? (
        // Hide a covered list from keyboard and screen reader, as phones do themselves.
        <div style={{ display: 'contents' }} inert={needsSignIn || names.length > 0}>
          {list}
        </div>
      ) : (
        list
      )}
      {NSLCoreRoot.getPages()
        .filter(({ name }) => names.includes(name))
        .map(({ name, Component }) => (
          <View key={name} style={StyleSheet.absoluteFill}>
            <SafeArea>
              <Component />
            </SafeArea>
            <EmitNavigateIn />
          </View>
        ))}
      {names.filter(isWebPage).map((address) => (
        <View key={address} style={[StyleSheet.absoluteFill, styles.webPage]}>
          <SafeArea>
            <BlockButton text="Back to the list" onPress={pages.APP_NAV.back} />
            {isMocked(address) ? (
              <iframe title="Page of the marketplace" src={toLocalUrl(address)} style={{ flex: 1, border: 0 }} />
            ) : (
              <Text style={styles.address}>The app opens a page of the marketplace here: {address}</Text>
            )}
          </SafeArea>
        </View>
      ))}
      {needsSignIn && (
        <View style={StyleSheet.absoluteFill}>
          <SafeArea>
            <SignedOutPage />
          </SafeArea>
        </View>
      )}
    </InsetsProvider>
  );
}

function subscribeToSignIn(listener: () => void): () => void {
  const subscriptions = ['UserSignedIn', 'UserSignedOut'].map((name) => appEvents.subscribe(name, listener));
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}

/** Render it after the page: effects run in order, so the page has subscribed before this event. */
function EmitNavigateIn() {
  useEffect(() => appEvents.emit('OnNavigateIn'), []);
  return null;
}

const styles = StyleSheet.create({ webPage: { backgroundColor: 'white' }, address: { padding: 16 } });
