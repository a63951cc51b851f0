export { useCallNow } from './callClock';
export { bindForegroundClock, useExpiryRefresh } from './foregroundClock';
export { createLocalDayClock, useCalendarDay, useLocalDayClock } from './localDayClock';
export { createDeadlineClock, createExpiryClock, type WakingClock } from './wakingClocks';
export { useSecondsLeft } from './useSecondsLeft';
