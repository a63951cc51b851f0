import type { Page } from '@playwright/test';
import { button } from './locators';

export const numberDisplay = (page: Page) =>
  page.getByRole('group', { name: 'Destination phone number' });

/** Types on the keypad's keys. */
export async function dial(page: Page, keys: string): Promise<void> {
  for (const key of keys) await button(page, `Dial ${key}`).click();
}

/** From the keypad to the assistant's compose page, with a brief written. */
export async function brief(page: Page, keys: string, task: string): Promise<void> {
  await dial(page, keys);
  await button(page, 'Ask your assistant to call this number').click();
  await page.getByLabel('Assistant task').fill(task);
}
