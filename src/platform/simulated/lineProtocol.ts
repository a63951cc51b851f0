/**
 * The line between the simulated phone and the sandbox. It stands where a real phone has push and
 * a media connection: the app itself sends no request to answer or decline a call.
 *
 * Both requests go to the root of the service's host, not below the API, and carry
 * `Authorization: Bearer TOKEN` with the token of `/v1/voice/session`, which tells the sandbox the
 * person and the device. An unknown token is answered 401.
 */
export const linePaths = {
  /**
   * GET: server-sent events, each one `data:` line with a `LineEvent` as JSON. The device counts
   * as registered while it is open. A second stream of one device (a rotated token) replaces the
   * first, which the sandbox closes.
   */
  events: '/sandbox/line/events',
  /**
   * POST a `LineReport`. 200 means it was taken, also when it changed nothing any more; a refusal
   * has `{ error }`, one sentence, and ends the phone's leg.
   */
  reports: '/sandbox/line/reports',
} as const;

/** The media backend that the simulated phone connects and the sandbox's admissions name. */
export const lineMediaBackend = 'simulated';

/** Somebody calls, or the assistant asks for the owner on a call that it has answered. */
export type LineRing = {
  type: 'ring';
  /** The voice state's `sid`. */
  callId: string;
  /** Unique across calls; a call's `roomInvitationEnds` names it once it rings no more. */
  invitationId: string;
  generation: number;
  /** The far party: the voice state's `peerNumber`. */
  number: string;
};

/**
 * The phone's part in that call is over, ringing or connected: the call ended, another device
 * took it, the ring ran out, or the app left it. The phone ends its leg and reports nothing. A stop
 * for a call that the phone is not in is ignored, and so is one that names an invitation other than
 * the one ringing.
 */
export type LineStop = { type: 'stop'; callId: string; invitationId?: string };

export type LineEvent = LineRing | LineStop;

export type LineReport =
  /** The person took the ringing call. Answered with `LineAnswer`; "connected" is to follow. */
  | { type: 'answered'; callId: string; invitationId: string }
  /** The person refused it, or the phone is in another call. */
  | { type: 'declined'; callId: string; invitationId: string }
  /** Audio flows, after "answered" or with an admission of `/v1/calls/room` or `/move`. */
  | { type: 'connected'; callId: string }
  /** The person ended a leg that was connecting or connected. */
  | { type: 'hung up'; callId: string }
  /** The leg broke; the call itself goes on for a while. */
  | { type: 'lost'; callId: string }
  | { type: 'digit'; callId: string; digit: string };

/** What the answering phone shows as `mediaGeneration` and `participantIdentity`. */
export type LineAnswer = { generation: number; participantIdentity: string };

/** The answer of `/v1/calls/room` and `/v1/calls/move`, which the app hands to the phone whole. */
export type LineAdmission = LineAnswer & {
  callId: string;
  media: { backend: typeof lineMediaBackend };
  /** Set for somebody who only listens. */
  initialMuted?: boolean;
};
