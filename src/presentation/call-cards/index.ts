export { callCardLabel, callCardModel, type CallCardModel } from './callCardModel';
export {
  briefCallRecord,
  callDetailsLabel,
  callSummary,
  meetingDetailsLabel,
} from './callMaterial';
