import { defineConfig } from '@playwright/test';
import { existsSync } from 'node:fs';

// Where there is none, Playwright takes the browser that it installed itself.
const systemBrowser = ['/usr/bin/chromium-headless-shell', '/usr/bin/chromium'].find((path) =>
  existsSync(path),
);

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/builtPages.mjs',
  outputDir: 'dist/results/browser',
  fullyParallel: true,
  workers: 4,
  // A machine that is busy with something else makes them slow, which is no fault of theirs.
  timeout: 120_000,
  // Most tests begin with a first start, which takes a busy machine several seconds.
  expect: { timeout: 10_000 },
  // There a page may still be late once.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  use: {
    viewport: { width: 412, height: 915 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'America/New_York',
    trace: 'retain-on-failure',
    launchOptions: {
      executablePath: process.env.CHROMIUM_PATH ?? systemBrowser,
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update'],
    },
  },
});
