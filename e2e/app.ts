import { expect, type Locator, type Page } from '@playwright/test';
import type { HostSettings, User } from '../dev/host/settings';
import type { RecordedRequest } from '../dev/services/server';

type Settings = Omit<HostSettings, 'user'> & { user?: User | User['name'] | null };

/** Opens the screen with these settings of the mock host. By default, Ann is signed in. Skips the onboarding. */
export async function openScreen(page: Page, settings: Settings = {}): Promise<void> {
  await page.addInitScript(() => {
    // The script also runs in frames, which have no storage.
    if (window === top) localStorage.setItem('shoppingList/Has_viewed_in_shopping_list', 'true');
  });
  await openNewScreen(page, settings);
}

/** Like `openScreen`, on a device where the list has never been opened. */
export async function openNewScreen(page: Page, settings: Settings = {}): Promise<void> {
  await page.goto(`/?panel=0&host=${encodeURIComponent(JSON.stringify(settings))}`);
}

export const row = (page: Page, name: string): Locator => page.getByRole('group', { name, exact: true });

/** Replaces all data of the mock services by that of a named world or of the given one. Tests start with `standard`. */
export async function resetWorld({ request }: Page, world: string | object): Promise<void> {
  await expect(await request.post('/dev/reset', { data: { world } })).toBeOK();
}

/** Returns all requests to the mock services since the test began, oldest first. */
export async function readRequests({ request }: Page): Promise<RecordedRequest[]> {
  return (await request.get('/dev/requests')).json();
}

/** Holds back the requests that match this pattern until the returned function is called. */
export async function holdRequests(page: Page, url: RegExp): Promise<() => void> {
  let release = () => {};
  const isReleased = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(url, async (route) => {
    await isReleased;
    await route.continue();
  });
  return release;
}

/** Returns the class names of the activities in the queue. */
export const readQueue = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const { activityQueue } = window.devHost.state() as { activityQueue: { queue: { className: string }[] } };
    return activityQueue.queue.map(({ className }) => className);
  });
