/*
 * Finds the controls of the numbers pages by their labels and takes a test through the search and
 * the transfer of a number. The functions that walk through a step wait at the end for something
 * that shows it is done, so a test can go on at once; pickDocument ends when the file is handed
 * over.
 */
import type { Page } from '@playwright/test';
import { button } from './locators';
import { look } from './unhurriedHand';

export const searchField = (page: Page) => page.getByRole('textbox', { name: 'Search numbers' });

/** From the numbers page to the first results. */
export async function openSearch(page: Page): Promise<void> {
  await button(page, /^Add (a line|your first number)/).click();
  // The empty text matches any offer, so this works whatever numbers the search brings.
  await offer(page, '').first().waitFor();
}

/** The results whose label has these words. */
export const offer = (page: Page, words: string) => button(page, new RegExp(`^Review .*${words}`));

/**
 * The text goes into the pattern as it is, here and in offer, so digits and plain words fit but
 * brackets would need escaping.
 */
export const star = (page: Page, area: string) =>
  button(page, new RegExp(`^Add .*${area}.* to shortlist`));

/**
 * Exact, or Name would also find Line name.
 */
export const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });

/** From the numbers page to the step that names the line. */
export async function checkTransfer(page: Page, number: string): Promise<void> {
  await button(page, /^Bring a number/).click();
  await field(page, 'Number to bring').fill(number);
  await button(page, 'Check number').click();
  await field(page, 'Line name').waitFor();
}

export async function saveCarrierDetails(page: Page, pin = '4821'): Promise<void> {
  // The keys are the labels of the form, by which the loop below finds each field.
  const details = {
    'Current carrier account number': '990017733',
    'Transfer PIN (if required)': pin,
    'Service street address': '12 Linden Road',
    City: 'Oakland',
    'State (two letters)': 'ca',
    'ZIP code': '94607',
  };
  for (const [name, value] of Object.entries(details)) await field(page, name).fill(value);
  await button(page, 'Save carrier details').click();
  await button(page, 'Get authorization form').waitFor();
}

/** Presses a button that opens the file picker, and picks a PDF of so many bytes. */
export async function pickDocument(page: Page, label: string, bytes = 2000): Promise<void> {
  // Not awaited here, since the picker opens only with the click below; waiting first would never
  // end.
  const picker = page.waitForEvent('filechooser');
  await button(page, label).click();
  // The content is nothing but zero bytes, so only name, type and size are those of a document.
  const file = { name: 'signed.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(bytes) };
  await (await picker).setFiles(file);
}

export async function submitTransfer(page: Page): Promise<void> {
  await button(page, 'Review transfer').click();
  await look(page);
  await button(page, 'Submit transfer').click();
  await page.getByRole('heading', { name: 'Preparing your transfer' }).waitFor();
}
