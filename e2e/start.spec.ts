/*
 * Walks a signed-in person through Home, Contacts and a contact's page by address, then back,
 * checking the heading at each stop, also for a contact id as arbitrary as `abc`.
 */
import { expect, test } from './test';

test.use({ person: 'maya' });

test('the app starts, moves between its sections and opens a deep link', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Home' })).toBeVisible();
  await page.goto('/contacts');
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
  await page.goto('/contacts/person/abc');
  await expect(page.getByRole('heading', { name: 'Contact', exact: true })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
});
