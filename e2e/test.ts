import { test as base, type ConsoleMessage, expect } from '@playwright/test';
import { serve } from '../dev/serve';
import { isServicePath } from '../dev/services/handle';

/** Slows down the pages by this factor, to find tests that depend on the speed of the machine. */
const cpuSlowdown = Number(process.env.CPU_SLOWDOWN ?? 1);

/**
 * Replaces Playwright's `test`. Each test gets its own page server and mock services, so that tests can run in
 * parallel. Any error on the page fails the test.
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
  page: async ({ page, context }, use) => {
    const session = await context.newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: cpuSlowdown });
    await use(page);
  },
});

/** Browsers log every failed request, but some tests make the mock services fail on purpose. */
const isServiceFailure = (message: ConsoleMessage) =>
  message.text().startsWith('Failed to load resource') && isServicePath(new URL(message.location().url).pathname);
