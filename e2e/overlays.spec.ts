/*
 * Tries sheets, menus and notices with real mouse moves on one demonstration page, which is opened
 * afresh for each test. Overlays are opened by their buttons and then pulled, tapped beside or
 * dismissed by a key, and a closed one must be gone from the document and not merely hidden.
 * Because overlays move, positions are either read at rest or polled until they fit.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './test';

/** Pulls from a point by a distance, as a finger does. */
async function pull(page: Page, from: { x: number; y: number }, by: { x?: number; y?: number }) {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // A distance left out counts as 0, so a pull can go along one axis. The twelve steps give the
  // page moves in between, where a single jump would show it no drag under way.
  await page.mouse.move(from.x + (by.x ?? 0), from.y + (by.y ?? 0), { steps: 12 });
  await page.mouse.up();
}

test.beforeEach(({ page }) => page.goto('/kit/overlays?reducedMotion=0'));

test('a sheet goes when it is pulled down far enough, and else comes back', async ({ page }) => {
  await page.getByRole('button', { name: 'Actions' }).click();
  const title = page.getByRole('heading', { name: 'Ann Lee' });
  // Waits until it no longer moves.
  await title.hover();
  const rest = (await title.boundingBox())!;
  await pull(page, rest, { y: 40 });
  // The way back takes time, so the position is polled until it is within half a pixel of where it
  // rested. The second pull can then start from the same point.
  await expect.poll(async () => (await title.boundingBox())?.y).toBeCloseTo(rest.y, 0);
  await pull(page, rest, { y: 250 });
  await expect(title).toHaveCount(0);
});

test('a sheet comes along by its handle wherever its rows are scrolled to', async ({ page }) => {
  await page.getByRole('button', { name: 'With a footer' }).click();
  const last = page.getByText('Country 30');
  await last.scrollIntoViewIfNeeded();
  // The list has been scrolled to its last row, so a pull that began on the rows could scroll them
  // back. This one starts near the top of the window, at 70, and ends at 570.
  await pull(page, { x: 206, y: 70 }, { y: 500 });
  await expect(last).toHaveCount(0);
});

test('a sheet stays after a double tap on its opener, and goes by a tap beside it', async ({
  page,
}) => {
  await page.getByRole('button', { name: 'Actions' }).dblclick();
  // A sheet that the second tap had sent away would need a moment to go, so an immediate look
  // could pass wrongly.
  await page.waitForTimeout(500);
  await expect(page.getByRole('menu')).toBeInViewport({ ratio: 1 });
  await page.mouse.click(200, 300);
  await expect(page.getByRole('menu')).toHaveCount(0);
});

for (const opener of ['Actions', 'Choose a line']) {
  test(`a field that opens from the menu of "${opener}" is typed in`, async ({ page }) => {
    await page.getByRole('button', { name: opener }).click();
    await page.getByRole('menuitem', { name: 'Rename' }).click();
    await expect(page.getByRole('menu')).toHaveCount(0);
    await expect(page.getByLabel('Name')).toBeFocused();
  });
}

test('a menu opens under what was pressed, and Escape sends it away', async ({ page }) => {
  const trigger = page.getByRole('button', { name: 'Choose a line' });
  await trigger.click();
  const menu = page.getByRole('menu');
  const { x, y, height } = (await trigger.boundingBox())!;
  // Only x and y are compared, as the menu has a size of its own. A trigger at y 100 that is 40
  // high puts the menu at y 140.
  await expect.poll(async () => await menu.boundingBox()).toMatchObject({ x, y: y + height });
  await page.keyboard.press('Escape');
  await expect(menu).toHaveCount(0);
});

test('a notice that is pushed aside makes room for the next', async ({ page }) => {
  await page.getByRole('button', { name: 'With an action' }).click();
  await page.getByRole('button', { name: 'Notice', exact: true }).click();
  const first = page.getByText('Follow-up done.');
  await pull(page, (await first.boundingBox())!, { x: 200 });
  await expect(first).toHaveCount(0);
  await expect(page.getByText('Number copied')).toBeVisible();
});
