import * as Updates from 'expo-updates';

/** The service that brings new code to an installed build. */
export const overTheAir = {
  isEnabled: (): boolean => Updates.isEnabled,
  running: () => ({ runtimeVersion: Updates.runtimeVersion, updateId: Updates.updateId }),
  check: (): Promise<{ isAvailable: boolean; isRollBackToEmbedded: boolean }> =>
    Updates.checkForUpdateAsync(),
  fetch: (): Promise<{ isNew: boolean; isRollBackToEmbedded: boolean }> =>
    Updates.fetchUpdateAsync(),
  reload: (): Promise<void> => Updates.reloadAsync(),
  /** Asks another channel from now on, also after a restart. Null is the build's own. */
  overrideChannel: async (channel: string | null): Promise<void> =>
    Updates.setUpdateRequestHeadersOverride(
      channel === null ? null : { 'expo-channel-name': channel },
    ),
};
