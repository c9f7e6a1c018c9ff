import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { createRoot } from 'react-dom/client';
import { deviceStorage } from '~/platform/storage';
import type { HostSettings } from '../settings';
import { settingsFromUrl, urlWithSettings } from '../settingsUrl';
import { Panel } from './Panel';
import './devPage.css';

/**
 * In points. In a low window, the phone gets shorter down to `minHeight`, and only then smaller: many test tools miss the
 * controls of a scaled frame.
 */
const sizes = {
  phone: { width: 390, height: 844, minHeight: 680 },
  tablet: { width: 820, height: 1180, minHeight: 1180 },
};
export type Size = keyof typeof sizes;

/** The height of the device's border, and of the space around it. */
const FRAME_MARGIN = 40;
/** The width of the panel, of the device's border, and of the space between and around them. */
const PANEL_MARGIN = 440;

/** Throws if the URL contains an invalid setting. */
export function startDevPage(root: HTMLElement): void {
  const initialSettings = settingsFromUrl(location.search);
  createRoot(root).render(<DevPage {...{ initialSettings }} />);
}

/** A device next to the panel. The screen runs in an iframe, so that its window has the device's size. */
function DevPage({ initialSettings }: { initialSettings: HostSettings }) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [size, setSize] = useState(sizeFromUrl);
  const [settings, setSettings] = useState(initialSettings);
  const [initialUrl] = useState(() => getScreenUrl(location.href));
  const windowWidth = useSyncExternalStore(onResize, () => innerWidth);
  const windowHeight = useSyncExternalStore(onResize, () => innerHeight);
  const { width, height: fullHeight, minHeight } = sizes[size];
  const freeHeight = windowHeight - FRAME_MARGIN;
  const height = Math.min(fullHeight, Math.max(minHeight, freeHeight));
  const scale = Math.min(1, (windowWidth - PANEL_MARGIN) / width, freeHeight / height);

  // The iframe's URL holds the settings. Copy them to this page's URL, so that a reload keeps them.
  const syncSettings = useCallback(() => {
    const frameLocation = frame.current?.contentWindow?.location;
    if (!frameLocation?.search) return;
    const current = settingsFromUrl(frameLocation.search);
    history.replaceState(null, '', urlWithSettings(current));
    setSettings(current);
  }, []);

  useEffect(() => {
    // Make `devHost` available in the console of this page, too.
    Object.defineProperty(window, 'devHost', { configurable: true, get: () => frame.current?.contentWindow?.devHost });
    addEventListener('hostsettings', syncSettings);
    return () => removeEventListener('hostsettings', syncSettings);
  }, [syncSettings]);

  function changeSize(next: Size) {
    const url = new URL(location.href);
    url.searchParams.set('size', next);
    history.replaceState(null, '', url);
    setSize(next);
  }

  async function startOver() {
    frame.current?.remove(); // While it runs, the screen could store its data again.
    for (const key of await deviceStorage.keys()) await deviceStorage.remove(key);
    await fetch('/dev/reset', { method: 'POST' });
    location.reload();
  }

  return (
    <main className="devPage">
      <div className="place" style={{ width: width * scale, height: height * scale }}>
        <iframe
          ref={frame}
          className={`device ${size}`}
          // Not the property `scale`: Playwright would click in the wrong place.
          style={{ width, height, transform: `scale(${scale})` }}
          src={initialUrl}
          title="The shopping list"
          onLoad={syncSettings}
        />
      </div>
      <Panel settings={settings} size={size} onSize={changeSize} onStartOver={startOver} />
    </main>
  );
}

const sizeFromUrl = (): Size => (new URLSearchParams(location.search).get('size') === 'tablet' ? 'tablet' : 'phone');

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
