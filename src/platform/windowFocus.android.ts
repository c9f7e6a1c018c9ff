import { AppState } from 'react-native';

// On Android a modal layer is a window of its own. Until the page's has the focus back, no keyboard comes to its fields.
let hasFocus = true;
const pendingCallbacks = new Set<() => void>();

AppState.addEventListener('blur', () => {
  hasFocus = false;
});
AppState.addEventListener('focus', () => {
  hasFocus = true;
  for (const callback of pendingCallbacks) callback();
  pendingCallbacks.clear();
});

export function whenWindowHasFocus(callback: () => void): () => void {
  if (hasFocus) callback();
  else pendingCallbacks.add(callback);
  return () => void pendingCallbacks.delete(callback);
}
