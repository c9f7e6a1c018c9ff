import type { ShareSheet } from './interfaces';

/** Most browsers on desktops have no share sheet: there the text goes to the clipboard. */
export const openShareSheet: ShareSheet = async ({ message, subject }) => {
  if (typeof navigator.share !== 'function') {
    await navigator.clipboard.writeText(message);
    return { outcome: 'copied' };
  }
  try {
    await navigator.share({ title: subject, text: message });
    return { outcome: 'shared' };
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError') return { outcome: 'dismissed' };
    throw error;
  }
};
