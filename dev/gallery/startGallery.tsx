import { createRoot } from 'react-dom/client';
import { getThemeManager, initLocalizedResources } from '~/resources/current';
import { CorvaneUITheme } from '~/resources/themes';
import { redirectImagesAndFrames } from '../host/localUrls';
import { Gallery } from './Gallery';

/** Shows all variants of the kit's components. `&textScale=2` doubles the text size. */
export async function startGallery(root: HTMLElement, query: URLSearchParams): Promise<void> {
  document.documentElement.style.fontSize = `${Number(query.get('textScale') ?? 1) * 100}%`;
  getThemeManager().setCurrentTheme(CorvaneUITheme);
  initLocalizedResources(query.get('locale') ?? 'en_US');
  redirectImagesAndFrames();
  await Promise.allSettled([...document.fonts].map((face) => face.load()));
  createRoot(root).render(<Gallery />);
}
