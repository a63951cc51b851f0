/*
 * Tests the search for numbers, their purchase and the care of existing lines, above all that a
 * purchase is sent once, whatever becomes of its answer. A purchase test first sets up its
 * listener, fault or carrier, then opens an offer through reviewOakland and presses the button.
 * That order is needed, because a request that has already left can be neither counted nor held
 * up. The last block works on an account with several lines and covers renaming, the default line
 * and removal.
 */
import type { Page } from '@playwright/test';
import { button, shownText } from './locators';
import { field, offer, openSearch, searchField, star } from './numbers';
import { onPhone, pressBack } from './phone';
import { expect, test } from './test';

// Holds for the file except the last block, which sets its own person. The carrier calls below
// name the matching account, so they change along with it.
test.use({ person: 'jonas' });

/**
 * Counter, faults and routes all aim at this one path.
 */
const PURCHASE = '/v1/numbers/purchase';

/**
 * Gives a function and not a number, as requests go on arriving: each reading is the count so far,
 * which also suits polling.
 */
function countPurchases(page: Page): () => number {
  let sent = 0;
  // Counts a request when it leaves, so one that is aborted or delayed later counts as well.
  page.on('request', (request) => void (request.url().endsWith(PURCHASE) && (sent += 1)));
  return () => sent;
}

/**
 * Stops at the opened offer, with nothing bought yet.
 */
async function reviewOakland(page: Page) {
  await page.goto('/numbers');
  await openSearch(page);
  await offer(page, 'Oakland').click();
}

test('numbers are searched and starred, and can be compared after a reload', async ({ page }) => {
  test.slow();
  await page.goto('/numbers');
  await openSearch(page);
  await searchField(page).fill('77');
  // Results of the earlier search may still be on the screen, so the new ones are awaited before a
  // star is pressed.
  await offer(page, 'Ends in 77').first().waitFor();
  await star(page, '510').click();
  await searchField(page).fill('austin');
  await offer(page, 'Spells AUSTIN').first().waitFor();
  // The same word is first read as letters to spell and from here on as the name of a place.
  await page.getByRole('radio', { name: 'A place' }).click();
  await offer(page, 'In Austin').first().waitFor();
  // Starts to listen before the click that causes the save. A length of 2 means that both stars,
  // 510 and 512, are in it; a save with only the first is passed over. Reloading any earlier could
  // lose the second.
  const saved = page.waitForResponse(
    (answer) =>
      answer.url().endsWith('/v1/numbers/draft') &&
      answer.request().postDataJSON().shortlist.length === 2,
  );
  await star(page, '512').first().click();
  await saved;

  await page.reload();
  await openSearch(page);
  await expect(searchField(page)).toHaveValue('austin');
  await button(page, 'Compare').click();
  await expect(page.getByRole('menuitem', { name: /^\(512\).*Austin, TX · Local/ })).toBeVisible();
  // The 510 number doesn't fit the search for Austin and still has to be there to compare.
  await page.getByRole('menuitem', { name: /^\(510\) 555-0177.*Not in these results/ }).click();
  await offer(page, '555-0177').click();
  await expect(shownText(page, /stays on your shortlist/)).toBeVisible();
  await button(page, 'Back to available numbers').click();
  // An empty text matches any offer, so this counts the whole list.
  await expect(offer(page, '')).toHaveCount(1);
});

test('in a turned phone the shortlist makes way for the search', async ({ page }) => {
  // A phone on its side: of the 412 in height, a keyboard of 220 leaves 192 for the page.
  await page.setViewportSize({ width: 915, height: 412 });
  await page.goto('/numbers');
  await openSearch(page);
  await star(page, '510').click();
  await expect(button(page, 'Compare')).toBeVisible();
  // The test browser brings up no keyboard of its own, so its height is set by hand before the
  // field gets the focus.
  await onPhone(page, (phone) => phone.display.set({ keyboardHeight: 220 }));
  await searchField(page).focus();
  // A ratio of 1 asks for the whole field, not just an edge of it.
  await expect(searchField(page)).toBeInViewport({ ratio: 1 });
});

test('a number that is bought becomes a line by itself', async ({ page }) => {
  const purchases = countPurchases(page);
  await reviewOakland(page);
  await page.getByRole('radio', { name: 'Other…' }).click();
  await expect(field(page, 'Line name')).toBeFocused();
  await page.getByRole('radio', { name: 'Work' }).click();
  // Pressed twice on purpose; the count at the end has to stay at one.
  await button(page, 'Make it mine').dblclick();
  await expect(shownText(page, 'Setting up your number · Work')).toBeVisible();
  await expect(button(page, /^Work.*\(510\) 555-0100/)).toBeVisible();
  await expect(shownText(page, 'Number orders')).toBeHidden();
  // Counts the pages beneath too: there is no second copy of this one.
  await expect(page.getByText('Add a line')).toHaveCount(1);
  expect(purchases()).toBe(1);
});

test('leaving a slow purchase does not let a second one through', async ({ page, sandbox }) => {
  const purchases = countPurchases(page);
  // Twelve seconds leave time to go back and try another number while the first purchase is under
  // way.
  await sandbox.turn('/faults', { path: PURCHASE, delayMs: 12_000 });
  // With a minute until delivery, the number is still being set up when the last lines look for
  // it.
  await sandbox.turn('/carrier', { account: 'account-jonas', deliveryMs: 60_000 });
  await reviewOakland(page);
  await button(page, 'Make it mine').click();
  // The first request has to be on its way before the offer is left, or there would be no slow
  // purchase to leave.
  await expect.poll(purchases).toBe(1);
  await button(page, 'Back to available numbers').click();
  await offer(page, 'Austin').click();
  await expect(shownText(page, /^Your last order is still being placed/)).toBeVisible();
  // Force skips the wait for an enabled button, so the press is tried although the purchase is
  // held back.
  await button(page, 'Make it mine').click({ force: true });
  // There is no event for a request that doesn't come, so a second one gets half a second to show
  // itself.
  await page.waitForTimeout(500);
  expect(purchases()).toBe(1);
  // Twenty seconds outlast the twelve of the delay.
  await expect(shownText(page, '(510) 555-0100 is being set up')).toBeInViewport({
    ratio: 1,
    timeout: 20_000,
  });
  await button(page, 'Close dialog').click();
  await expect(shownText(page, /^Setting up your number/)).toBeVisible();
});

test('a purchase that never arrived stays unconfirmed, and is not sent again', async ({ page }) => {
  const purchases = countPurchases(page);
  // Cut off before it reaches the server, so no order exists there.
  await page.route(`**${PURCHASE}`, (route) => route.abort());
  await reviewOakland(page);
  await button(page, 'Make it mine').click();
  await expect(shownText(page, "We couldn't confirm this order.")).toBeVisible();
  // A check says nothing when other news overtakes it, as that of the saved search may.
  await expect(async () => {
    // Each new try presses again, as a message that was overtaken wouldn't come by itself.
    await button(page, 'Check order status for (510) 555-0100').click();
    await expect(shownText(page, 'Order status is still unconfirmed.')).toBeVisible({
      timeout: 2000,
    });
  }).toPass();
  // A fresh load shows that the doubt is kept beyond the memory of the page.
  await page.goto('/numbers');
  await expect(button(page, 'Check order status for (510) 555-0100')).toBeVisible();
  // Another number could turn out to be one too many.
  await expect(button(page, /^Add (a line|your first number)/)).toBeHidden();
  expect(purchases()).toBe(1);
});

test('a purchase whose answer was lost is found by the check', async ({ page, sandbox }) => {
  const purchases = countPurchases(page);
  // The server gets the purchase and carries it out, and only the answer is dropped. The order is
  // real while the page sees a failed request.
  await page.route(`**${PURCHASE}`, (route) => route.fetch().then(() => route.abort()));
  await reviewOakland(page);
  // Or the news of the order would be there before its answer is missed.
  await sandbox.turn('/streams/mute', { muted: true });
  await button(page, 'Make it mine').click();
  await button(page, 'Check order status for (510) 555-0100').click();
  await expect(shownText(page, 'Order status is unconfirmed.')).toBeHidden();
  await expect(shownText(page, /Setting up your number|Calls and texts$/).first()).toBeVisible();
  // The order that was found must not stand beside a second entry for the same number.
  await expect(shownText(page, '(510) 555-0100')).toHaveCount(1);
  expect(purchases()).toBe(1);
});

test('an order that the carrier refuses says so', async ({ page, sandbox }) => {
  await sandbox.turn('/carrier', { account: 'account-jonas', answer: 'refused' });
  await reviewOakland(page);
  await button(page, 'Make it mine').click();
  await expect(shownText(page, "Couldn't activate this number")).toBeVisible();
  await page.goto('/settings');
  // The refused number neither counts as a line nor goes on being set up.
  await expect(shownText(page, /1 line$/)).toBeVisible();
  await expect(shownText(page, /being set up$/)).toBeHidden();
});

test.describe('with several lines', () => {
  test.use({ person: 'maya' });

  test('a line is renamed once, made the default and removed', async ({ page, sandbox }) => {
    const renames: string[] = [];
    page.on('request', (request) => {
      if (request.url().endsWith('/v1/lines/label')) renames.push(request.postDataJSON().label);
    });
    await page.goto('/numbers');
    await button(page, /^London/).click();
    // The spaces at both ends have to be gone from what is sent: " Travel " leaves as "Travel".
    await field(page, 'Name').fill(' Travel ');
    // A second's delay makes the saving label last long enough to be seen.
    await sandbox.turn('/faults', { path: '/v1/lines/label', delayMs: 1000 });
    await field(page, 'Name').press('Enter');
    await expect(field(page, 'Name · Saving…')).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Travel' })).toBeVisible();
    await button(page, 'Use for new calls').click();
    await page.goBack();
    await button(page, /^Travel.*Default line/).click();

    await button(page, 'Remove number').click();
    await page.getByRole('alertdialog').getByRole('button', { name: 'Remove' }).click();
    await expect(button(page, 'Add a line')).toBeVisible();
    await expect(button(page, /^Travel/)).toBeHidden();
    // Enter has saved the name, and leaving the page must not save it again, so the list holds one
    // entry.
    expect(renames).toEqual(['Travel']);
    // The address of a removed line still opens, and says what became of it.
    await page.goto('/lines/line-london');
    await expect(shownText(page, 'No longer active · history kept')).toBeVisible();
  });

  test('a line’s new name is saved when its page is left by Back', async ({ page }) => {
    await page.goto('/numbers');
    await button(page, /^London/).click();
    await field(page, 'Name').fill('Travel');
    // Enter is never pressed here, so leaving the page is what has to save the name.
    await pressBack(page);
    await expect(button(page, /^Travel/)).toBeVisible();
  });
});
