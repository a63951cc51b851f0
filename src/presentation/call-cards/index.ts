export * from './callCardModel';
export {
  briefCallRecord,
  callDetailsLabel,
  callSummary,
  meetingDetailsLabel,
} from './callMaterial';
