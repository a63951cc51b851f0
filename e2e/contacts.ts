/*
 * Finds contact rows, the search box and named text boxes on the page, and drives two flows with
 * them: importing contacts until the expected outcome shows, and filling in a new contact, which
 * stays unsaved until the caller saves it.
 */
import type { Page } from '@playwright/test';
import { button } from './locators';

export const contactRow = (page: Page, name: string) => button(page, `View contact ${name}`);

export const contactRows = (page: Page) => button(page, /^View contact /);

export const contactSearch = (page: Page) => page.getByRole('textbox', { name: 'Search contacts' });

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** Just after a launch the app may answer that its contacts are still opening: then it is asked again. */
export async function importContacts(page: Page, outcome = /source contacts imported/) {
  const told = page.getByText(outcome);
  do {
    await button(page, 'Import device contacts').click();
    // Either text ends the wait; first() keeps it from failing as ambiguous when both match.
    await told
      .or(page.getByText(/^Contacts are still opening/))
      .first()
      .waitFor();
  } while (!(await told.isVisible()));
}

export async function typeNewContact(page: Page, name: string, number: string): Promise<void> {
  await button(page, 'New contact').click();
  await field(page, 'Name').fill(name);
  await field(page, 'Vuvov').pressSequentially(number);
}
