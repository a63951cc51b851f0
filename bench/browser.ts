import { chromium, type Browser, type Page } from '@playwright/test';
import { startSandbox, type RunningSandbox } from '../e2e/sandboxProcess';

/** A browser that only interprets, as the phone's engine does, for as long as `work` takes. */
export async function withBrowser<Result>(work: (browser: Browser) => Promise<Result>) {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH,
    args: ['--js-flags=--no-opt --no-sparkplug --no-maglev'],
  });
  try {
    return await work(browser);
  } finally {
    await browser.close();
  }
}

export async function withSandbox<Result>(
  options: string[],
  work: (sandbox: RunningSandbox) => Promise<Result>,
) {
  const sandbox = await startSandbox(options);
  try {
    return await work(sandbox);
  } finally {
    sandbox.stop();
  }
}

/** Down a list, 500 pixels a frame: as quickly as a hard fling. */
export async function fling(page: Page, frames: number): Promise<void> {
  await page.mouse.move(200, 400);
  for (let frame = 0; frame < frames; frame++) {
    await page.mouse.wheel(0, 500);
    await page.waitForTimeout(16);
  }
}
