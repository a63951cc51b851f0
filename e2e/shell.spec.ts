/*
 * Drives the app from its first paint through links, sections and the way back, with Maya signed
 * in. Delays set on the sandbox before the page loads keep the splash up long enough to be seen,
 * and a page clock moved by hand lets a fade be caught at its first visible step. Where something
 * must be there at the very moment the splash has gone, the tests read it once with `isVisible()`,
 * which doesn't retry as `toBeVisible()` does.
 */
import type { Locator, Page } from '@playwright/test';
import { contactSearch } from './contacts';
import { replyField } from './conversations';
import { home } from './home';
import { button, heading } from './locators';
import { beginViewAnew } from './phone';
import { expect, test } from './test';

test.use({ person: 'maya' });

const splash = (page: Page) => page.getByRole('img', { name: 'Zandle is starting' });

/** How much of a section shows in the first moment that shows any of it: 1 when it doesn't fade in. */
async function firstSight(page: Page, pressed: string, section: Locator): Promise<number> {
  // Time in the page stands still from here and moves only through `runFor`, so a fade can't run
  // on between the click and the first reading. The caller must have installed the clock before
  // loading the page.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await button(page, pressed).click();
  let opacity = 0;
  // A section that isn't in the page yet counts as 0, like one still fully transparent. Steps of
  // 16 ms, about a frame, catch a fade near its start.
  while (opacity === 0) {
    await page.clock.runFor(16);
    opacity = await section.evaluateAll(([element]) =>
      Number(element?.closest<HTMLElement>('[style*=opacity]')?.style.opacity ?? 0),
    );
  }
  await page.clock.resume();
  return opacity;
}

test('the splash stays until there is something to see', async ({ page, sandbox }) => {
  await sandbox.turn('/faults', { path: '/api/auth/get-session', delayMs: 600 });
  // The root would go on to wait for the account's first data, which may outlast the splash.
  await page.goto('/inbox');
  await expect(splash(page)).toBeVisible();
  await expect(splash(page)).toHaveCount(0);
  // Read once: a wait would also pass if Home came some time after the splash.
  expect(await home(page).isVisible()).toBe(true);
});

test('the splash goes before a slow service answers', async ({ page, sandbox }) => {
  await sandbox.turn('/faults', { path: '/api/auth/get-session', delayMs: 5000 });
  await page.goto('/');
  await expect(splash(page)).toBeVisible();
  await expect(splash(page)).toHaveCount(0);
  expect(await page.getByRole('progressbar', { name: 'Loading your phone' }).isVisible()).toBe(
    true,
  );
});

test('sections fade into one another, and Home is back from the search at once', async ({
  page,
}) => {
  await page.clock.install();
  await page.goto('/');
  await expect(button(page, 'Keypad')).toBeVisible();
  expect(await firstSight(page, 'Contacts', contactSearch(page))).toBeLessThan(1);
  await expect(home(page)).toBeHidden();
  await page.goBack();
  await home(page).click();
  // Exactly 1 means that Home was fully there in its first visible frame.
  expect(await firstSight(page, 'Close search', home(page))).toBe(1);
  expect(await firstSight(page, 'Contacts', contactSearch(page))).toBeLessThan(1);
});

for (const [link, opened, behind] of [
  ['/contacts/person/contact-elena', (page: Page) => heading(page, 'Elena Moretti'), contactSearch],
  ['/inbox/conversation/%2B12025550119?lineId=line-maya', replyField, home],
] as const) {
  test(`a link to ${link} has its section behind it`, async ({ page }) => {
    await page.goto(link);
    await expect(opened(page)).toBeVisible();
    await page.getByRole('link', { name: /back/i }).click();
    await expect(behind(page)).toBeVisible();
  });
}

test('from the launcher the app begins on Home, whatever link opened it before', async ({
  page,
}) => {
  await page.goto('/contacts/person/contact-elena');
  await expect(heading(page, 'Elena Moretti')).toBeVisible();
  await beginViewAnew(page);
  await expect(home(page)).toBeVisible();
});
