/** The twelve keys that the keypad and a live call share. */
export { dialFeedback, useDialTones } from './dialFeedback';
export { KeyGrid } from './KeyGrid';
export { useKeyFace } from './useKeyFace';
export { usePressMotion } from './usePressMotion';
