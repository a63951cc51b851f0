/*
 * Visits the settings pages, mostly by opening a path and then waiting for, or pressing, one
 * control. Helpers from the settings module handle the search and the choice fields. A few scenes
 * go further, such as changing a status or following a family member into shared settings, and
 * those await each step because the next control appears only as a result.
 */
import { button } from '../locators';
import { presetPhone } from '../phone';
import type { Scene } from '../scene';
import { choice, choose, openSettings, searchSettings, showAccount } from '../settingsPages';

export const scenes: Scene[] = [
  {
    name: 'list',
    // Withholds full-screen calls before the page loads, so the list is drawn for a phone that
    // lacks them.
    before: ({ page }) => presetPhone(page, { fullScreenCalls: false }),
    path: '/settings',
    steps: ({ page }) => button(page, /^Lindqvist family/).waitFor(),
  },
  { name: 'search', steps: ({ page }) => openSettings(page, 'assistant') },
  {
    name: 'no-results',
    path: '/settings',
    steps: ({ page }) => searchSettings(page, 'xyz'),
  },
  {
    name: 'hub',
    path: '/assistant',
    steps: ({ page }) => button(page, 'Assistant preferences').click(),
  },
  {
    name: 'rules',
    path: '/rules',
    steps: ({ page }) => choice(page, 'Family').waitFor(),
  },
  {
    name: 'rules-menu',
    path: '/rules',
    steps: ({ page }) => choice(page, 'Other contacts').click(),
  },
  {
    name: 'rules-member',
    person: 'jonas',
    async steps({ page }) {
      // The family account has to be showing first, because the menu item opened next belongs to
      // it.
      await showAccount(page, 'Lindqvist family');
      await button(page, /switch account$/).click();
      await page.getByRole('menuitem', { name: 'Lindqvist family settings' }).click();
      await button(page, /^Home, /).click();
      await page.getByText('When someone calls').waitFor();
    },
  },
  {
    name: 'availability',
    path: '/availability',
    async steps({ page }) {
      await choose(page, 'Status', 'Away');
      // The 'Until' choice follows from the status being Away, so its arrival shows the change was
      // taken.
      await choice(page, 'Until').waitFor();
    },
  },
  {
    name: 'brief',
    path: '/availability',
    steps: ({ page }) => choice(page, 'Family').scrollIntoViewIfNeeded(),
  },
  {
    name: 'voice',
    path: '/assistant/voice',
    steps: ({ page }) => button(page, 'Hear Cedar').click(),
  },
  {
    name: 'models',
    path: '/assistant/models',
    async steps({ page }) {
      await button(page, /^Advanced/).click();
      await page.getByText('Models by role').waitFor();
    },
  },
  {
    name: 'recording',
    path: '/assistant/recording',
    async steps({ page }) {
      await page.getByLabel('Search contacts to add').fill('pa');
      // Typing 'pa' should leave Papa among the suggestions; the scene ends with the name offered
      // but not added.
      await button(page, /^Papa/).waitFor();
    },
  },
  {
    name: 'recognition',
    path: '/assistant/recognition',
    // Matches only an enabled switch, so the wait lasts until the control can be used.
    steps: ({ page }) => page.getByRole('switch', { disabled: false }).waitFor(),
  },
];
