import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WebPageProps } from './interfaces';

export const canShowWebPages = () => true;

/**
 * A frame without an origin: its scripts run, and reach nothing of this page, neither lists nor tokens. It speaks by
 * `parent.postMessage`. Where it may lead is a matter of the browser, which doesn't tell where it is: what
 * it says counts as coming from its first address.
 */
export function WebPage({ source, injectedScript, isScrollable = true, placeholder, onMessage, testID }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setIsLoaded] = useState(false);
  const address = 'uri' in source ? source.uri : source.baseUrl;

  useEffect(() => {
    const listen = ({ source: speaker, data }: MessageEvent) => {
      if (speaker === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data, address);
    };
    addEventListener('message', listen);
    return () => removeEventListener('message', listen);
  }, [onMessage, address]);

  // A page that belongs to another site takes no script; it speaks by itself.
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
