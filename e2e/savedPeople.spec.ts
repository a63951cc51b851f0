/*
 * Checks that a number from the phone's address book carries the same name wherever it turns up.
 * The contacts are imported once, and then for each number a call is rung, answered and ended
 * before the inbox and the keypad are looked at. The inbox row relies on that call, so the order
 * matters.
 */
import { deviceContact } from '../src/platform/simulated/addressBook';
import { importContacts } from './contacts';
import { dial } from './dialer';
import { homeRow } from './home';
import { callButton, callScreen, ring } from './liveCall';
import { button } from './locators';
import { presetPhone } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

/**
 * Mom and Dad share a number, which is why a call from it is expected as "Dad, Mom".
 */
const addressBook = [
  deviceContact(1, 'Elena', { mobile: '(202) 555-0119', home: '(202) 555-0118' }),
  deviceContact(2, 'Mom', { home: '(617) 555-0153' }),
  deviceContact(3, 'Dad', { home: '(617) 555-0153' }),
];

test('whoever is saved has one name, from the call to the keypad', async ({ page, sandbox }) => {
  // Presets take effect when a page loads, so they must come before goto.
  await presetPhone(page, { microphone: 'granted', contacts: addressBook });
  await page.goto('/contacts');
  await importContacts(page);
  for (const [number, name, row] of [
    ['2025550118', 'Elena Moretti', 'Elena Moretti, home'],
    ['6175550153', 'Dad, Mom', 'Dad, Mom'],
  ] as const) {
    await ring({ page, sandbox }, { from: `+1${number}`, known: true });
    await expect(callScreen(page).getByRole('heading', { name, exact: true })).toBeVisible();
    await callButton(page, 'Answer call').click();
    await callScreen(page).getByRole('timer').waitFor();
    await callButton(page, 'End call').click();
    await expect(page.getByRole('heading', { name, exact: true }).first()).toBeVisible();

    await page.goto('/inbox');
    await expect(homeRow(page, row)).toBeVisible();
    await page.goto('/keypad');
    await dial(page, number);
    await expect(page.getByText(name, { exact: true }).last()).toBeVisible();
    // The offer to add a contact must be gone, since the number is already saved.
    await expect(button(page, 'Add contact')).toBeHidden();
  }
});
