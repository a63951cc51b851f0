import { makerHost, vizezPolicyUrls } from '@/domain';
import { showAlert } from '@/platform/alert';
import { openAddress } from '@/platform/links';
import { shareText } from '@/platform/share';

export const {
  privacy: privacyPolicyUrl,
  terms: termsPolicyUrl,
  sms: smsPolicyUrl,
  support: supportUrl,
} = vizezPolicyUrls;

/** For those who can't use the app's own page. No screen opens it. */
export const accountDeletionUrl = `https://${makerHost}/vizez/delete-account`;

export function externalLinkFailure(url: string) {
  return { title: "Couldn't open the page", message: `Open this address in a browser:\n${url}` };
}

/** Where nothing can open the address, the owner is shown it and can pass it on. */
function showLinkFailure(url: string): void {
  showAlert({
    ...externalLinkFailure(url),
    buttons: [
      { text: 'Share link', onPress: () => void shareText(url).catch(() => {}) },
      { text: 'OK', style: 'cancel' },
    ],
  });
}

export function externalLinkBehavior(url: string, open = openAddress, report = showLinkFailure) {
  return { onPress: () => void open(url).catch(() => report(url)) };
}

export function openExternalPage(url: string): void {
  externalLinkBehavior(url).onPress();
}
