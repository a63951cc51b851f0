export {
  assertAssistantCallEnd,
  AssistantCallEndExpectation,
  planCallDeviceHangup,
  type CallDeviceHangup,
} from './callHangup';
export {
  authorizeCallRoom,
  authorizeQaProbe,
  CallRoomRejected,
  roomCaptureOwnsHumanSpeech,
  roomRefusal,
  type AuthorizedCallRoom,
  type CallRoom,
  type CallRoomLeg,
  type CallRoomRequest,
} from './callRoom';
export {
  allowOwnerAudioMove,
  authorizeOwnerAudioMoveSource,
  sameOwnerAudioEndpoint,
  sameRoomAdmission,
  type OwnerAudio,
  type OwnerAudioEndpoint,
  type OwnerAudioMove,
} from './ownerAudio';
export {
  callRoomAnswered,
  callTalkDurationSeconds,
  confirmCallRoomAnswer,
  preserveCallRoomAnswer,
  preserveCallRoomRecord,
  type CallRoomOwner,
} from './roomAnswer';
export { allowCallRoomOutboundDial, selectCallRoomDtmfLeg } from './roomDialing';
export {
  beginRoomClaimReconnect,
  planRoomEndpointDeparture,
  roomEndpointConnected,
  settleRoomClaimReconnect,
  type RoomClaimReconnect,
  type RoomEndpoint,
  type RoomParticipant,
} from './roomEndpoint';
export {
  allowLateCallRoomAnswer,
  readCallRoomInvitationStatus,
  type CallRoomInvitation,
  type CallRoomInvitationRequest,
} from './roomInvitation';
export {
  authorizeCallRoomPrejoinPromotion,
  planCallRoomPrejoin,
  type CallRoomPrejoin,
} from './roomPrejoin';
export {
  allowRoomOwnerTakeover,
  confirmRoomOwnerTakeover,
  matchesRoomOwnerTakeover,
  type RoomOwnerTakeover,
} from './roomTakeover';
