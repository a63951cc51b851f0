import {
  androidConversations,
  conversationVoiceState,
  createNativeVoiceStateReader,
  idleVoiceState,
  observeContractViolations,
  parseNativeVoiceState,
  vizezNativeBinding,
  type VoiceState,
} from '@/native';
import { onForeground } from '@/platform/foreground';
import { track } from '@/telemetry';
import { ignoreFailure } from '../settlement';
import { reportVoiceLifecycle } from './voiceLifecycle';

const POLL_MS = 500;

type Subscriber = (state: VoiceState) => void;

const subscribers = new Set<Subscriber>();
let current = idleVoiceState;
let lastRevision = -1;
let stopFollowing: (() => void) | undefined;

observeContractViolations(({ kind, value }) =>
  track('vizez_native_contract', { source: kind, state: value }),
);

/** The phone's state as it is now, without telling the subscribers. */
export const readVoiceStateSnapshot = createNativeVoiceStateReader(async () => {
  const { platform, module } = vizezNativeBinding();
  const state = parseNativeVoiceState(await module.getVoiceState());
  if (platform !== 'android') return state;
  return conversationVoiceState(state, (await androidConversations()).snapshot());
});

/** Reads the phone and tells every subscriber. */
export async function getVoiceState(): Promise<VoiceState> {
  publishVoiceState(await readVoiceStateSnapshot());
  return copyState(current);
}

/** An older revision never replaces a newer one; a state without one always does. */
export function publishVoiceState(state: VoiceState): void {
  if (state.revision !== undefined) {
    if (state.revision < lastRevision) return;
    lastRevision = state.revision;
  }
  current = copyState(state);
  const told = [...subscribers];
  for (const subscriber of told) if (subscribers.has(subscriber)) tell(subscriber);
}

/** Calls the subscriber at once with the current state, and with every one after it. */
export function subscribeVoiceState(subscriber: Subscriber): () => void {
  subscribers.add(subscriber);
  tell(subscriber);
  if (subscribers.size === 1) resumeNativeFollowing();
  return () => {
    subscribers.delete(subscriber);
    if (subscribers.size === 0) stopNativeFollowing();
  };
}

export function stopNativeFollowing(): void {
  stopFollowing?.();
  stopFollowing = undefined;
}

export function resumeNativeFollowing(): void {
  if (subscribers.size > 0) stopFollowing ??= followNative();
}

function followNative(): () => void {
  const { module } = vizezNativeBinding();
  const reread = () => void getVoiceState().catch(ignoreFailure);
  // The event's own payload lacks what Android knows of the system call, so it is only a signal.
  const changes = module.addListener('onVoiceState', reread);
  const lifecycle = module.addListener('onConversationTelemetry', reportVoiceLifecycle);
  const stopForeground = onForeground(reread);
  let poll: ReturnType<typeof setInterval> | undefined;
  let stopped = false;

  reread();
  void module
    .getNativeContract()
    .catch(ignoreFailure)
    .then((contract) => {
      if (!stopped && !contract?.voiceStateEvents) poll = setInterval(reread, POLL_MS);
    });

  return () => {
    stopped = true;
    changes.remove();
    lifecycle.remove();
    stopForeground();
    clearInterval(poll);
  };
}

function tell(subscriber: Subscriber): void {
  try {
    subscriber(copyState(current));
  } catch {
    // One subscriber's fault must not keep a ring or an end from the others.
  }
}

function copyState(state: VoiceState): VoiceState {
  const { audioEndpoint, audioEndpoints } = state;
  return {
    ...state,
    ...(audioEndpoint && { audioEndpoint: { ...audioEndpoint } }),
    ...(audioEndpoints && { audioEndpoints: audioEndpoints.map((endpoint) => ({ ...endpoint })) }),
  };
}
