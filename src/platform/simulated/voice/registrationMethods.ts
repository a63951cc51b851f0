/*
 * Remembers which owner is bound and opens or closes the line for that owner. `bindVoiceOwner` has
 * to come before `register`, which takes the service address from it.
 */
import { nativeError } from '../system';
import type { Legs } from './leg';
import type { Line } from './line';

/** Whose phone it is to the voice service, and whether calls reach it. */
export function registrationMethods(line: Line, legs: Legs) {
  let owner: { key: string; service: string } | undefined;

  async function register(token: string) {
    if (!owner) throw nativeError('OWNER_INCOMPLETE', 'Sign in again to receive calls.');
    await line.open(owner.service, token);
  }

  async function disconnect() {
    const leg = legs.live();
    // Started before the line closes, since `report` sends nothing afterwards, and awaited last so
    // that closing doesn't wait for it.
    const hungUp = leg && legs.hangUp(leg);
    line.close();
    legs.forget();
    await hungUp;
  }

  return {
    async bindVoiceOwner(accountId: string, deviceId: string, service: string) {
      const key = JSON.stringify([accountId, deviceId, service]);
      // A first binding is no change, so it answers 'bound' and disconnects nothing.
      const changes = owner !== undefined && owner.key !== key;
      if (changes && legs.busy()) throw nativeError('VOICE_BUSY', 'End your current call first.');
      owner = { key, service };
      if (changes) await disconnect();
      return changes ? 'reset' : 'bound';
    },
    registerVoice: register,
    rotateVoiceToken: register,
    disconnectVoice: disconnect,
    async disconnectVoiceIfIdle() {
      if (!legs.busy()) await disconnect();
    },
  };
}
