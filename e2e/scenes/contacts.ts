/*
 * Covers the contact list, single contacts and the states where there is nothing to show. `list`
 * and `person` each open a page, wait for a control that proves it has rendered, and then run
 * optional steps. Scenes that would never see that control, or that need a different person or
 * phone, are written out as plain objects with their own wait.
 */
import { contactRow, contactSearch, field, importContacts, typeNewContact } from '../contacts';
import { button } from '../locators';
import { presetPhone } from '../phone';
import type { Scene, Stage } from '../scene';

type Steps = (stage: Stage) => Promise<unknown>;

/**
 * The radio is awaited before any extra step, so those steps can search or click without waiting
 * for the list themselves.
 */
const list = (name: string, steps?: Steps): Scene => ({
  name,
  path: '/contacts',
  async steps(stage) {
    await stage.page.getByRole('radio', { name: 'Follow-up' }).waitFor();
    await steps?.(stage);
  },
});

/**
 * `key` is only the tail of the id: 'papa' opens `/contact/contact-papa`. The missing contact
 * cannot use this helper, since its path lacks that prefix.
 */
const person = (name: string, key: string, steps?: Steps): Scene => ({
  name,
  path: `/contact/contact-${key}`,
  async steps(stage) {
    await button(stage.page, /^Group, /).waitFor();
    await steps?.(stage);
  },
});

export const scenes: Scene[] = [
  list('list'),
  list('imported', async ({ page }) => {
    await importContacts(page);
    await page.getByText(/^Device imports stay/).scrollIntoViewIfNeeded();
  }),
  list('not-found', ({ page }) => contactSearch(page).fill('xyz')),
  {
    name: 'empty',
    person: 'jonas',
    path: '/contacts',
    steps: ({ page }) => page.getByText('Add a contact or import from this device.').waitFor(),
  },
  list('matches', async ({ page }) => {
    await button(page, /possible duplicates/).click();
    await page.getByText('Same phone number').first().waitFor();
  }),
  list('new', async ({ page }) => {
    await typeNewContact(page, 'Ines Duarte', '20255');
    await field(page, 'Vuvov').press('Enter');
  }),
  {
    name: 'native',
    path: '/contacts',
    // Runs in `before`, so the phone already offers native contacts when the page first asks for
    // them.
    before: ({ page }) => presetPhone(page, { nativeContacts: true }),
    steps: ({ page }) => button(page, 'Open Elena Moretti').waitFor(),
  },
  list('person-linked', async ({ page }) => {
    // Reaches the contact by importing, searching and clicking its row, hence `list` and not
    // `person` despite the scene's name.
    await importContacts(page);
    await contactSearch(page).fill('amara');
    await contactRow(page, 'Amara Nwosu').first().click();
    await button(page, 'Add to favorites').click();
  }),
  person('person-papa', 'papa'),
  person('person-follow-up', 'school'),
  person('person-shared-number', 'sam'),
  person('person-groups', 'nils', ({ page }) => button(page, /^Group, /).click()),
  person('person-options', 'marta', ({ page }) => button(page, 'More options').click()),
  person('person-language', 'marta', async ({ page }) => {
    await button(page, 'More options').click();
    await page.getByRole('menuitem', { name: 'Assistant language' }).click();
    await page.getByRole('radio', { name: 'Polish' }).waitFor();
  }),
  {
    name: 'person-gone',
    path: '/contact/nobody',
    steps: ({ page }) => page.getByText('This contact is no longer available.').waitFor(),
  },
];
