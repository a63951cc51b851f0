/*
 * Covers the home list, its search and filter, and the assistant page. Most scenes wait for
 * Elena's row first, through `arrived` or a helper that calls it, because the controls are worth
 * using only once the list has loaded. The loading and unreachable scenes instead interfere with
 * the requests in `before`, ahead of the first load, and the empty one uses a person without
 * conversations.
 */
import type { Page } from '@playwright/test';
import { home, homeRow } from '../home';
import { presetPhone } from '../phone';
import type { Scene } from '../scene';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const arrived = (page: Page) => homeRow(page, 'Elena').waitFor();

async function filter(page: Page, name: string) {
  await arrived(page);
  // A string name matches any part of the accessible name, so this finds the filter button
  // whichever filter follows the comma.
  await button(page, 'Filter, ').click();
  await page.getByRole('menuitem', { name }).click();
}

async function search(page: Page, query: string) {
  await arrived(page);
  await home(page).click();
  await page.getByRole('textbox').fill(query);
}

export const scenes: Scene[] = [
  { name: 'home', steps: ({ page }) => arrived(page) },
  {
    name: 'home-scrolled',
    async steps({ page }) {
      await arrived(page);
      // Wheel events go to the element under the pointer, so it is placed over the list before
      // scrolling.
      await page.mouse.move(200, 400);
      await page.mouse.wheel(0, 700);
    },
  },
  {
    name: 'home-loading',
    // The handler neither answers, continues nor aborts, so the requests hang and the progress bar
    // stays. In the pattern `$` binds to `workspace` alone: a sync address may go on after the
    // match, a workspace one must end there.
    before: ({ page }) => page.route(/v1\/(sync|workspace$)/, () => {}),
    steps: ({ page }) => page.getByRole('progressbar', { name: 'Loading your calls' }).waitFor(),
  },
  {
    name: 'home-empty',
    person: 'jonas',
    steps: ({ page }) => page.getByText('No conversations yet').waitFor(),
  },
  {
    name: 'home-unreachable',
    // Aborting makes the requests fail at once, unlike the hanging ones above. Either wording of
    // the status button is accepted.
    before: ({ page }) => page.route(/v1\/(sync|workspace$)/, (route) => route.abort()),
    steps: ({ page }) => button(page, /^Reconnecting|^Offline/).waitFor(),
  },
  {
    name: 'home-filter-menu',
    async steps({ page }) {
      await filter(page, 'Needs follow-up');
      // Choosing a filter closed the menu, so it is opened again to show it with a choice already
      // made.
      await button(page, 'Filter, ').click();
    },
  },
  {
    name: 'home-notifications',
    before: ({ page }) => presetPhone(page, { notifications: 'denied', fullScreenCalls: false }),
    steps: ({ page }) => button(page, 'Allow').waitFor(),
  },
  {
    name: 'home-live-call',
    async steps({ page, sandbox }) {
      await arrived(page);
      await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
      await button(page, 'View live call').waitFor();
    },
  },
  {
    name: 'home-business',
    async steps({ page }) {
      await arrived(page);
      await button(page, 'switch account').click();
      await page.getByText('Fox & Fern Studio').click();
      await page.getByText('Priya took it').waitFor();
    },
  },
  {
    name: 'search-blank',
    async steps({ page }) {
      await search(page, 'prints');
      // Submits the query before clearing it, so the blank search page appears after a search has
      // been made.
      await page.keyboard.press('Enter');
      await button(page, 'Clear search').click();
    },
  },
  { name: 'search-results', steps: ({ page }) => search(page, 'ca') },
  { name: 'search-nothing', steps: ({ page }) => search(page, 'xyz') },
  { name: 'search-digits', steps: ({ page }) => search(page, '555 01') },
  {
    name: 'assistant-page',
    path: '/assistant',
    async steps({ page, sandbox }) {
      await button(page, 'Review assistant task').first().waitFor();
      await sandbox.turn('/calls/ring', { answeredBy: 'assistant', hold: true });
      await page.getByText('On the call', { exact: true }).waitFor();
    },
  },
];
