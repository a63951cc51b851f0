/*
 * Gathers what the About section needs: the version label, the state and handlers of updates, and
 * functions that open the policy pages and account deletion. The update context feeds the label,
 * the manual check and the choice of whether updates or a direct download are offered at all.
 */
import { router } from 'expo-router';
import { useContext } from 'react';
import {
  openExternalPage,
  privacyPolicyUrl,
  smsPolicyUrl,
  supportUrl,
  termsPolicyUrl,
} from '@/features/settings-kit';
import {
  AndroidUpdateContext,
  appVersionLabel,
  checksUpdates,
  directDownload,
  FINISH_CALL_FIRST,
  useDeveloperVersionTap,
  useManualUpdate,
} from '@/features/updates';

export type About = ReturnType<typeof useAbout>;

/** Which version this is, the ways to a newer one that this installation has, and the small print. */
export function useAbout() {
  const context = useContext(AndroidUpdateContext);
  const { checking, message, check, download } = useManualUpdate(context);
  // The tile is already titled 'Version', so the leading word is cut from the label.
  const label = appVersionLabel(context?.installation).replace(/^Version /, '');
  const { version, onPress } = useDeveloperVersionTap(label);
  // A missing context also counts as waiting, so checking and downloading stay disabled until
  // callSafe is known to be true.
  const waits = !context?.callSafe;
  const updates = {
    detail: waits ? FINISH_CALL_FIRST : message,
    checking,
    disabled: checking || waits,
    check: () => void check(),
    download: directDownload(context) ? () => void download() : undefined,
    downloadDisabled: waits,
  };
  return {
    version,
    openDeveloper: onPress,
    updates: checksUpdates(context) ? updates : undefined,
    openPrivacy: () => openExternalPage(privacyPolicyUrl),
    openTerms: () => openExternalPage(termsPolicyUrl),
    openSms: () => openExternalPage(smsPolicyUrl),
    openSupport: () => openExternalPage(supportUrl),
    openDeletion: () => router.push('/delete-account'),
  };
}
