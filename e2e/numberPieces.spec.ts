/*
 * Tries menu, attention item and order confirmation on a kit page whose status line shows the
 * latest result, so each result is read before the next action replaces it.
 */
import { button } from './locators';
import { expect, test } from './test';

test('the pieces that no screen places work on the page of the kit', async ({ page }) => {
  await page.goto('/kit/number-pieces');
  const last = page.getByRole('status');
  await button(page, 'More options for (202) 555-0143').click();
  await page.getByRole('menuitem', { name: 'Remove (202) 555-0143' }).click();
  await expect(last).toHaveText('Remove');
  await button(page, /needs attention · New update · Needs attention$/).click();
  await expect(last).toHaveText('port-3');
  await button(page, 'Confirm number').click();
  await expect(last).toHaveText('Ordered');
  // After the order the button stays disabled, so it can't be confirmed twice.
  await expect(button(page, 'Confirm number')).toBeDisabled();
});
