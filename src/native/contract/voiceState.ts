import { fieldsOf, isAmong } from './unchecked';
import { reportBadValue } from './violations';

const nativeStatuses = [
  'idle',
  'connecting',
  'ringing',
  'incoming',
  'reconnecting',
  'connected',
  'ended',
  'failed',
] as const;

/** "ringing" is heard at the far end, "incoming" here; "unknown" is a state that couldn't be read. */
export type VoiceStatus = (typeof nativeStatuses)[number] | 'unknown';

const endpointTypes = ['earpiece', 'speaker', 'bluetooth', 'wired', 'streaming'] as const;
const endpointDirections = ['route', 'input', 'output'] as const;

export type AudioEndpoint = {
  id: string;
  name: string;
  type: (typeof endpointTypes)[number] | 'unknown';
  direction?: (typeof endpointDirections)[number];
};

/** This device's leg of a call. */
export type VoiceState = {
  status: VoiceStatus;
  muted: boolean;
  revision?: number;
  connectedAt?: number;
  direction?: 'incoming' | 'outgoing';
  participantIdentity?: string;
  /** Why the leg failed. */
  error?: string;
  /** A problem that didn't end the leg. */
  warning?: string;
  /** The id of the call. */
  sid?: string;
  invitationId?: string;
  peerNumber?: string;
  peerName?: string;
  /** The id of Android's own call that carries the leg. */
  systemCallId?: string;
  /** Set when the app couldn't take its call out of the system's hands. */
  teardownError?: string;
  audioReady?: boolean;
  speaker?: boolean;
  registered?: boolean;
  hasSystemCall?: boolean;
  held?: boolean;
  /** The permissions to show an incoming call are in place. */
  incomingPresentationReady?: boolean;
  mediaGeneration?: number;
  audioEndpoint?: AudioEndpoint;
  audioEndpoints?: AudioEndpoint[];
};

export const idleVoiceState: VoiceState = { status: 'idle', muted: false, registered: false };

const texts = [
  'participantIdentity',
  'error',
  'warning',
  'sid',
  'invitationId',
  'peerNumber',
  'peerName',
  'systemCallId',
  'teardownError',
] as const;

const flags = [
  'audioReady',
  'speaker',
  'registered',
  'hasSystemCall',
  'held',
  'incomingPresentationReady',
] as const;

/** Keeps the fields that pass their check. A bad state is reported and never thrown on. */
export function parseNativeVoiceState(raw: unknown): VoiceState {
  if (!fieldsOf(raw)) reportBadValue('voice_state', raw);
  const told = fieldsOf(raw) ?? {};
  const state: VoiceState = { status: parseStatus(told.status), muted: told.muted === true };
  const { revision, connectedAt, direction, mediaGeneration } = told;

  if (typeof revision === 'number') state.revision = revision;
  if (isPositive(connectedAt)) state.connectedAt = connectedAt;
  if (direction === 'incoming' || direction === 'outgoing') state.direction = direction;
  for (const name of texts) if (typeof told[name] === 'string') state[name] = told[name];
  for (const name of flags) if (typeof told[name] === 'boolean') state[name] = told[name];
  if (isPositive(mediaGeneration) && Number.isSafeInteger(mediaGeneration))
    state.mediaGeneration = mediaGeneration;

  const endpoint = parseEndpoint(told.audioEndpoint);
  if (endpoint) state.audioEndpoint = endpoint;
  if (Array.isArray(told.audioEndpoints))
    state.audioEndpoints = told.audioEndpoints.flatMap((entry) => parseEndpoint(entry) ?? []);
  return state;
}

function parseStatus(status: unknown): VoiceStatus {
  if (isAmong(nativeStatuses, status)) return status;
  reportBadValue('call_status', status);
  return 'unknown';
}

function isPositive(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value > 0;
}

function parseEndpoint(raw: unknown): AudioEndpoint | undefined {
  const { id, name, type, direction } = fieldsOf(raw) ?? {};
  if (typeof id !== 'string' || typeof name !== 'string') return undefined;
  return {
    id,
    name,
    type: isAmong(endpointTypes, type) ? type : 'unknown',
    ...(isAmong(endpointDirections, direction) && { direction }),
  };
}
