import type { CallCapabilityResponse } from '@/domain';

export type CallCapability = CallCapabilityResponse & { deviceId: string };

type Options = {
  /** Asks the service for a new capability. */
  issue(deviceId: string): Promise<CallCapabilityResponse>;
  now?: () => number;
  /** This long before it runs out a capability is no longer used. */
  refreshBeforeExpiryMs?: number;
};

/** Keeps the permission for call commands that the service gives this device for some minutes. */
export class CallCapabilityCache {
  readonly #issue: Options['issue'];
  readonly #now: () => number;
  readonly #margin: number;
  #cached: CallCapability | undefined;
  #pending: { deviceId: string; capability: Promise<CallCapability> } | undefined;
  #generation = 0;

  constructor({ issue, now = () => Date.now(), refreshBeforeExpiryMs = 15_000 }: Options) {
    this.#issue = issue;
    this.#now = now;
    this.#margin = refreshBeforeExpiryMs;
  }

  /** Whoever asks while one is being issued shares it. */
  async get(deviceId: string): Promise<CallCapability> {
    const cached = this.#cached;
    if (cached?.deviceId === deviceId && cached.expiresAt > this.#now() + this.#margin) {
      return cached;
    }
    if (this.#pending?.deviceId === deviceId) return this.#pending.capability;
    const pending = { deviceId, capability: this.#renew(deviceId) };
    this.#pending = pending;
    try {
      return await pending.capability;
    } finally {
      if (this.#pending === pending) this.#pending = undefined;
    }
  }

  /** Nothing issued until now is used any more, not even what is still on its way. */
  invalidate(): void {
    this.#cached = undefined;
    this.#pending = undefined;
    this.#generation += 1;
  }

  async #renew(deviceId: string): Promise<CallCapability> {
    const generation = this.#generation;
    const capability = { ...(await this.#issue(deviceId)), deviceId };
    if (capability.expiresAt <= this.#now()) {
      throw new Error('Zandle call authorization expired before it could be used.');
    }
    if (generation !== this.#generation) {
      throw new Error('Zandle call authorization was invalidated before it could be used.');
    }
    this.#cached = capability;
    return capability;
  }
}
