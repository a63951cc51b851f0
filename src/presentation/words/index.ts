export {
  calendarDay,
  calendarDaySpan,
  dateFormatter,
  localTime,
  shortDate,
  timeOfDay,
} from './dates';
export {
  assistantTaskLength,
  callDuration,
  elapsedLabel,
  minutesAndSeconds,
  spokenDuration,
} from './durations';
export {
  capitalized,
  counted,
  digitsOf,
  firstWord,
  initialOf,
  joinPresent,
  shortLine,
  withoutBreaks,
} from './phrases';
export { calendarDaysAgo, stampDay, stampTime } from './stamps';
export { hasSummaryFacts, textExcerpt } from './excerpts';
