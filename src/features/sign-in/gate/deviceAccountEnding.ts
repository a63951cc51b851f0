import { trackException } from '@/telemetry';
import { disposeVoice } from '@/voice';
import { type AccountEnding, createAccountEnding } from './accountEnding';
import { readDeviceAccounts, withRememberedFallback, writeDeviceAccounts } from './deviceAccounts';
import { readRememberedAccount } from './rememberedAccountStore';

/** Wipes everything the device keeps for an account. */
export type ForgetAccount = (accountId: string) => Promise<void>;

/** The ending of accounts on this device, with what the last run of the app left to do. */
export function createDeviceAccountEnding(forgetAccount: ForgetAccount): AccountEnding {
  return createAccountEnding({
    launch: withRememberedFallback(
      readDeviceAccounts(),
      async () => (await readRememberedAccount())?.id ?? null,
    ),
    remember: (record) => writeDeviceAccounts(record).catch(trackException),
    end: async (accountId, nobodyShown) => {
      if (nobodyShown()) void disposeVoice();
      try {
        await forgetAccount(accountId);
      } catch (error) {
        const failure = error ?? new Error('Wipe failed');
        trackException(failure);
        throw failure;
      }
    },
  });
}
