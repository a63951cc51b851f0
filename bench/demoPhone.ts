import type { Page } from '@playwright/test';
import type { RunningSandbox } from '../e2e/sandboxProcess';
import { signedInPage } from '../e2e/signedInPage';
import { withBrowser, withSandbox } from './browser';

export type DemoPhone = { page: Page; sandbox: RunningSandbox };

export const anyHomeRow = '[aria-label^="Open conversation with"]';

/** Maya's phone on Home, after it has taken in and saved her week and the `years` before it. */
export function withDemoPhone<Result>(years: number, work: (phone: DemoPhone) => Promise<Result>) {
  return withSandbox(['--years', String(years)], (sandbox) =>
    withBrowser(async (browser) => {
      const page = await signedInPage(browser, sandbox);
      page.setDefaultTimeout(120_000);
      await page.goto(`${sandbox.url}/inbox`);
      await page.locator(anyHomeRow).first().waitFor();
      await atRest(page);
      await untilSaved(page);
      return work({ page, sandbox });
    }),
  );
}

/** The database's thread goes on storing what it was given after the page has come to rest. */
export async function untilSaved(page: Page): Promise<void> {
  for (let before = -1, now = 0; now === 0 || now !== before;) {
    await page.waitForTimeout(2000);
    [before, now] = [now, await page.evaluate(usedStorage)];
  }
  await atRest(page);
}

const usedStorage = async () => (await navigator.storage.estimate()).usage ?? 0;

/** Waits until the page has had next to nothing to do for half a second. */
export async function atRest(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const scriptSeconds = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0;
  };
  for (let before = -1, now = await scriptSeconds(); now - before > 0.03;) {
    await page.waitForTimeout(500);
    [before, now] = [now, await scriptSeconds()];
  }
  await session.detach();
}
