import 'react-native-get-random-values';
import type { RandomBytes } from './interfaces';

// Defined by the import above: phones have no `crypto`.
declare const crypto: { getRandomValues(bytes: Uint8Array): Uint8Array };

export const randomBytes: RandomBytes = (count) => crypto.getRandomValues(new Uint8Array(count));
