/*
 * Drives the contact list, the form for a new contact and the page of a single contact in a real
 * browser, with a sandboxed service and a simulated phone behind them. Small helpers open a page
 * and wait until it can be used; the tests then act and check both what is shown and what reached
 * the service or the phone. Several tests break a request on purpose, so the route, clock or fault
 * has to be set before the press that sends it.
 */
import type { Page } from '@playwright/test';
import { openSwitcher } from './accountPages';
import {
  contactRow,
  contactRows,
  contactSearch,
  field,
  importContacts,
  typeNewContact,
} from './contacts';
import { home, homeRow } from './home';
import { answeredCall, callButton } from './liveCall';
import { button, heading, menuItem } from './locators';
import { onPhone, pressBack, setPhone } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

/**
 * The exact name matters, because a plain string would also match any longer label that contains
 * it.
 */
const chip = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });

async function openList(page: Page) {
  await page.goto('/contacts');
  await button(page, 'New contact').waitFor();
}

async function openContact(page: Page, key: string) {
  await page.goto(`/contact/contact-${key}`);
  // A trial click runs all the checks of a real one without pressing, so it waits until the button
  // is steady and uncovered and leaves the menu closed.
  await button(page, /^Group, /).click({ trial: true });
}

async function chooseOption(page: Page, name: string) {
  await button(page, 'More options').click();
  await menuItem(page, name).click();
}

test('a follow-up leaves a name its room on a small phone in larger type', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/contacts?fontScale=1.15');
  for (const name of ['Linden School', 'Lucía Ferrándiz']) {
    const shown = contactRow(page, name).getByText(name);
    // Text wider than its box is cut off: 140 pixels of text in a box of 120 counts as cut.
    const isCut = (text: Element) => text.scrollWidth > text.clientWidth;
    // The name is compared along with the result so that a failure tells which contact was cut.
    expect([name, await shown.evaluate(isCut)]).toEqual([name, false]);
  }
});

test('a refused import says so; a granted one is found by name and number', async ({ page }) => {
  await openList(page);
  await setPhone(page, { promptAnswer: 'refuse' });
  await importContacts(page, /^Allow contacts access in system settings\.$/);

  await setPhone(page, { promptAnswer: 'grant' });
  await importContacts(page);
  await expect(heading(page, '#')).toBeVisible();
  // Lower case and a missing accent still have to find "Chloé".
  await contactSearch(page).fill('chloe');
  await expect(contactRows(page)).toHaveText([/Chloé Dubois/]);
  // The search text holds a piece of a formatted number, so the bracket and space must not keep it
  // from matching.
  await contactSearch(page).fill('206) 555');
  await expect(contactRows(page)).toHaveText([/Wei Zhang/]);
  await expect(button(page, 'Import device contacts')).toBeHidden();
  await button(page, 'Clear search').click();
  await expect(contactSearch(page)).toBeFocused();
  await expect(contactRow(page, 'Amara Nwosu')).toBeInViewport();
  await button(page, 'Home').click();
  await expect(home(page)).toBeVisible();
});

test('imported contacts survive a reload, and leave when access is withdrawn', async ({ page }) => {
  await openList(page);
  await importContacts(page);
  await page.reload();
  await expect(contactRow(page, 'Chloé Dubois')).toBeVisible();
  // The permission changes while the app is in the background, as it would in the phone's
  // settings. Coming to the foreground is the app's occasion to notice it.
  await onPhone(page, (phone) => {
    phone.background();
    phone.contactsPermission = 'denied';
    phone.foreground();
  });
  await expect(contactRow(page, 'Chloé Dubois')).toBeHidden();
  // Contacts that did not come from the device must stay when its access is withdrawn.
  await expect(contactRow(page, 'Elena Moretti')).toBeVisible();
});

test('a new contact is opened, starred, grouped and blocked, and the filters find it', async ({
  page,
}) => {
  await openList(page);
  await typeNewContact(page, 'Ines Duarte', '3125550177');
  // Two quick presses must make one contact. The filters below would show two rows if both had
  // been saved.
  await button(page, 'Save').dblclick();
  await expect(heading(page, 'Ines Duarte')).toBeVisible();

  await button(page, 'Add to favorites').click();
  await button(page, 'Group, Add to a group').click();
  await menuItem(page, 'Work, not checked').click();
  // The menu stays open after a choice and its label changes in place, so it has to be closed by
  // hand before the next step.
  await expect(menuItem(page, 'Work, checked')).toBeVisible();
  await page.keyboard.press('Escape');
  await chooseOption(page, 'Block calls');
  await expect(page.getByText('Added to blocked callers.')).toBeVisible();

  await page.getByRole('link', { name: /back/i }).click();
  for (const filter of ['Favorites', 'Work']) {
    await chip(page, filter).click();
    // A list of patterns also fixes the number of rows, so a second match or an extra contact
    // fails here.
    await expect(contactRows(page)).toHaveText([/Ines Duarte/]);
  }
  await chip(page, 'Follow-up').click();
  await expect(contactRows(page)).toHaveText([/Linden School/, /Lucía Ferrándiz/]);
});

test('a refused save keeps the form, and a lost answer makes one contact', async ({
  page,
  sandbox,
}) => {
  await openList(page);
  await typeNewContact(page, 'Ines Duarte', '3125550177');
  const refusal = { status: 422, body: { error: 'That number is not allowed.' } };
  await sandbox.turn('/faults', { path: '/v1/contacts', ...refusal });
  await button(page, 'Save').click();
  await expect(page.getByRole('alert')).toHaveText('That number is not allowed.');
  await expect(field(page, 'Vuvov')).toHaveValue('(312) 555-0177');
  await field(page, 'Name').fill('Ines');
  // Editing any field after a refusal takes the message away; the name is then put back for the
  // second save.
  await expect(page.getByRole('alert')).toBeHidden();
  await field(page, 'Name').fill('Ines Duarte');

  // In the page, since the browser itself repeats a request whose connection is dropped.
  await page.route('**/v1/contacts', async (route) => {
    // The request really reaches the service and is handled there, and then the page is told that
    // the connection failed. The route is not limited to one use, so a repeated save loses its
    // answer too.
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Save').click();
  await expect(heading(page, 'Ines Duarte')).toBeVisible();
  await page.getByRole('link', { name: /back/i }).click();
  // Whatever the page did to find out about the lost answer, the service must hold a single
  // contact.
  await expect(contactRow(page, 'Ines Duarte')).toHaveCount(1);
});

test('a save that never arrived is not taken for done, and can be made again', async ({ page }) => {
  // The clock has to be replaced before the page loads, so that the timers the page sets are the
  // ones moved on below.
  await page.clock.install();
  await openList(page);
  await typeNewContact(page, 'Ines Duarte', '3125550177');
  // Unlike a lost answer, this request is dropped before it reaches the service, so there is no
  // contact to be found. It happens once, and the second save passes.
  await page.route('**/v1/contacts', (route) => route.abort(), { times: 1 });
  await button(page, 'Save').click();
  // Each round skips five seconds of the page's time and looks briefly for the message, so the
  // page's own waiting is passed without really waiting.
  await expect(async () => {
    await page.clock.fastForward(5000);
    await expect(page.getByRole('alert')).toBeVisible({ timeout: 300 });
  }).toPass();
  await button(page, 'Save').click();
  await expect(heading(page, 'Ines Duarte')).toBeVisible();
});

test('the number is formatted around the caret, and fast typing loses no digit', async ({
  page,
}) => {
  await openList(page);
  await typeNewContact(page, 'Ines', '31255501');
  const number = field(page, 'Vuvov');
  await expect(number).toHaveValue('(312) 555-01');
  // Position 7 is just after "(312) 5". A 5 typed there gives the digits 312555501, and the caret
  // must then stand behind that new 5.
  await number.evaluate((input: HTMLInputElement) => input.setSelectionRange(7, 7));
  await page.keyboard.type('5');
  await expect(number).toHaveValue('(312) 555-501');
  await page.keyboard.type('9');
  // The 9 lands in the middle, giving 3125595501. Had the caret jumped to the end, the field would
  // read (312) 555-5019.
  await expect(number).toHaveValue('(312) 559-5501');

  await number.clear();
  // Each key comes just as the field is written to.
  await number.pressSequentially('20255501', { delay: 395 });
  // All eight digits must have arrived. Eight are too few for a number, so Enter brings up the
  // message below.
  await expect(number).toHaveValue('(202) 555-01');
  await number.press('Enter');
  await expect(page.getByText("This isn't a valid phone number.")).toBeVisible();
});

test('a pair is marked as different people, and the mark is undone', async ({ page }) => {
  await openList(page);
  await button(page, 'Review 1 possible duplicates').click();
  await button(page, 'Not the same person').click();
  await expect(heading(page, 'No possible duplicates')).toBeVisible();
  await button(page, 'Undo').click();
  await button(page, 'Sam Rivera, Added in Zandle. Open contact').click();
  await expect(heading(page, 'Number activity')).toBeVisible();
  await expect(heading(page, 'Possible matches')).toBeHidden();
});

test('linked sources are separated offline, and the service hears of it later', async ({
  page,
  context,
  sandbox,
}) => {
  await sandbox.turn('/google/connect');
  await openList(page);
  await contactRow(page, 'Elena Moretti').click();
  // The part with "@" picks the linked source that is named by a mail address.
  const separate = button(page, /^Not the same person: Elena Moretti \(.*@/);
  await expect(separate).toBeVisible();
  await context.setOffline(true);
  // With no connection the choice still has to show at once, and the service is told later.
  await separate.click();
  await expect(page.getByText('Marked as different people.')).toBeVisible();

  // Listening starts before the connection returns, as the decision may be sent the moment it
  // does.
  const decision = page.waitForResponse('**/v1/google/contacts/decisions');
  await context.setOffline(false);
  // Leaving and coming back gives the app an occasion to send what it kept while offline.
  await onPhone(page, (phone) => (phone.background(), phone.foreground()));
  expect((await decision).ok()).toBe(true);
  await button(page, /^Allow linking again: /).click();
  await expect(separate).toBeVisible();
});

test("a number is copied, and the contact handed to the phone's editor", async ({ page }) => {
  await openContact(page, 'papa');
  await button(page, '(202) 555-0113').click();
  await menuItem(page, 'Copy').click();
  await expect.poll(() => onPhone(page, (phone) => phone.clipboard)).toBe('(202) 555-0113');

  await setPhone(page, { failing: ['openContactEditor'] });
  await chooseOption(page, 'Save to phone contacts');
  await expect(page.getByText(/^Couldn't open Contacts\./)).toBeVisible();
  await setPhone(page, { failing: [] });
  await chooseOption(page, 'Save to phone contacts');
  await expect(page.getByText(/^Saved in device Contacts\./)).toBeVisible();
  // One entry means that the failed try handed over nothing. The number is another one than the
  // one copied above, so copying does not change which is handed over.
  expect(await onPhone(page, (phone) => phone.editedContacts)).toEqual([
    { name: 'Papa', number: '+12025550112' },
  ]);
});

test('a link to a contact that is gone leads on to Home', async ({ page }) => {
  await page.goto('/contact/nobody');
  await expect(page.getByText('This contact is no longer available.')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page).toHaveURL(/\/inbox$/);
});

test('a follow-up is ticked off and brought back', async ({ page }) => {
  await openContact(page, 'school');
  await page.getByRole('checkbox', { name: /^Mark follow-up done/ }).click();
  await expect(page.getByText('Follow-up done.')).toBeVisible();
  // Begins to listen before the press, so that a quick answer is not missed.
  const undone = page.waitForResponse('**/v1/calls/follow-up');
  await button(page, 'Undo').click();
  expect((await undone).ok()).toBe(true);
  await expect(page.getByRole('checkbox', { name: /^Mark follow-up done/ })).toBeVisible();
});

test('a notice keeps no press from what stands at the foot, and waits behind a call', async ({
  page,
  sandbox,
}) => {
  const notice = page.getByText('Follow-up done.');
  // While it is still there.
  const soon = { timeout: 3000 };
  await answeredCall({ page, sandbox });
  await callButton(page, 'Minimize call').click();
  await button(page, 'Contacts').click();
  await contactRow(page, 'Linden School').click();
  await page.getByRole('checkbox', { name: /^Mark follow-up done/ }).click();
  await pressBack(page);
  await pressBack(page);
  // The limit is what tests the notice: a press that had to wait until the notice was gone would
  // run out of time.
  await button(page, /^Return to call with/).click(soon);
  // The notice must not lie over the call, yet it is not used up there: it shows again once the
  // call is minimized.
  await expect(notice).toBeHidden();
  await callButton(page, 'Minimize call').click();
  await expect(notice).toBeVisible();

  await button(page, 'Keypad').click(soon);
  await button(page, 'Dial 9').click(soon);
  await button(page, 'Delete last digit').click(soon);
  // The notice is still standing, which proves that the three presses before were made beside it
  // and not after it had left.
  await expect(notice).toBeVisible();
});

test('a call goes out on the line chosen on the page', async ({ page }) => {
  await openContact(page, 'papa');
  await button(page, 'Calling from Main').click();
  await menuItem(page, 'Print shop · ••0149 · Text only').click();
  await expect(page.getByText(/^This line only supports texting/)).toBeVisible();
  // A line that can just send texts has to block the call button and say why.
  await expect(button(page, 'Call Papa')).toBeDisabled();

  await button(page, 'Calling from Print shop').click();
  await menuItem(page, 'London').click();
  await button(page, '(202) 555-0113').click();
  const placed = page.waitForRequest('**/v1/calls');
  await menuItem(page, 'Call from London').click();
  // The two lookaheads ask for the line and the number in either order, so the test does not
  // depend on how the body is arranged.
  expect((await placed).postData()).toMatch(/(?=.*line-london)(?=.*\+12025550113)/);
});

test('language and recording are saved for the contact', async ({ page }) => {
  await openContact(page, 'marta');
  await chooseOption(page, 'Assistant language');
  await chip(page, 'Assistant default').click();
  await chooseOption(page, "Don't record calls, not checked");
  await expect(page.getByText(/Marta Kowalska are transcribed without keeping/)).toBeVisible();
  await button(page, 'Undo').click();
  await expect(page.getByText('Calls with Marta Kowalska keep audio.')).toBeVisible();
  await button(page, 'More options').click();
  // Undoing the recording choice must leave the language chosen before it in place.
  await expect(menuItem(page, 'Assistant language')).toContainText('Assistant default');
});

test('a shared account’s contact is offered no language, which only Personal keeps', async ({
  page,
}) => {
  await page.goto('/inbox');
  await openSwitcher(page);
  await menuItem(page, 'Lindqvist family,').click();
  await homeRow(page, 'Ray’s Plumbing').waitFor();
  await button(page, 'See all contacts').click();
  await contactRow(page, 'Coach Miller').click();
  await button(page, 'More options').click();
  // Seeing another entry first proves that the menu is open. A closed menu would hide the language
  // entry too.
  await expect(menuItem(page, 'Block calls')).toBeVisible();
  await expect(menuItem(page, 'Assistant language')).toBeHidden();
});

test.describe('with a thousand contacts', () => {
  test.use({ years: 10 });

  test('only the rows near the window are drawn', async ({ page }) => {
    await openList(page);
    await contactSearch(page).fill('Zoë Álv');
    // The large set of contacts takes longer to load, so the first checks get more time than
    // usual.
    await expect(contactRow(page, 'Zoë Álvarez')).toBeVisible({ timeout: 15_000 });
    await button(page, 'Clear search').click();
    await expect(heading(page, 'A')).toBeVisible({ timeout: 15_000 });
    // Rows are drawn some time after the search is cleared, so the lower bound is polled. It also
    // keeps the upper bound from passing on an almost empty list.
    await expect.poll(() => contactRows(page).count()).toBeGreaterThan(30);
    // Far fewer rows than contacts shows that the list draws what is near the window and not all
    // of it.
    expect(await contactRows(page).count()).toBeLessThan(100);
  });
});
