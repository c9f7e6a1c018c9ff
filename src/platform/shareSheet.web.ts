import type { ShareSheet } from './interfaces';

/** Most desktop browsers have no share sheet: copies the text to the clipboard instead. */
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
