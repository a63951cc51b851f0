import { secureStorage } from '@/platform/secureStorage';
import { appVariant } from '@/platform/appIdentity';
import { isVizezNativeError, vizezNative } from '@/native';

const STORED_ID_KEY = 'vizez-device-id';

type DeviceIdentityOperations = {
  usesNativeInstallation(): Promise<boolean>;
  nativeId(): Promise<string>;
  /** Whether a failure of the native id means that this installation has none. */
  nativeMissing(error: unknown): boolean;
  storedId(): Promise<string>;
};

/** Under which id the service knows this installation: the phone's own where it has one. */
export function createDeviceIdentity({
  usesNativeInstallation,
  nativeId,
  nativeMissing,
  storedId,
}: DeviceIdentityOperations) {
  const checkInstallation = askedOnce(usesNativeInstallation);
  const readNativeId = askedOnce(nativeId);
  const isNativeInstallation = () => checkInstallation().catch(() => false);
  return {
    usesNativeInstallation: isNativeInstallation,
    deviceId: async (): Promise<string> => {
      if (!(await isNativeInstallation())) return storedId();
      try {
        return await readNativeId();
      } catch (error) {
        if (nativeMissing(error)) return storedId();
        throw error;
      }
    },
  };
}

/** Callers share one question and its answer; after a failure the next caller asks again. */
function askedOnce<Answer>(ask: () => Promise<Answer>): () => Promise<Answer> {
  let asked: Promise<Answer> | undefined;
  return () => {
    asked ??= ask().catch((error) => {
      asked = undefined;
      throw error;
    });
    return asked;
  };
}

export async function storedDeviceId(): Promise<string> {
  const stored = await secureStorage.getItemAsync(STORED_ID_KEY);
  if (stored) return stored;
  const id = `device_${Date.now()}_${Math.random().toString(36).slice(2, 14)}`;
  await secureStorage.setItemAsync(STORED_ID_KEY, id);
  return id;
}

const nativeMissing = (error: unknown) =>
  isVizezNativeError(error, 'UNAVAILABLE') || error instanceof TypeError;

const identity = createDeviceIdentity({
  usesNativeInstallation: async () =>
    appVariant === 'development' || vizezNative.getPushAvailable(),
  nativeId: vizezNative.getDurableDeviceId,
  nativeMissing,
  storedId: askedOnce(storedDeviceId),
});

export const getDeviceId = identity.deviceId;
export const usesNativeInstallation = identity.usesNativeInstallation;

/** What proves this installation to the service, to be spread into a request's body. */
export async function nativeDeviceProof(): Promise<{ deviceProof?: unknown }> {
  if (!(await usesNativeInstallation())) return {};
  try {
    return { deviceProof: await vizezNative.getColdPushProof() };
  } catch (error) {
    // A development build may run without the native module: it has no proof to give.
    if (isVizezNativeError(error, 'UNAVAILABLE')) return {};
    throw error;
  }
}

export function voiceDeviceLabel(): string {
  return 'Android device';
}
