import { createRoot } from 'react-dom/client';
import { getImageManager, getThemeManager, initLocalizedResources } from '~/resources/current';
import { CorvaneUITheme } from '~/resources/themes';
import { findPicturesHere } from '../host/mediaService';
import { Gallery } from './Gallery';

/** Shows every widget of the kit in each of its looks. `&textScale=2` makes the texts larger. */
export async function startGallery(root: HTMLElement, query: URLSearchParams): Promise<void> {
  document.documentElement.style.fontSize = `${Number(query.get('textScale') ?? 1) * 100}%`;
  getThemeManager().setCurrentTheme(CorvaneUITheme);
  initLocalizedResources(query.get('locale') ?? 'en_US');
  findPicturesHere(getImageManager());
  await Promise.allSettled([...document.fonts].map((face) => face.load()));
  createRoot(root).render(<Gallery />);
}
