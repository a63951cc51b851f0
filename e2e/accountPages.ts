/*
 * Walks through the account pages as a person would, for tests to share. Controls are found by
 * their spoken names, and some steps wait for what they lead to, so a caller can go on at once.
 */
import type { Page } from '@playwright/test';
import { button, menuItem } from './locators';
import { look } from './unhurriedHand';

/** Presses a button of the system's alert. */
export const answer = (page: Page, name: string) =>
  page.getByRole('alertdialog').getByRole('button', { name, exact: true }).click();

export const openSwitcher = (page: Page) => button(page, /switch account$/).click();

/** From Home to the settings page of a shared account. */
export async function openAccountSettings(page: Page, account: string): Promise<void> {
  await openSwitcher(page);
  await menuItem(page, `${account},`).click();
  await look(page);
  // The switcher now bears the chosen account's name, which shows that the switch is through; its
  // menu then offers that account's settings.
  await button(page, `${account}, switch account`).click();
  await menuItem(page, `${account} settings`).click();
  await button(page, /^Members, /).waitFor();
}

export async function startMeetingNotes(page: Page): Promise<void> {
  await page.getByLabel('Google Meet link').fill('meet.google.com/abc-defg-hij');
  await page.getByRole('switch').click();
  await look(page);
  await button(page, 'Start meeting notes').click();
}

export async function createApiKey(page: Page, name: string): Promise<void> {
  await button(page, 'Create API key').click();
  await page.getByRole('textbox', { name: 'Name' }).fill(name);
  await button(page, 'Create key').click();
  // Returns only once the new key is there to be copied.
  await button(page, 'Copy key').waitFor();
}
