import 'react-native-get-random-values';
import type { RandomBytes } from './interfaces';

// The import above puts it in place; phones have none of their own.
declare const crypto: { getRandomValues(bytes: Uint8Array): Uint8Array };

export const randomBytes: RandomBytes = (count) => crypto.getRandomValues(new Uint8Array(count));
