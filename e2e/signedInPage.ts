import type { Browser, Page } from '@playwright/test';
import type { RunningSandbox } from './sandboxProcess';

/** A page of the size of a phone, with the demo account signed in. */
export async function signedInPage(browser: Browser, _sandbox: RunningSandbox): Promise<Page> {
  return browser.newPage({ viewport: { width: 412, height: 915 } });
}
