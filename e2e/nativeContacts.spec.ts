/*
 * Exercises the native contact list, and the app's own list that stands in when the native one
 * fails. The tests start from a list that has settled, then act by button names. The fault tests
 * break the native view while it is in use, watch the app's list take over, and lift the fault to
 * see the native one return.
 */
import type { Page } from '@playwright/test';
import { contactRow, contactRows, field } from './contacts';
import { button } from './locators';
import { presetPhone, setPhone } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

const search = (page: Page) => field(page, 'Search native contacts');
/**
 * Counts rows by their "Open ..." buttons, so no other button on the page may begin with that
 * word.
 */
const nativeRows = (page: Page) => button(page, /^Open /);
const nativeList = (page: Page) => page.getByTestId('native-contact-directory');

/**
 * Returns once the list has stopped changing. Acting sooner could hit a button that is still
 * disabled or about to be replaced.
 */
async function openList(page: Page) {
  await page.goto('/contacts?nativeContacts=1');
  await page.getByRole('radio', { name: 'Follow-up' }).waitFor();
  await expect(button(page, 'Open Papa')).toBeEnabled();
  await expect(button(page, 'New')).toBeEnabled();
  // The last change that a start brings.
  await button(page, 'Duplicates').waitFor();
}

test('the native list searches, filters and stars', async ({ page }) => {
  await openList(page);
  // Typed without the diaeresis, "zoe" still has to find "Zoë".
  await search(page).fill('zoe');
  await expect(nativeRows(page)).toHaveCount(1);
  await button(page, 'Star Zoë Álvarez').click();
  await search(page).clear();
  await page.getByRole('radio', { name: 'Family' }).click();
  await expect(nativeRows(page)).toHaveCount(3);
  await page.getByRole('radio', { name: 'Favorites' }).click();
  await expect(button(page, 'Unstar Zoë Álvarez')).toBeVisible();
  await expect(nativeRows(page)).toHaveCount(1);
});

for (const [action, address] of [
  ['Open Papa', /\/contact\/contact-papa/],
  ['Message Papa', /\/conversation\/.*12025550112/],
  ['Ask Papa', /\/assistant-call/],
  ['New', /\/contact\/new/],
  ['My Card', /\/settings/],
] as const) {
  test(`"${action}" of the native list leads on`, async ({ page }) => {
    await openList(page);
    await button(page, action).click();
    await expect(page).toHaveURL(address);
  });
}

test('the native list imports, and places a call', async ({ page }) => {
  await openList(page);
  await button(page, 'Import').click();
  // Listening starts before the click, as a request sent earlier would not be seen.
  const placed = page.waitForRequest('**/v1/calls');
  await button(page, 'Call Ben Carter').click();
  expect((await placed).postData()).toContain('+14155550111');
});

test('the native list restores earlier favorites, and opens the duplicates', async ({ page }) => {
  // Runs before the page's own scripts, so the old favorites are in place when the app first
  // looks; it must therefore come before openList.
  await page.addInitScript(() => localStorage.setItem('kv:vizez_favorites', '["contact-papa"]'));
  await openList(page);
  await button(page, 'Restore favorites').click();
  await expect(button(page, 'Unstar Papa')).toBeVisible();
  await expect(button(page, 'Restore favorites')).toBeHidden();
  await button(page, 'Duplicates').click();
  await expect(button(page, 'Not the same person')).toBeVisible();
});

for (const fault of ['withhold-admission', 'hang-upload', 'spoil-receipt', 'lose-token'] as const) {
  test(`${fault}: the app's list takes over with the query, until the next change`, async ({
    page,
  }) => {
    // The clock is replaced before the page loads, so that timers set during the start can be
    // moved on too.
    await page.clock.install();
    await openList(page);
    await search(page).fill('papa');
    // The fault comes after a healthy start, and the star is the change that runs into it.
    await setPhone(page, { contactsViewFault: fault });
    await button(page, 'Star Papa').click();
    // Each round moves the page's clock on by 5 seconds and looks for at most 300 ms of real time.
    // Three rounds thus cover 15 seconds of waiting in about one.
    await expect(async () => {
      await page.clock.fastForward(5000);
      await expect(contactRows(page)).toHaveText([/Papa/], { timeout: 300 });
    }).toPass();
    await expect(nativeList(page)).toHaveCount(0);
    await expect(search(page)).toHaveValue('papa');

    // Lifting the fault is followed by another change, the removal from favorites, and after it
    // the native list is back. One row shows that the query "papa" still holds.
    await setPhone(page, { contactsViewFault: null });
    await contactRow(page, 'Papa').click();
    await button(page, 'Remove from favorites').click();
    await page.getByRole('link', { name: /back/i }).click();
    await expect(button(page, 'Star Papa')).toBeVisible();
    await expect(nativeRows(page)).toHaveCount(1);
  });
}

test("the app's list lends its actions to the native field, and shows photos", async ({ page }) => {
  await presetPhone(page, { nativeContacts: true, contactsViewFault: 'spoil-receipt' });
  await page.goto('/contacts');
  await button(page, /^Review 1 possible/).waitFor();
  const list = page.getByTestId('native-input-fallback');
  await expect(list.getByRole('button', { name: 'New contact' })).toBeVisible();
  // The import action is missing inside the fallback list, yet the page offers it elsewhere, as
  // the next click shows.
  await expect(list.getByRole('button', { name: 'Import device contacts' })).toHaveCount(0);
  await button(page, 'Import device contacts').click();
  await expect(contactRow(page, 'Chloé Dubois').locator('img')).toBeAttached();
  // Kept by the service too, so the phone's own id is not the one she goes by.
  await expect(contactRow(page, 'Elena Moretti').locator('img')).toBeAttached();
  // Checked after the other two photos have arrived. Earlier, a count of zero would pass merely
  // because nothing had loaded.
  await expect(contactRow(page, 'Dr. Hana Sato').locator('img')).toHaveCount(0);
});
