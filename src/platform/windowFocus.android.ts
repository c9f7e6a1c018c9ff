import { AppState } from 'react-native';

// On Android a modal layer is a separate window. The page's fields get no keyboard until its window regains the focus.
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
