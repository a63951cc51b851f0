import type { Page } from '@playwright/test';

/** Home has no heading of its own. Its search pill is there as soon as Home is. */
export const home = (page: Page) => page.getByRole('button', { name: 'Search conversations' });

/** A person's row, on Home or among the results of a search. */
export const homeRow = (page: Page, name: string) =>
  page.getByRole('button', { name: `Open conversation with ${name}` });
