/*
 * Turns what a browser sign-in or linking visit left in the page address into one sentence for the
 * person, and takes it out of the address again. Reading and clearing are separate calls on the
 * same address, so the message has to be read before it is cleared.
 */
import { pageAddress, replacePageAddress } from '@/platform/pageAddress';

const messages: Record<string, { cancelled: string; failed: string }> = {
  'sign-in': {
    cancelled: 'Sign-in was cancelled.',
    failed: "We couldn't complete sign-in. Try again, or use your existing sign-in method.",
  },
  link: {
    cancelled: 'Account linking was cancelled.',
    failed: "We couldn't link that sign-in. Your existing account is unchanged.",
  },
};

/** What to tell somebody whom a provider's page sent back without success. */
export function socialAuthCallbackMessage(query: string): string | null {
  const parameters = new URLSearchParams(query);
  const action = parameters.get('authAction') ?? '';
  const error = parameters.get('error');
  // An own-property check keeps an action such as "toString" from finding an inherited member, and
  // it is what makes the non-null assertion below hold.
  if (error === null || !Object.hasOwn(messages, action)) return null;
  const { cancelled, failed } = messages[action]!;
  return error === 'access_denied' ? cancelled : failed;
}

/** The address once its message has been shown; nothing when it carries none. */
export function consumedSocialCallbackUrl(address: string): string | null {
  const url = new URL(address);
  if (!socialAuthCallbackMessage(url.search)) return null;
  // Other parameters stay: "?authAction=link&error=access_denied&x=1" becomes "?x=1".
  for (const name of ['authAction', 'error', 'error_description']) url.searchParams.delete(name);
  return url.href;
}

export function browserSocialAuthMessage(): string | null {
  const address = pageAddress();
  return address ? socialAuthCallbackMessage(new URL(address).search) : null;
}

export function clearBrowserSocialAuthMessage(): void {
  const address = pageAddress();
  const consumed = address && consumedSocialCallbackUrl(address);
  if (consumed) replacePageAddress(consumed);
}
