import { test as base, expect } from '@playwright/test';
import { type RunningSandbox, startSandbox } from './sandboxProcess';
import { type Person, signedInState } from './signedInPage';
import { lookBeforePressingAgain } from './unhurriedHand';

export { expect };

type Options = {
  /** Who is signed in when the test begins: `test.use({ person: 'maya' })`. */
  person: Person | undefined;
  /** How many years of history lie before the demo's week: `test.use({ years: 10 })`. */
  years: number;
};

type Fixtures = { sandbox: RunningSandbox; cleanPage: void };

/** Each test begins with a fresh demo; a page that throws fails its test. */
export const test = base.extend<Options & Fixtures, { sandboxProcess: RunningSandbox }>({
  person: [undefined, { option: true }],
  years: [0, { option: true }],
  storageState: async ({ person, sandbox }, use) =>
    use(person && (await signedInState(sandbox, person))),
  sandboxProcess: [
    async ({}, use, { project }) => {
      // The demo's days are those of the browser.
      const sandbox = await startSandbox([], project.use.timezoneId);
      await use(sandbox);
      sandbox.stop();
    },
    { scope: 'worker' },
  ],
  sandbox: async ({ sandboxProcess, years }, use) => {
    await sandboxProcess.turn('/restart', { years });
    await use(sandboxProcess);
  },
  baseURL: ({ sandbox }, use) => use(sandbox.url),
  cleanPage: [
    async ({ page }, use) => {
      lookBeforePressingAgain(page);
      const errors: string[] = [];
      page.on('pageerror', (error) => errors.push(error.message));
      await use();
      expect(errors).toEqual([]);
    },
    { auto: true },
  ],
});
