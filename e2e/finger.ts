import type { Page } from '@playwright/test';

/** A finger comes down, moves by `dy`, rests and is lifted, as the browser hears it from a screen. */
export async function finger(
  page: Page,
  { x, y }: { x: number; y: number },
  dy: number,
  holdMs = 0,
): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
  for (let step = 1; dy !== 0 && step <= 8; step += 1) {
    const touchPoints = [{ x, y: y + (dy * step) / 8 }];
    await browser.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints });
  }
  if (holdMs) await page.waitForTimeout(holdMs);
  await browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
