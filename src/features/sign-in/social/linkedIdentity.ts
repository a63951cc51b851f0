import { type SocialProvider, socialProviderName } from './socialProviders';

export type LinkedIdentity = { providerId: string; accountId: string };

/** Whose session it is, and what it can be signed in with. */
export type AccountSnapshot = {
  ownerAccountId: string;
  identities: readonly LinkedIdentity[];
};

/** Proof of who somebody is, made by the provider's kit for the service to check. */
export type NativeIdentityToken = { token: string; accountId: string; nonce?: string };

export async function linkNativeSocialIdentity(
  provider: SocialProvider,
  steps: {
    selectIdentity: (provider: SocialProvider) => Promise<NativeIdentityToken>;
    linkIdentity: (
      provider: SocialProvider,
      token: Pick<NativeIdentityToken, 'token' | 'nonce'>,
    ) => Promise<void>;
    linkedIdentities: () => Promise<readonly LinkedIdentity[]>;
  },
): Promise<void> {
  const { accountId, token, nonce } = await steps.selectIdentity(provider);
  await steps.linkIdentity(provider, nonce ? { token, nonce } : { token });
  const linked = await steps.linkedIdentities();
  if (!linked.some((identity) => sameIdentity(identity, { providerId: provider, accountId }))) {
    throw new Error(`${socialProviderName(provider)} sign-in was not linked.`);
  }
}

/** The browser tells nothing of how the visit went, so the account before and after it is compared. */
export async function linkBrowserSocialIdentity(
  provider: SocialProvider,
  steps: { begin: () => Promise<void>; snapshot: () => Promise<AccountSnapshot> },
): Promise<void> {
  const before = await steps.snapshot();
  await steps.begin();
  const after = await steps.snapshot();
  if (after.ownerAccountId !== before.ownerAccountId) {
    throw new Error('The account changed while linking sign-in. Please sign in again.');
  }
  const linked = after.identities.some(
    (identity) =>
      identity.providerId === provider &&
      !before.identities.some((known) => sameIdentity(known, identity)),
  );
  if (!linked) {
    throw new Error(
      `No new ${socialProviderName(provider)} sign-in was linked. ` +
        'It may already be linked or the browser sign-in was closed.',
    );
  }
}

const sameIdentity = (one: LinkedIdentity, other: LinkedIdentity) =>
  one.providerId === other.providerId && one.accountId === other.accountId;
