/*
 * Gives `createAccountEnding` what it works with on this device: the stored record to start from,
 * a way to write it back, and the wipe of an account's data.
 */
import { forgetAccountOnDevice } from '@/data';
import { trackException } from '@/shell/telemetry';
import { disposeVoice } from '@/voice';
import { type AccountEnding, createAccountEnding } from './accountEnding';
import { readDeviceAccounts, withRememberedFallback, writeDeviceAccounts } from './deviceAccounts';
import { readRememberedAccount } from './rememberedAccountStore';

/** The ending of accounts on this device, with what the last run of the app left to do. */
export function createDeviceAccountEnding(): AccountEnding {
  return createAccountEnding({
    launch: withRememberedFallback(
      readDeviceAccounts(),
      async () => (await readRememberedAccount())?.id ?? null,
    ),
    // A failed write is reported and goes no further, so the promise doesn't reject.
    remember: (record) => writeDeviceAccounts(record).catch(trackException),
    end: async (accountId, nobodyShown) => {
      // Voice is closed only when nobody is shown, and the wipe doesn't wait for it.
      if (nobodyShown()) void disposeVoice();
      try {
        await forgetAccountOnDevice(accountId);
      } catch (error) {
        // A rejection may carry `null` or `undefined`; the report and the caller get an error even
        // then.
        const failure = error ?? new Error('Wipe failed');
        trackException(failure);
        throw failure;
      }
    },
  });
}
