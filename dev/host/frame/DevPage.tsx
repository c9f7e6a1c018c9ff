import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { createRoot } from 'react-dom/client';
import { settingsFromUrl, urlWithSettings } from '../settingsUrl';
import { Panel } from './Panel';
import './devPage.css';

/** In points, as in the pictures that the screen is compared with. */
const sizes = { phone: { width: 390, height: 844 }, tablet: { width: 820, height: 1180 } };
export type Size = keyof typeof sizes;

/** What the device's case and the room around it take. */
const FRAME_MARGIN = 72;

export function startDevPage(root: HTMLElement): void {
  createRoot(root).render(<DevPage />);
}

/** A device's frame and the panel beside it. In the frame is a page of its own, so that the screen is as wide as it. */
function DevPage() {
  const frame = useRef<HTMLIFrameElement>(null);
  const [size, setSize] = useState<Size>('phone');
  const [settings, setSettings] = useState(() => settingsFromUrl(location.search));
  const [initialUrl] = useState(() => getScreenUrl(location.href));
  const windowHeight = useSyncExternalStore(onResize, () => innerHeight);
  const { width, height } = sizes[size];
  const scale = Math.min(1, (windowHeight - FRAME_MARGIN) / height);

  // The screen's page owns the settings. This page's address follows, so that a reload finds them.
  const syncSettings = useCallback(() => {
    const address = frame.current?.contentWindow?.location;
    if (!address?.search) return;
    const now = settingsFromUrl(address.search);
    history.replaceState(null, '', urlWithSettings(now));
    setSettings(now);
  }, []);

  useEffect(() => {
    // Scripts find the same steering here as on the screen's page.
    Object.defineProperty(window, 'devHost', { configurable: true, get: () => frame.current?.contentWindow?.devHost });
    addEventListener('hostsettings', syncSettings);
    return () => removeEventListener('hostsettings', syncSettings);
  }, [syncSettings]);

  return (
    <main className="devPage">
      <div className="place" style={{ width: width * scale, height: height * scale }}>
        <iframe
          ref={frame}
          className={`device ${size}`}
          style={{ width, height, scale: String(scale) }}
          src={initialUrl}
          title="The shopping list"
          onLoad={syncSettings}
        />
      </div>
      <Panel settings={settings} size={size} onSize={setSize} />
    </main>
  );
}

function getScreenUrl(address: string): string {
  const screen = new URL(address);
  screen.searchParams.set('panel', '0');
  screen.searchParams.set('bars', '1');
  return screen.href;
}

function onResize(listener: () => void) {
  addEventListener('resize', listener);
  return () => removeEventListener('resize', listener);
}
