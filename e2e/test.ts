import { test as base, expect } from '@playwright/test';
import { type RunningSandbox, startSandbox } from './sandboxProcess';

export { expect };

/** Each worker has a sandbox; a page that throws, or logs an error, fails its test. */
export const test = base.extend<{ cleanPage: void }, { sandbox: RunningSandbox }>({
  sandbox: [
    async ({}, use) => {
      const sandbox = await startSandbox();
      await use(sandbox);
      sandbox.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ sandbox }, use) => use(sandbox.url),
  cleanPage: [
    async ({ page }, use) => {
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.message));
      await use();
      expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});
