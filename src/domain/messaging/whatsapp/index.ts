// The service's side alone: the app calls none of these rules.
export * from './account/account';
export { WhatsAppAccountError } from './account/accountError';
export * from './account/accountView';
export * from './account/chatAuthorization';
export * from './account/commands';
export * from './account/connectionEvents';
export {
  beginWhatsAppPairing,
  fenceChange,
  WhatsAppConnectionWork,
  type WhatsAppAccountChange,
} from './account/connectionWork';
export * from './account/consent';
export * from './account/controlSize';
export * from './account/creation';
export * from './account/device';
export * from './account/purgeFence';
export * from './account/purgeSettlement';
export * from './account/syncPolicy';
export * from './aliases';
export * from './bridge/accountKeys';
export * from './bridge/admission';
export { ChannelAdmissionError } from './bridge/admissionError';
export * from './bridge/connection';
export * from './bridge/connectionChanges';
export * from './bridge/lease';
export * from './bridge/protocolSnapshot';
export * from './bridge/runtimeClaims';
export * from './bridge/scopeAdmission';
export * from './bridge/syncScope';
export * from './targetScope';
