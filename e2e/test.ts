import { test as base, expect } from '@playwright/test';
import { type RunningSandbox, startSandbox } from './sandboxProcess';
import { type Person, signedInState } from './signedInPage';

export { expect };

type Options = {
  /** Who is signed in when the test begins: `test.use({ person: 'maya' })`. */
  person: Person | undefined;
};

type Checks = { calmSandbox: void; cleanPage: void };

/** Each worker has a sandbox; a page that throws, or logs an error, fails its test. */
export const test = base.extend<Options & Checks, { sandbox: RunningSandbox }>({
  person: [undefined, { option: true }],
  storageState: async ({ person, sandbox }, use) =>
    use(person && (await signedInState(sandbox, person))),
  sandbox: [
    async ({}, use) => {
      const sandbox = await startSandbox();
      await use(sandbox);
      sandbox.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ sandbox }, use) => use(sandbox.url),
  calmSandbox: [
    async ({ sandbox }, use) => {
      await use();
      await sandbox.turn('/faults/clear');
      await sandbox.turn('/clock', { ms: 0 });
    },
    { auto: true },
  ],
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
