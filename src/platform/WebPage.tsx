import { lazy, Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WebPageProps } from './ports';

// Its native half may be missing in an app that shows no pages, and such an app must start all the same.
const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

export function WebPage({ source, injectedScript, isScrollable = true, placeholder, ...props }: WebPageProps) {
  const { originWhitelist, onMessage, testID } = props;
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View style={styles.page}>
      <Suspense>
        <WebView
          source={source}
          originWhitelist={[...originWhitelist]}
          injectedJavaScript={injectedScript}
          scrollEnabled={isScrollable}
          scalesPageToFit={false}
          // Phones hand on what pages say only while somebody listens.
          onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data, nativeEvent.url)}
          onLoadEnd={() => setIsLoaded(true)}
          testID={testID}
        />
      </Suspense>
      {!isLoaded && placeholder && <View style={StyleSheet.absoluteFill}>{placeholder}</View>}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
