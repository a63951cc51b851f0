import { readdirSync } from 'node:fs';
import { expect, test } from './test';

// The long list is there to be measured, not looked at.
const pages = readdirSync('kit/routes')
  .map((file) => file.replace('.tsx', ''))
  .filter((page) => page !== '_layout' && page !== 'list');

const looks = ['light', 'dark'].flatMap((scheme) =>
  [1, 1.5].map((fontScale) => ({ scheme, fontScale })),
);

for (const name of pages) {
  test(`the kit's page "${name}" draws and fits its window`, async ({ page }) => {
    for (const { scheme, fontScale } of looks) {
      await page.setViewportSize({ width: 412, height: 915 });
      await page.goto(
        `/kit/${name === 'index' ? '' : name}?scheme=${scheme}&fontScale=${fontScale}`,
      );
      await expect(page.getByRole('heading').first()).toBeVisible();
      await page.evaluate(() => document.fonts.ready);
      const content = await page
        .getByTestId('kit-page')
        .evaluate(({ clientWidth, scrollWidth, scrollHeight }) => ({
          overflow: scrollWidth - clientWidth,
          height: scrollHeight,
        }));
      expect(content.overflow, `${scheme}, font scale ${fontScale}`).toBe(0);
      await page.setViewportSize({ width: 412, height: content.height });
      await page.screenshot({ path: `pictures/kit/${name}-${scheme}-${fontScale}.png` });
    }
  });
}
