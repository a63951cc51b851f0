import type { Page } from '@playwright/test';
import { button } from './locators';
import type { RunningSandbox } from './sandboxProcess';
import { look } from './unhurriedHand';

/** By its last digit a T-Mobile number, with three codes and a ring time. */
export const cell = '+14155550121';

/** Pages beneath the one in front are still in the document. */
export const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).filter({ visible: true });

export const heading = (page: Page, name: string) => page.getByRole('heading', { name });

export const setupPath = (number = cell) => `/redirect-setup?number=${encodeURIComponent(number)}`;

export async function requestCellCode(page: Page): Promise<void> {
  await page.getByLabel('Cell number with country code').fill('+1 (415) 555-0121');
  await button(page, 'Send code').click();
  await page.getByLabel('One-time code').waitFor();
}

export async function verifyCell(page: Page, sandbox: RunningSandbox): Promise<void> {
  await page.getByLabel('One-time code').fill(await sandbox.code(cell));
  await shown(page, /^Cell verified and saved/).waitFor();
}

/** Presses "Continue" towards each of these stages in turn. */
export async function continueTo(page: Page, ...titles: string[]): Promise<void> {
  for (const title of titles) {
    await button(page, 'Continue').click();
    await heading(page, title).waitFor();
    await look(page);
  }
}

export const carrierFound = (page: Page) => button(page, /Change carrier$/).waitFor();

/** Starts a test call, and moves the sandbox's clock past its end. */
export async function runTest(page: Page, sandbox: RunningSandbox, label: string): Promise<void> {
  const started = page.waitForResponse(/redirected-numbers\/test$/);
  await button(page, label).click();
  await started;
  await sandbox.turn('/clock', { ms: 21_000 });
}
