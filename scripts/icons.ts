import { chromium } from '@playwright/test';
import { readFileSync } from 'node:fs';

const svg = readFileSync('assets/icon.svg', 'utf8');
const mark = svg.replace(/<rect id="ground".*?\/>/, '');

/** Draws the app's icons from `assets/icon.svg`: `node --import tsx scripts/icons.ts`. */
async function drawIcons() {
  const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH });
  const page = await browser.newPage({ viewport: { width: 1024, height: 1024 } });
  for (const [name, drawing] of [
    ['icon', svg],
    ['icon-foreground', mark],
    // On the splash the mark stands on the page's own colour, in the icon's.
    ['splash', mark.replace('#fff', '#3d5f90').replace('#f8d8fe', '#6e5676')],
    ['splash-dark', mark.replace('#fff', '#a7c8ff').replace('#f8d8fe', '#dbbde2')],
  ] as const) {
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${drawing}`);
    await page.screenshot({ path: `assets/${name}.png`, omitBackground: true });
  }
  await browser.close();
}

void drawIcons();
