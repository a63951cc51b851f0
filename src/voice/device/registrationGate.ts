import { legIsOver, type AndroidModule, type VoiceState } from '@/native';
import { ignoreFailure, within } from '../settlement';

const REGISTRATION_TIMEOUT_MS = 20_000;

export type VoiceRegistrationGate = {
  /** Registers the device unless it is registered or in a call. Callers share a registration. */
  registerVoice(token: string): Promise<void>;
  /** Forgets the registration in flight, so that the next one starts anew. */
  reset(): void;
};

export type GateNeeds = {
  getState(): Promise<VoiceState>;
  register(token: string): Promise<void>;
  disconnect(): Promise<void>;
};

export function createVoiceRegistrationGate(needs: GateNeeds): VoiceRegistrationGate {
  let inFlight: Promise<void> | undefined;

  async function register(token: string): Promise<void> {
    const state = await needs.getState();
    if (state.registered || isInCall(state)) return;
    await inTime(needs.register(token), disconnectUnlessInCall);
    await needs.getState();
  }

  async function disconnectUnlessInCall(): Promise<void> {
    const state = await needs.getState().catch(ignoreFailure);
    if (!state || !isInCall(state)) await needs.disconnect();
  }

  return {
    registerVoice(token) {
      if (inFlight) return inFlight;
      const registration = register(token).finally(() => {
        if (inFlight === registration) inFlight = undefined;
      });
      return (inFlight = registration);
    },
    reset() {
      inFlight = undefined;
    },
  };
}

/** A leg that couldn't be read keeps no device from registering. */
const isInCall = ({ status }: VoiceState) => status !== 'unknown' && !legIsOver(status);

/** Gives a registered device another credential without dropping its registration. */
export async function rotateRegisteredVoice(
  token: string,
  native: Pick<AndroidModule, 'rotateVoiceToken' | 'disconnectVoiceIfIdle'> | undefined,
  refreshState: () => Promise<unknown>,
): Promise<void> {
  if (!native) throw new Error('Install the latest native Zandle build to refresh calling.');
  await inTime(native.rotateVoiceToken(token), () => native.disconnectVoiceIfIdle());
  await refreshState();
}

/** A registration that hangs can't be cancelled, only given up. */
async function inTime(registering: Promise<void>, giveUp: () => Promise<void>): Promise<void> {
  const done = registering.then(() => true);
  if (await within(REGISTRATION_TIMEOUT_MS, done)) return;
  await giveUp().catch(ignoreFailure);
  throw new Error('Zandle could not connect to voice service. Check your network and try again.');
}
