import { defineConfig } from '@playwright/test';
import { findBrowser } from './dev/browser';

const device = { hasTouch: true, isMobile: true };

export default defineConfig({
  testDir: 'e2e',
  outputDir: 'dist/e2e',
  globalSetup: './dev/buildPage.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  // Only for tests that hang: a busy machine can slow a sound one down ten times.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  use: {
    actionTimeout: 30_000,
    launchOptions: { executablePath: await findBrowser() },
    screenshot: 'only-on-failure',
  },
  projects: [
    { name: 'phone', use: { ...device, viewport: { width: 390, height: 844 } } },
    { name: 'tablet', use: { ...device, viewport: { width: 820, height: 1180 } } },
  ],
});
