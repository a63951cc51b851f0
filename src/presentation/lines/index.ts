export { forwardingLeft, mayForwardTo } from './forwardingLeft';
export {
  compactLineIdentity,
  hasDistinctLineLabel,
  lineDisplayName,
  lineIdentity,
  lineSuffix,
  nameOverNumber,
  numberEnding,
  type KnownLine,
  type LabelledLine,
} from './lineLabels';
export { accountMark, lineMark, type AccountMark, type LineMark } from './lineMark';
export { linesById } from './linesById';
export { lineCapability, lineGlyph, lineSummary, releasedLineSummary } from './lineSummary';
export { missedCallsReach } from './missedCallsReach';
