/*
 * Holds the wording for numbers and their orders, and tells whether there is nothing to list yet.
 * The title, glyph and note of an order come from its status in one function, and the detail text
 * is built from that same result, so the two can't disagree.
 */
import type { NumberOrder } from '@/domain';
import { joinPresent } from '@/presentation';

export const numbersFooter = 'Calls and texts to every number appear on Home.';

export const noNumbers = {
  title: 'No numbers yet',
  detail: 'Choose a number to start calling and messaging.',
  add: 'Add your first number',
};

export const bringNumber = {
  title: 'Bring a number',
  detail: 'Move your existing US number to Zandle',
};

const inTrouble = {
  glyph: 'error',
  attention: true,
  note: 'Contact support before ordering this number again.',
} as const;

/**
 * Any status but 'failed' and 'uncertain' falls through to the last return, so a status added
 * later would read as still being set up until it gets its own case.
 */
export function numberOrderPresentation(status: NumberOrder['status']) {
  if (status === 'failed') return { ...inTrouble, title: "Couldn't activate this number" };
  if (status === 'uncertain') return { ...inTrouble, title: 'Activation needs checking' };
  return {
    title: 'Setting up your number',
    glyph: 'schedule',
    attention: false,
    note: 'It will move to your active numbers when ready.',
  } as const;
}

export function numberOrderDetail({ status, label }: NumberOrder): string {
  const { title, note } = numberOrderPresentation(status);
  return `${joinPresent([title, label])}\n${note}`;
}

type Counted = { length: number };

/**
 * Callers that don't know of transfers may leave `ports` out, which counts as zero. A purchase
 * being recovered counts as something, even when all the lists are empty.
 */
export function hasNothingYet(numbers: {
  lines: Counted;
  orders: Counted;
  ports?: Counted;
  recovering: boolean;
}): boolean {
  const { lines, orders, ports, recovering } = numbers;
  return lines.length + orders.length + (ports?.length ?? 0) === 0 && !recovering;
}
