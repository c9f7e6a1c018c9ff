import { claimStorage } from './ownStorage';
import { showSystemBars } from './systemBars';
import './page.css';

const root = document.getElementById('root');
const query = new URLSearchParams(location.search);
const isPanelHidden = query.get('panel') === '0' || innerWidth < 640;

if (root)
  try {
    await claimStorage();
    if (query.get('bars') === '1') showSystemBars();
    if (query.has('gallery')) await (await import('../gallery/startGallery')).startGallery(root, query);
    else if (isPanelHidden) await (await import('./screen')).startScreen(root);
    else (await import('./frame/DevPage')).startDevPage(root);
  } catch (error) {
    // Usually a misspelled setting in the URL.
    root.textContent = String(error);
    throw error;
  }
