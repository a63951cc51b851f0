/*
 * Helpers that work the settings pages and the account switcher by their accessible names.
 * `openSettings` can pass its query on to `searchSettings`; `choose` builds on `choice` to open a
 * tile's menu.
 */
import type { Page } from '@playwright/test';
import { button } from './locators';
import { look } from './unhurriedHand';

export const toggle = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });

/** A tile with a menu, whatever it shows. */
export const choice = (page: Page, title: string) => button(page, new RegExp(`^${title}, `));

/**
 * Title and option go into patterns as they are, so they must hold no characters with a special
 * meaning there. The start of the item's name is enough.
 */
export async function choose(page: Page, title: string, option: string): Promise<void> {
  await choice(page, title).click();
  await page.getByRole('menuitem', { name: new RegExp(`^${option}`) }).click();
}

/** From Home. */
export async function openSettings(page: Page, query?: string): Promise<void> {
  await button(page, 'My Card and Settings').click();
  if (query === undefined) return;
  await look(page);
  await searchSettings(page, query);
}

export async function searchSettings(page: Page, query: string): Promise<void> {
  await button(page, 'Search settings').click();
  await page.getByRole('textbox', { name: 'Search settings' }).fill(query);
}

/** From Home. */
export async function showAccount(page: Page, name: string): Promise<void> {
  // In the menu, the comma after the name tells 'Fox & Fern Studio,' from 'Fox & Fern Studio
  // settings'.
  await button(page, /switch account$/).click();
  await page.getByRole('menuitem', { name: `${name},` }).click();
  await button(page, `${name}, switch account`).waitFor();
}
