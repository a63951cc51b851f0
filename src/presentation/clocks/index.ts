export * from './callClock';
export * from './foregroundClock';
export * from './localDayClock';
export { createDeadlineClock, createExpiryClock, type WakingClock } from './wakingClocks';
export * from './useSecondsUntil';
