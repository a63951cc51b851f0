/*
 * Finds out which providers are linked to the account and lets the user link another. The list of
 * linked ids is read when the hook mounts and again after each recheck; together with the
 * providers offered it gives each way its state, from which the footer follows. Linking is refused
 * during a call or while another link is under way.
 */
import { useEffect, useState } from 'react';
import { authClient } from '@/api';
import { plainError } from '@/domain';
import {
  linkSocialProvider,
  type SocialProvider,
  socialProviderName,
  type SocialProviders,
  socialSignInCancelled,
  useSocialProviders,
} from '@/features/sign-in';
import { onForeground } from '@/platform/foreground';
import { haptics } from '@/platform/haptics';
import { useLatestHandler } from '@/state';
import { showSnackbar } from '@/ui';
import { addSignInNote } from './myCardIdentity';

/** The ids of the providers that are linked, once they are known. */
type Linked = 'checking' | 'failed' | ReadonlySet<string>;

export type SignInWay = {
  provider: SocialProvider;
  title: string;
  state: 'checking' | 'unknown' | 'linked' | 'unlinked';
};

export type SignInWays = ReturnType<typeof useSignInWays>;

export function useSignInWays(onCall: boolean) {
  const { linked, recheck } = useLinkedProviders();
  const ways = signInWays(useSocialProviders('link'), linked);
  const [linking, setLinking] = useState<SocialProvider>();
  const disabled = onCall || linking !== undefined;

  async function link(provider: SocialProvider) {
    if (disabled) return;
    const title = socialProviderName(provider);
    haptics.select();
    setLinking(provider);
    try {
      await linkSocialProvider(provider);
      recheck();
      haptics.confirm();
      showSnackbar({ message: `${title} sign-in linked.` });
    } catch (error) {
      // Cancelling is the user's own choice, so it gives no message. The finally block still runs
      // and frees the tiles.
      if (socialSignInCancelled(error)) return;
      haptics.reject();
      showSnackbar({ message: plainError(error, `Couldn't link ${title}. Try again.`) });
    } finally {
      setLinking(undefined);
    }
  }

  return { ways, link, linking, recheck, disabled, footer: signInFooter(ways, onCall) };
}

/** Those the service offers, and those that are linked although it no longer does. */
function signInWays(offered: SocialProviders, linked: Linked): SignInWay[] {
  if (offered.loading) return [];
  const stateOf = (provider: SocialProvider): SignInWay['state'] => {
    // 'checking' passes through as it is, while 'failed' becomes 'unknown', the state whose tile
    // offers another check.
    if (typeof linked === 'string') return linked === 'failed' ? 'unknown' : linked;
    return linked.has(provider) ? 'linked' : 'unlinked';
  };
  // With only apple offered and google linked, both are listed: apple as unlinked, google because
  // it is linked. If the read failed, google would drop out, since its link isn't known.
  return (['apple', 'google'] as const)
    .map((provider) => ({
      provider,
      title: socialProviderName(provider),
      state: stateOf(provider),
    }))
    .filter(({ provider, state }) => offered[provider] || state === 'linked');
}

function signInFooter(ways: readonly SignInWay[], onCall: boolean): string | undefined {
  const any = (wanted: SignInWay['state']) => ways.some(({ state }) => state === wanted);
  // A failed check comes first, because until it succeeds nobody can say what is left to link.
  if (any('unknown')) return "Couldn't check how else you can sign in. Tap a row to check again.";
  if (!any('unlinked')) return undefined;
  return onCall ? 'End your current call before linking another way to sign in.' : addSignInNote;
}

function useLinkedProviders() {
  const [linked, setLinked] = useState<Linked>('checking');
  const [attempt, setAttempt] = useState(0);
  // Each attempt starts a new read. The cleanup marks the older one as out of date, so a slow
  // answer can't overwrite a newer one or arrive after unmounting.
  useEffect(() => {
    let current = true;
    void readLinked().then((read) => current && setLinked(read));
    return () => void (current = false);
  }, [attempt]);
  const recheck = useLatestHandler(() => {
    // Only a failure goes back to 'checking'. After a successful link the known list stays on
    // screen until the new one arrives.
    if (linked === 'failed') setLinked('checking');
    setAttempt((last) => last + 1);
  });
  // While the last read has failed, a return to the foreground tries again; the listener goes as
  // soon as the state changes.
  useEffect(() => (linked === 'failed' ? onForeground(recheck) : undefined), [linked, recheck]);
  return { linked, recheck };
}

async function readLinked(): Promise<Linked> {
  try {
    const { data, error } = await authClient.listAccounts();
    // Missing data makes an empty set, so nothing counts as linked. An error, returned or thrown,
    // becomes 'failed', so the caller needs no catch.
    return error ? 'failed' : new Set(data?.map(({ providerId }) => providerId));
  } catch {
    return 'failed';
  }
}
