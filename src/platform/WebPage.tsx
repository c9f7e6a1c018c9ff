import { lazy, Suspense, useState } from 'react';
import { StyleSheet, TurboModuleRegistry, View } from 'react-native';
import { isAllowedUrl } from './allowedOrigins';
import type { WebPageProps } from './interfaces';

const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

/** An app may leave out the library's native half. Rendering its component would then crash the whole screen. */
export const canShowWebPages = () => TurboModuleRegistry.get('RNCWebViewModule') !== null;

export function WebPage({ source, injectedScript, isScrollable = true, placeholder, ...props }: WebPageProps) {
  const { originWhitelist, onMessage, testID } = props;
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View style={styles.page}>
      {canShowWebPages() && (
        <Suspense>
          <WebView
            source={source}
            originWhitelist={[...originWhitelist]}
            onShouldStartLoadWithRequest={({ url }) => isAllowedUrl(url, originWhitelist)}
            injectedJavaScript={injectedScript}
            scrollEnabled={isScrollable}
            scalesPageToFit={false}
            // iPhones separate the cookies of web views from the app's: without this, the customer would be signed out.
            sharedCookiesEnabled={'uri' in source}
            // Always set it: without a listener, phones don't deliver a page's messages.
            onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data, nativeEvent.url)}
            onLoadEnd={() => setIsLoaded(true)}
            testID={testID}
          />
        </Suspense>
      )}
      {!isLoaded && placeholder && <View style={StyleSheet.absoluteFill}>{placeholder}</View>}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
