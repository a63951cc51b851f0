/** The service's creation of outgoing calls and texts. */
export { claimAndDispatchCall } from './callDispatch';
export { incomingCallMediaPolicy } from './callMediaPolicy';
export { ApiKeyRevokedBeforeDispatch } from './carrierDispatch';
export { LiveError, makeLiveVizez } from './livePhone';
export type * from './livePhonePorts';
