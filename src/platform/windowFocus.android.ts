import { AppState } from 'react-native';

// On Android a modal layer is a window of its own. Until the page's has the focus back, no keyboard comes to its fields.
let hasFocus = true;
const waiting = new Set<() => void>();

AppState.addEventListener('blur', () => {
  hasFocus = false;
});
AppState.addEventListener('focus', () => {
  hasFocus = true;
  for (const act of waiting) act();
  waiting.clear();
});

export function whenWindowHasFocus(act: () => void): () => void {
  if (hasFocus) act();
  else waiting.add(act);
  return () => void waiting.delete(act);
}
