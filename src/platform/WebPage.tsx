import { lazy, Suspense, useState } from 'react';
import { StyleSheet, TurboModuleRegistry, View } from 'react-native';
import { isAllowedUrl } from './allowedOrigins';
import type { WebPageProps } from './interfaces';

const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

/** An app that shows no pages may lack the native half. Asked for it, the library would take the whole screen down. */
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
            // iPhones keep the cookies of pages apart from the app's own: a site would not know the customer.
            sharedCookiesEnabled={'uri' in source}
            // Phones hand on what pages say only while somebody listens.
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
