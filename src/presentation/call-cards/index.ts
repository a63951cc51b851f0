export { callCardLabel, callCardModel, leftMessage, type CallCardModel } from './callCardModel';
export {
  briefCallRecord,
  callDetailsLabel,
  callSummary,
  meetingDetailsLabel,
} from './callMaterial';
