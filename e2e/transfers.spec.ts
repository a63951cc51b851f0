/*
 * These tests walk a phone number transfer through the web pages while the sandbox plays the
 * carrier's side. Each begins with startTransfer, which fills in the number and line name and
 * hands back the id from the start response. From there a test acts on the page, and sandbox.turn
 * moves the transfer to a new status, found by the same account and number that the page has used.
 * The account constant therefore has to belong to the person signed in for the file.
 */
import type { Page } from '@playwright/test';
import { button, heading } from './locators';
import { checkTransfer, field, pickDocument, saveCarrierDetails, submitTransfer } from './numbers';
import { expect, test } from './test';

test.use({ person: 'jonas' });

const account = 'account-jonas';
const number = '+14155550121';

async function startTransfer(page: Page): Promise<string> {
  await page.goto('/numbers');
  await checkTransfer(page, '415 555 0121');
  await field(page, 'Line name').fill('Old phone');
  // The wait begins before the click, since a response that came in between would be missed and
  // the test would hang.
  const started = page.waitForResponse('**/ports/start');
  await button(page, 'Continue').click();
  return (await (await started).json()).id;
}

test('a number is brought along, through a refused file and a rejected PIN', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await startTransfer(page);
  await expect(button(page, 'Save carrier details')).toBeDisabled();
  await saveCarrierDetails(page);
  // As with a response, the download is listened for before the press that causes it.
  const form = page.waitForEvent('download');
  await button(page, 'Get authorization form').click();
  expect((await form).suggestedFilename()).toMatch(/^Zandle-transfer-authorization-\d+\.pdf$/);
  // 512 * 1024 + 1 is 524,289, one past the limit, so the refusal is tested right at its edge. The
  // next pick, without a size, has to replace the refused one.
  await pickDocument(page, 'Upload signed authorization', 512 * 1024 + 1);
  await expect(page.getByRole('alert')).toHaveText('Choose a clear document smaller than 512 KB.');
  await pickDocument(page, 'Upload signed authorization');
  await submitTransfer(page);

  const reasons = [{ code: 'PIN_MISMATCH', description: '' }];
  await sandbox.turn('/transfers', { account, number, status: 'exception', reasons });
  await expect(page.getByText('needs the correct transfer PIN')).toBeVisible();
  // The notice has to go once it is read, yet the way to fix the details must remain.
  await button(page, 'Mark update read').click();
  await expect(button(page, 'Mark update read')).toBeHidden();
  await button(page, 'Fix account details').click();
  // The PIN field comes back empty, so the rejected PIN isn't sent again by mistake.
  await expect(field(page, 'Transfer PIN (if required)')).toHaveValue('');
  await saveCarrierDetails(page, '7733');
  await submitTransfer(page);

  await sandbox.turn('/transfers', { account, number, status: 'ported' });
  await expect(heading(page, 'Your number is on Zandle')).toBeVisible();
  await button(page, 'Done').click();
  await expect(button(page, /^Old phone.*\(415\) 555-0121/)).toBeVisible();
});

test('a transfer is cancelled, and another can begin', async ({ page, sandbox }) => {
  await startTransfer(page);
  await button(page, 'Cancel transfer').click();
  await button(page, 'Confirm cancellation').click();
  await expect(heading(page, 'Cancellation requested')).toBeVisible();
  await sandbox.turn('/transfers', { account, number, status: 'cancelled' });
  await button(page, 'Bring another number').click();
  // A new transfer starts from an empty field, while the cancelled one stays listed.
  await expect(field(page, 'Number to bring')).toHaveValue('');
  await expect(button(page, /^\(415\) 555-0121 · Transfer canceled/)).toBeVisible();
});

test("a transfer's link opens its sheet once", async ({ page }) => {
  const id = await startTransfer(page);
  await page.goto(`/inbox/transfer/${id}`);
  await expect(heading(page, 'Your current carrier details')).toBeVisible();
  await button(page, 'Close dialog').click();
  await expect(heading(page, 'Your current carrier details')).toBeHidden();
  // Closing the sheet doesn't lose the transfer: it opens again by hand.
  await button(page, 'View transfer').click();
  await expect(heading(page, 'Your current carrier details')).toBeVisible();

  await page.goto('/inbox/transfer/somebody-elses');
  await expect(page.getByText('This transfer is unavailable for this account.')).toBeVisible();
});
