import { DEFAULT_PREFIX, PREFIX_KEY } from '~/platform/storage.web';

/** How long a page that reloads may take to release its lock. */
const RELEASE_TIMEOUT_MS = 2_000;

/**
 * Gives each window storage of its own, as each phone has: otherwise two windows would overwrite each other's pending
 * changes. A window keeps its storage when it reloads. A new one takes the first that no open window uses.
 */
export async function claimStorage(): Promise<void> {
  // An iframe uses the storage of the page around it. Browsers offer locks only to secure pages.
  if (window !== top || !navigator.locks) return;
  const previous = sessionStorage.getItem(PREFIX_KEY);
  // A duplicated window starts with the prefix of the original, which keeps the lock.
  if (previous && (await lock(previous, { signal: AbortSignal.timeout(RELEASE_TIMEOUT_MS) }))) return;
  let prefix = DEFAULT_PREFIX;
  for (let number = 2; !(await lock(prefix, { ifAvailable: true })); number += 1) prefix = `window${number}/`;
  sessionStorage.setItem(PREFIX_KEY, prefix);
}

/** Resolves to whether the window has got the lock, which it then holds until it closes. */
const lock = (name: string, options: LockOptions) =>
  new Promise<boolean>((resolve) => {
    const hold = (granted: Lock | null) => {
      resolve(granted !== null);
      return granted && new Promise(() => {});
    };
    navigator.locks.request(name, options, hold).catch(() => resolve(false));
  });
