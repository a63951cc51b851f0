/*
 * Lends the device to one outgoing call at a time and keeps it registered with a credential for
 * one account and device. A start waits for teardowns, binds the owner, requires a free phone, and
 * then reuses the cached credential or issues and installs a new one. Starts for the same identity
 * share the one under way. A close ends the generation that these steps check after their waits,
 * clears what is shared, and tears down again after steps that were still running.
 */
import { phoneIsFree, VizezNativeError, type VoiceState } from '@/native';
import { serviceNow } from '@/platform/serviceClock';
import { createSessionTeardown, VOICE_SESSION_CHANGED, type Generation } from './sessionTeardown';

export const CREDENTIAL_MARGIN_MS = 300_000;
export const CALL_IN_THE_WAY = 'End your current call first.';

export type VoiceIdentity = { accountId: string; deviceId: string };
/** It ends by the service's clock: the phone's can be put right meanwhile. */
export type VoiceCredential = { token: string; expiresAt: number };
export type CredentialIssuer = () => Promise<VoiceCredential>;

/** The device, held for one outgoing call. Until `release` nobody else can call. */
export type OutgoingVoice = {
  token: string;
  /** Throws once the session has been closed. */
  assertCurrent(): void;
  connect(operation: (token: string) => Promise<void>): Promise<void>;
  release(): void;
};

export type VoiceSession = {
  beginOutgoing(identity: VoiceIdentity, issue: CredentialIssuer): Promise<OutgoingVoice>;
  /** Issues and installs a new credential now, and gives its token. */
  refreshCredential(identity: VoiceIdentity, issue: CredentialIssuer): Promise<string>;
  waitForTeardown(): Promise<void>;
  /** Fails whatever was begun before. Settles only when an outgoing hold has been released too. */
  close(teardown: () => Promise<void>): Promise<void>;
};

export type VoiceSessionNeeds = {
  /** Answers "reset" when an earlier registration no longer holds. */
  bindOwner(identity: VoiceIdentity): Promise<string>;
  getState(): Promise<VoiceState>;
  register(token: string): Promise<void>;
  /**
   * Used instead of `register` while the state says the phone is registered.
   */
  refreshRegistered(token: string): Promise<void>;
  disconnect(): Promise<void>;
};

type Start = { identity: VoiceIdentity; issue: CredentialIssuer; forced: boolean };

const busy = () => new VizezNativeError('VOICE_BUSY', CALL_IN_THE_WAY);

/** A leg that couldn't be read keeps nobody from calling. */
export function requireIdle(state: VoiceState): void {
  const leg = state.status === 'unknown' ? 'idle' : state.status;
  if (!phoneIsFree({ ...state, status: leg })) throw busy();
}

export function createVoiceSession(needs: VoiceSessionNeeds): VoiceSession {
  const teardown = createSessionTeardown(needs.disconnect);
  let cached: { identity: VoiceIdentity; credential: VoiceCredential } | undefined;
  let starting: { identity: VoiceIdentity; token: Promise<string> } | undefined;
  let outgoing: { released: Promise<void> } | undefined;
  // A close leaves this set, so a connection from before it keeps a new one out until it settles.
  let connecting: Promise<void> | undefined;

  async function idleState(generation: Generation): Promise<VoiceState> {
    const state = await needs.getState();
    generation.assertCurrent();
    requireIdle(state);
    return state;
  }

  async function install(token: string, state: VoiceState, generation: Generation): Promise<void> {
    await (state.registered ? needs.refreshRegistered(token) : needs.register(token));
    generation.assertCurrent();
    // Read back from the phone, because a call to register that succeeds doesn't prove the phone
    // is registered.
    if (!(await needs.getState()).registered)
      throw new Error('Zandle voice registration was not ready for this direct call.');
    generation.assertCurrent();
  }

  // Keeps nothing while a teardown is pending, and never replaces a credential that expires later
  // than the new one.
  function remember(identity: VoiceIdentity, credential: VoiceCredential): void {
    const outlasts = cached !== undefined && cached.credential.expiresAt > credential.expiresAt;
    if (!teardown.isClosing() && !outlasts) cached = { identity: { ...identity }, credential };
  }

  async function run({ identity, issue, forced }: Start, generation: Generation): Promise<string> {
    // Comes before binding, or the disconnect of a pending teardown could undo the registration
    // made below. The generation was taken before this wait, so a close during it fails the start.
    await teardown.wait();
    generation.assertCurrent();
    const bound = await needs.bindOwner(identity);
    generation.assertCurrent();
    if (bound === 'reset' || (cached && !sameIdentity(cached.identity, identity)))
      cached = undefined;

    const state = await idleState(generation);
    if (!forced && cached && isFresh(cached.credential)) {
      const { token } = cached.credential;
      // A lost registration doesn't spoil the credential: the same token is registered again, with
      // nothing issued.
      if (!state.registered) await install(token, state, generation);
      return token;
    }
    // Issuing can take long, so a close fails the start here without waiting for the issuer to
    // answer.
    const credential = await generation.untilClosed(issue);
    generation.assertCurrent();
    // The phone is checked again, since a call may have begun to ring while the credential was
    // fetched.
    await install(credential.token, await idleState(generation), generation);
    remember(identity, credential);
    return credential.token;
  }

  async function start(wanted: Start): Promise<string> {
    if (starting) {
      if (!sameIdentity(starting.identity, wanted.identity)) throw new Error(VOICE_SESSION_CHANGED);
      return starting.token;
    }
    // Nothing is awaited between the check above and the assignment below, so two starts can't
    // both get past it.
    const started = { identity: wanted.identity, token: run(wanted, teardown.generation()) };
    starting = started;
    try {
      return await started.token;
    } finally {
      // After a close a newer start may stand here, and an older one that finishes late must not
      // clear it.
      if (starting === started) starting = undefined;
    }
  }

  const prepareOutgoing = (identity: VoiceIdentity, issue: CredentialIssuer) =>
    start({ identity, issue, forced: false });

  async function connect(operation: () => Promise<void>, generation: Generation): Promise<void> {
    generation.assertCurrent();
    if (connecting) throw busy();
    // The operation runs one turn later, when `connecting` is already set. Hence the second check
    // for a close in between; an operation that throws directly becomes a rejection too.
    connecting = Promise.resolve().then(() => {
      generation.assertCurrent();
      return operation();
    });
    try {
      await connecting;
    } finally {
      connecting = undefined;
    }
    // A connection that succeeded after a close still counts as failed; the teardown is repeated
    // for it.
    generation.assertCurrent();
  }

  function holdDevice(): () => void {
    let signalRelease!: () => void;
    const hold = { released: new Promise<void>((resolve) => (signalRelease = resolve)) };
    outgoing = hold;
    return () => {
      // Only its own hold is cleared, so releasing twice, or after a close, doesn't free the
      // device under a newer call.
      if (outgoing === hold) outgoing = undefined;
      signalRelease();
    };
  }

  return {
    async beginOutgoing(identity, issue) {
      if (outgoing) throw busy();
      const release = holdDevice();
      const generation = teardown.generation();
      try {
        const token = await prepareOutgoing(identity, issue);
        generation.assertCurrent();
        return {
          token,
          assertCurrent: generation.assertCurrent,
          connect: (operation) => connect(() => operation(token), generation),
          release,
        };
      } catch (error) {
        // A failed start gives no lease to its caller, so the hold has to be released here.
        release();
        throw error;
      }
    },

    async refreshCredential(identity, issue) {
      if (outgoing) throw busy();
      return start({ identity, issue, forced: true });
    },

    waitForTeardown: teardown.wait,

    async close(operation) {
      // Collected before the next lines clear them: the teardown has to know which steps are still
      // running.
      const running = [starting?.token, connecting].filter((step) => step !== undefined);
      const released = outgoing?.released;
      cached = starting = outgoing = undefined;
      const tornDown = teardown.close(operation, running);
      // Waits for the release even when the teardown fails; returning `tornDown` then passes that
      // failure on. Without a hold, `released` is undefined and counts as settled.
      await Promise.allSettled([tornDown, released]);
      return tornDown;
    },
  };
}

function sameIdentity(one: VoiceIdentity, other: VoiceIdentity): boolean {
  return one.accountId === other.accountId && one.deviceId === other.deviceId;
}

/**
 * An hour's credential issued at 0 ends at 3,600,000: at 3,299,999 it is fresh, at 3,300,000 no
 * longer. An end that isn't a finite number is never fresh.
 */
function isFresh({ expiresAt }: VoiceCredential): boolean {
  return Number.isFinite(expiresAt) && expiresAt > serviceNow() + CREDENTIAL_MARGIN_MS;
}
