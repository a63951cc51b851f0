/*
 * Small formatters for the forwarding pages.
 */
import { dateFormatter, digitsOf } from '@/presentation';

/** "20 sec". */
export const secondsLabel = (seconds: number) => `${Math.max(0, Math.round(seconds))} sec`;

/** "3:07 PM". */
export const clockTime = (time: number) =>
  dateFormatter({ hour: 'numeric', minute: '2-digit' }, 'en-US').format(time);

/**
 * "+12025550187" gives "0187"; with fewer than four digits, all of them.
 */
export const lastFour = (text: string) => digitsOf(text).slice(-4);

export const carrierWords = (name: string | undefined) => name ?? 'Your carrier';
