import { claimStorage } from './ownStorage';
import { showSystemBars } from './systemBars';
import './page.css';

const root = document.getElementById('root');
const query = new URLSearchParams(location.search);
/** Without space for the panel. */
const narrowWindow = matchMedia('(width < 640px)');

if (root)
  try {
    await claimStorage();
    if (query.get('bars') === '1') showSystemBars();
    if (query.has('gallery')) await (await import('../gallery/startGallery')).startGallery(root, query);
    else if (query.get('panel') === '0' || narrowWindow.matches) await (await import('./screen')).startScreen(root);
    else {
      (await import('./frame/DevPage')).startDevPage(root);
      // The browser's device mode makes the window of the open page as narrow as a phone.
      narrowWindow.addEventListener('change', () => location.reload());
    }
  } catch (error) {
    // Usually a misspelled setting in the URL.
    root.textContent = String(error);
    throw error;
  }
