/*
 * Draws the kit's pages in several looks, checks that none is wider than its window, and keeps a
 * picture of each look. The tests come from the route files' names, so a new route is covered
 * without a change here.
 */
import { readdirSync } from 'node:fs';
import type { SimulatedDisplay } from '../src/platform/simulated/display';
import { expect, test } from './test';

type PageOfApp = { zandlePhone: { display: { set(change: Partial<SimulatedDisplay>): void } } };

// The long list is there to be measured, not looked at; the call is a whole screen with tests of its own.
const pages = readdirSync('kit/routes')
  .map((file) => file.replace('.tsx', ''))
  .filter((page) => !['_layout', 'list', 'call'].includes(page));

/**
 * Gives four looks, in this order: light at 1, light at 1.5, dark at 1, dark at 1.5.
 */
const looks = (['light', 'dark'] as const).flatMap((scheme) =>
  [1, 1.5].map((fontScale) => ({ scheme, fontScale })),
);

for (const name of pages) {
  test(`the kit's page "${name}" draws and fits its window`, async ({ page }) => {
    await page.goto(name === 'index' ? '/kit' : `/kit/${name}`);
    await expect(page.getByRole('heading').first()).toBeVisible();
    await page.evaluate(() => document.fonts.ready);
    for (const look of looks) {
      // The look before left the window as tall as its content, so the size is set back before
      // measuring.
      await page.setViewportSize({ width: 412, height: 915 });
      await page.evaluate(
        (wanted) => (window as unknown as PageOfApp).zandlePhone.display.set(wanted),
        look,
      );
      const content = await page
        .getByTestId('kit-page')
        .evaluate(({ clientWidth, scrollWidth, scrollHeight }) => ({
          overflow: scrollWidth - clientWidth,
          height: scrollHeight,
        }));
      expect(content.overflow, JSON.stringify(look)).toBe(0);
      // Stretched to the measured height, so that the picture takes in the whole page.
      await page.setViewportSize({ width: 412, height: content.height });
      await page.screenshot({
        path: `pictures/kit/${name}-${look.scheme}-${look.fontScale}.png`,
        animations: 'disabled',
      });
    }
  });
}
