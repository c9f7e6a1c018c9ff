import { expect, type Locator, type Page } from '@playwright/test';
import type { HostSettings, User } from '../dev/host/settings';
import type { RecordedRequest } from '../dev/services/server';

type Settings = Omit<HostSettings, 'user'> & { user?: User | User['name'] | null };

/** Opens the screen alone, as the app around it would with these settings: for Ann, and not for the first time. */
export async function openScreen(page: Page, settings: Settings = {}): Promise<void> {
  await page.addInitScript(() => {
    // Frames have no storage.
    if (window === top) localStorage.setItem('shoppingList/Has_viewed_in_shopping_list', 'true');
  });
  await openNewScreen(page, settings);
}

/** On a device where nobody has seen the list yet. */
export async function openNewScreen(page: Page, settings: Settings = {}): Promise<void> {
  await page.goto(`/?panel=0&host=${encodeURIComponent(JSON.stringify(settings))}`);
}

/** The row of an item. */
export const row = (page: Page, name: string): Locator => page.getByRole('group', { name, exact: true });

/** Starts the services anew from a named world or a given one. A test begins with the standard one by itself. */
export async function resetWorld({ request }: Page, world: string | object): Promise<void> {
  await expect(await request.post('/dev/reset', { data: { world } })).toBeOK();
}

/** What the services were asked since the test began, oldest first. */
export async function readRequests({ request }: Page): Promise<RecordedRequest[]> {
  return (await request.get('/dev/requests')).json();
}

/** What the phone has not been answered yet, by the names of its activities. */
export const readQueue = (page: Page): Promise<string[]> =>
  page.evaluate(() => {
    const { activityQueue } = window.devHost.state() as { activityQueue: { queue: { className: string }[] } };
    return activityQueue.queue.map(({ className }) => className);
  });
