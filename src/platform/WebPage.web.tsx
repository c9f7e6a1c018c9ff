import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WebPageProps } from './interfaces';

export const canShowWebPages = () => true;

/**
 * Renders a sandboxed frame without an origin, so that its scripts can't reach this page's lists and tokens. It sends
 * messages with `parent.postMessage`. Browsers don't reveal the frame's current URL: each message is treated as coming
 * from the first one. `originWhitelist` has no effect.
 */
export function WebPage({ source, injectedScript, isScrollable = true, placeholder, onMessage, testID }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  const address = 'uri' in source ? source.uri : source.baseUrl;

  useEffect(() => {
    const listen = ({ source: sender, data }: MessageEvent) => {
      if (sender === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data, address);
    };
    addEventListener('message', listen);
    return () => removeEventListener('message', listen);
  }, [onMessage, address]);

  // Browsers can't inject a script into another site's page. Such a page sends its messages by itself.
  const script = injectedScript ? `<script>${injectedScript}</script>` : '';
  return (
    <View style={styles.page}>
      <iframe
        ref={frame}
        {...('uri' in source ? { src: source.uri } : { srcDoc: source.html + script })}
        sandbox="allow-scripts allow-forms"
        scrolling={isScrollable ? 'auto' : 'no'}
        style={frameStyle}
        title={address}
        data-testid={testID}
        onLoad={() => setIsLoaded(true)}
      />
      {!isLoaded && placeholder && <View style={StyleSheet.absoluteFill}>{placeholder}</View>}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
const frameStyle = { flex: 1, width: '100%', height: '100%', border: 0 };
