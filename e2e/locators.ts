import type { Locator, Page } from '@playwright/test';

export const button = (within: Page | Locator, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

export const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name, exact: true });

export const menuItem = (page: Page, name: string) => page.getByRole('menuitem', { name });

/** A text of the page in front: the stack keeps the earlier ones, hidden. */
export const shownText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });
