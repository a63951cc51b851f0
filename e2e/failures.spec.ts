import { button } from './locators';
import { checkTransfer, field } from './numbers';
import { expect, test } from './test';

test.use({ viewport: { width: 412, height: 700 } });

test.describe('Maya', () => {
  test.use({ person: 'maya' });

  test('a key that was not created says so in view', async ({ page, sandbox }) => {
    await page.goto('/api-keys');
    await button(page, 'Create API key').click();
    await field(page, 'Name').fill('Build agent');
    await sandbox.turn('/faults', { path: '/v1/api-keys', status: 503 });
    await button(page, 'Create key').click();
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  });
});

test.describe('Jonas', () => {
  test.use({ person: 'jonas' });

  test('a transfer that was not cancelled says so in view', async ({ page, sandbox }) => {
    await page.goto('/numbers');
    await checkTransfer(page, '415 555 0121');
    await field(page, 'Line name').fill('Old phone');
    await button(page, 'Continue').click();
    await button(page, 'Cancel transfer').click();
    await sandbox.turn('/faults', { path: '/v1/numbers/ports/cancel', status: 503 });
    await button(page, 'Confirm cancellation').click();
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  });
});
