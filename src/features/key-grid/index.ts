/** The twelve keys that the keypad and a live call share. */
export { dialFeedback, useDialTones } from './dialFeedback';
export type { KeyFace } from './DialKey';
export { KeyGrid } from './KeyGrid';
export { usePressMotion } from './usePressMotion';
