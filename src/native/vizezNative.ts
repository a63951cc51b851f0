import { nativeModule } from '@/platform/nativeModules';

/** A refusal of the phone's native module; the message is a sentence for people. */
export class VizezNativeError extends Error {
  override name = 'VizezNativeError';

  constructor(
    readonly code: 'UNAVAILABLE' | 'NATIVE_OUTDATED',
    message: string,
  ) {
    super(message);
  }
}

/** Holds for our own refusals and for those the module itself rejects with. */
export function isVizezNativeError(error: unknown, code: string): boolean {
  return (error as { code?: unknown } | null | undefined)?.code === code;
}

type DeviceFacts = {
  getPushAvailable(): Promise<boolean>;
  getDurableDeviceId(): Promise<string>;
  getColdPushProof(): Promise<unknown>;
};

/** What the app asks of the phone's native module so far: facts about this installation. */
export const vizezNative = {
  getPushAvailable: async (): Promise<boolean> =>
    (await installed()?.getPushAvailable?.()) ?? false,

  getDurableDeviceId: async (): Promise<string> =>
    (installed() ?? missing('device identity')).getDurableDeviceId?.() ?? outdated(),

  getColdPushProof: async (): Promise<unknown> =>
    (installed() ?? missing('the push credential proof')).getColdPushProof?.() ?? outdated(),
};

function installed(): Partial<DeviceFacts> | null {
  return nativeModule<Partial<DeviceFacts>>('VizezNative');
}

function missing(purpose: string): never {
  const sentence = `A native iVizez or Android build is required for ${purpose}.`;
  throw new VizezNativeError('UNAVAILABLE', sentence);
}

function outdated(): never {
  throw new VizezNativeError('NATIVE_OUTDATED', 'Install the latest native Vuvov build.');
}
