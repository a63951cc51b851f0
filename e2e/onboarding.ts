/*
 * Takes a page from the sign-in screen through the first steps of the app, one stretch for each
 * function. Nothing is kept between calls, so a function works only when the page already stands
 * at the screen whose button it presses. toOffer and toMove both begin with toChoice, so they are
 * two ways on from the same step and are not called one after the other.
 */
import type { Page } from '@playwright/test';
import { button, heading, shownText } from './locators';
import { offer } from './numbers';
import type { Stage } from './scene';
import { look } from './unhurriedHand';

/** A number that nobody has signed in with. The sandbox finds it with T-Mobile. */
export const newcomer = '+14155550131';

/** Presses a button, and waits for the page that it leads to. */
export async function goOn(page: Page, label: string, next: string): Promise<void> {
  await button(page, label).click();
  await heading(page, next).waitFor();
  await look(page);
}

/** From the sign-in screen to the first step. */
export async function signUp({ page, sandbox }: Stage, number = newcomer): Promise<void> {
  await button(page, 'Use mobile number').click();
  await page.getByLabel('Vuvov number').fill(number);
  await button(page, 'Send code').click();
  const code = page.getByLabel('One-time code');
  await code.waitFor();
  // The sandbox gives the last code texted to the number, so it is asked only once the field
  // shows; asked sooner, it could answer with an earlier code.
  await code.fill(await sandbox.code(number));
  await shownText(page, 'Verified when you signed in').waitFor();
}

export const toChoice = (page: Page) =>
  goOn(page, 'Continue', 'How should Zandle work with your number?');

export async function toOffer(page: Page): Promise<void> {
  await toChoice(page);
  await goOn(page, 'Continue', 'Your Zandle line');
}

export async function toMove(page: Page): Promise<void> {
  await toChoice(page);
  await page.getByRole('radio', { name: /^Move it to Zandle/ }).click();
  await goOn(page, 'Continue', 'Moving your number');
}

export const toPicker = (page: Page) => goOn(page, 'I’ll do this later', 'Pick your number');

export async function claimNumber(page: Page, place = 'Oakland'): Promise<void> {
  await offer(page, place).first().click();
  await button(page, 'Make it mine').waitFor();
  await look(page);
  await button(page, 'Make it mine').click();
}

export async function passCalling(page: Page): Promise<void> {
  await goOn(page, 'Continue without these', 'Meet your assistant');
}
