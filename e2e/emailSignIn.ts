/*
 * Signs in by email from the menu of other ways, with the demo password by default; it returns
 * after the last click, without waiting for the outcome.
 */
import type { Page } from '@playwright/test';
import { demoPassword } from '../sandbox/people';
import { button, menuItem } from './locators';
import { look } from './unhurriedHand';

export async function signInByEmail(page: Page, email: string, password = demoPassword) {
  await button(page, 'Other ways to sign in').click();
  await look(page);
  await menuItem(page, 'Sign in with email').click();
  await page.getByLabel('Email', { exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await button(page, 'Sign in').click();
}
