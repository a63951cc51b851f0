import { registerStandIn } from './nativeModules';

type Listener = (payload: unknown) => void;
type VoiceState = { status: string; muted: boolean; revision: number } & Record<string, unknown>;
type Contact = {
  id: string;
  displayName: string;
  vizezNumbers: string[];
  emailAddresses: string[];
};

/**
 * Stands where the phone has its native module, in the browser and in tests. It does what it is
 * told: `ring`, `connect`, `drop` are what a network and the other party would do.
 */
export class SimulatedPhone {
  contacts: Contact[] = [];
  contactsPermission: 'granted' | 'denied' | 'undetermined' = 'undetermined';
  /** What went to the system's dialer. */
  readonly dialed: string[] = [];
  readonly #listeners = new Map<string, Set<Listener>>();
  #backListeners: (() => boolean)[] = [];
  #voice: VoiceState = { status: 'idle', muted: false, registered: false, revision: 0 };

  ring(call: { sid: string; peerNumber: string; peerName?: string; invitationId?: string }): void {
    this.#setVoice({ status: 'incoming', direction: 'incoming', ...call });
  }

  connect(): void {
    this.#setVoice({ status: 'connected', connectedAt: Date.now(), audioReady: true });
  }

  /** The line goes dead. */
  drop(error?: string): void {
    const { muted, registered } = this.#voice;
    this.#replaceVoice({ status: error ? 'failed' : 'ended', muted, registered, error });
  }

  /** The system's back button. Answers whether the app dealt with it; else the system would. */
  pressBack(): boolean {
    return this.#backListeners.toReversed().some((listener) => listener());
  }

  onBack(listener: () => boolean): () => void {
    this.#backListeners.push(listener);
    return () => {
      this.#backListeners = this.#backListeners.filter((other) => other !== listener);
    };
  }

  /** What the app finds under the native module's name. */
  readonly module = {
    getNativeContract: async () => ({
      platform: 'android',
      version: 3,
      voiceStateEvents: true,
      mediaBackends: [],
      callSurfaces: {
        liveActivity: { supported: false, enabled: false },
        liveUpdate: { supported: false, progressStyle: false, promoted: false },
        fullScreenIntent: { allowed: true, settingsAvailable: false },
      },
    }),
    getDurableDeviceId: async () => 'simulated-phone',
    getPushAvailable: async () => false,
    getVoiceState: async () => this.#voice,
    answerVoice: async () => this.connect(),
    endVoice: async () => this.drop(),
    muteVoice: async (muted: boolean) => this.#setVoice({ muted }),
    requestContactsPermission: async () => {
      if (this.contactsPermission === 'undetermined') this.contactsPermission = 'granted';
      return this.contactsPermission;
    },
    getContacts: async (limit: number) => ({
      contacts: this.contactsPermission === 'granted' ? this.contacts.slice(0, limit) : [],
      permission: this.contactsPermission,
      truncated: this.contacts.length > limit,
    }),
    addListener: (event: string, listener: Listener) => {
      const listeners = this.#listeners.get(event) ?? new Set();
      this.#listeners.set(event, listeners.add(listener));
      return { remove: () => listeners.delete(listener) };
    },
  };

  #setVoice(change: Partial<VoiceState>): void {
    this.#replaceVoice({ ...this.#voice, ...change });
  }

  #replaceVoice(state: Omit<VoiceState, 'revision'>): void {
    this.#voice = { ...state, revision: this.#voice.revision + 1 } as VoiceState;
    for (const listener of this.#listeners.get('onVoiceState') ?? []) listener(this.#voice);
  }
}

export const simulatedPhone = new SimulatedPhone();

/** From here on the app finds the simulated phone instead of a real one. */
export function plugInSimulatedPhone(): void {
  registerStandIn('VizezNative', simulatedPhone.module);
}
