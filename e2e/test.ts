import { test as base, type ConsoleMessage, expect } from '@playwright/test';
import { serve } from '../dev/serve';
import { isServicePath } from '../dev/services/handle';

/**
 * What browser tests take in place of Playwright's own `test`: each has services and a world of its own, so they run
 * side by side without disturbing one another, and an error on the page fails its test.
 */
export const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from this pattern what a fixture needs.
  baseURL: async ({}, use) => {
    const { address, close } = await serve({ port: 0 });
    await use(address);
    close();
  },
  context: async ({ context }, use) => {
    const errors: string[] = [];
    context.on('weberror', (error) => errors.push(String(error.error())));
    context.on('console', (message) => {
      if (message.type() === 'error' && !isServiceFailure(message)) errors.push(message.text());
    });
    await use(context);
    expect(errors, 'errors on the page').toEqual([]);
  },
});

/** The browser reports every failed request by itself, and tests let the services fail on purpose. */
const isServiceFailure = (message: ConsoleMessage) =>
  message.text().startsWith('Failed to load resource') && isServicePath(new URL(message.location().url).pathname);
