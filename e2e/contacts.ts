import type { Page } from '@playwright/test';

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

export const contactRow = (page: Page, name: string) => button(page, `View contact ${name}`);

export const contactRows = (page: Page) => button(page, /^View contact /);

export const contactSearch = (page: Page) => page.getByRole('textbox', { name: 'Search contacts' });

export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

export async function importContacts(page: Page): Promise<void> {
  await button(page, 'Import device contacts').click();
  await page.getByText(/source contacts imported/).waitFor();
}

export async function typeNewContact(page: Page, name: string, number: string): Promise<void> {
  await button(page, 'New contact').click();
  await field(page, 'Name').fill(name);
  await field(page, 'Vuvov').pressSequentially(number);
}
