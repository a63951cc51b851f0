export { calendarDay, calendarDaySpan, dateFormatter, DAY_MS, shortDate, timeOfDay } from './dates';
export { assistantTaskLength, callDuration, elapsedLabel, spokenDuration } from './durations';
export {
  capitalized,
  counted,
  digitsOf,
  firstWord,
  initialOf,
  joinPresent,
  shortLine,
} from './phrases';
export { calendarDaysAgo, stampDay, stampTime } from './stamps';
export { hasSummaryFacts, textExcerpt } from './excerpts';
