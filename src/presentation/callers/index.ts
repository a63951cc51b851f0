export {
  callerCards,
  callerNote,
  cardCalls,
  cardCallsKey,
  type CallerCardSources,
} from './callerCards';
export { callerFacts, pinnedFacts, type PinnedFacts } from './callerFacts';
export { speakerInSentence, speakerName } from './callerNames';
export { callIdentity, type CallIdentity } from './callIdentity';
export {
  intakeQuote,
  intakeRows,
  intakeStatusLine,
  statedCallerName,
  type CallIntake,
} from './intake';
