/*
 * Shows the cached providers on the first render and asks the service in an effect, whose answer
 * replaces them and is cached in turn. A failure keeps what was known, so loading and unavailable
 * are reported only while nothing is. Inside a desktop shell the request is skipped for linking,
 * and for sign-in too unless the shell has its own.
 */
import { useEffect, useState } from 'react';
import { vizezDesktop } from './desktopShell';
import { discoverProviders, readCachedProviders, writeCachedProviders } from './providerDiscovery';
import { type ProviderAvailability, visibleSocialProviders } from './socialProviders';

const discoveryTimeoutMs = 5000;

export type SocialProviders = ProviderAvailability & {
  /** Nothing is known yet, and the service is being asked. */
  loading: boolean;
  /** Nothing is known, and the service couldn't be asked. */
  unavailable: boolean;
  retry: () => void;
};

type Discovery = {
  /**
   * Kept apart from the outcome, so a retry or a failure doesn't take known providers off the
   * screen.
   */
  known: ProviderAvailability | null;
  outcome: 'running' | 'answered' | 'failed';
};

/** What to offer beside a mobile number: the last answer at once, then today's. */
export function useSocialProviders(mode: 'sign-in' | 'link' = 'sign-in'): SocialProviders {
  const shell = vizezDesktop();
  const skipped = shell !== undefined && (mode === 'link' || !shell.signIn);
  const [run, setRun] = useState(0);
  const [{ known, outcome }, setDiscovery] = useState<Discovery>(() => ({
    known: readCachedProviders(),
    outcome: skipped ? 'answered' : 'running',
  }));

  useEffect(() => {
    if (skipped) return;
    let current = true;
    const controller = new AbortController();
    const timer = setTimeout(() => controller.abort(), discoveryTimeoutMs);
    discoverProviders(controller.signal)
      .then(
        (providers) => {
          // The answer is cached even if the hook has moved on, whereas the state is set only for
          // the current run.
          writeCachedProviders(providers);
          if (current) setDiscovery({ known: providers, outcome: 'answered' });
        },
        () => {
          if (current) setDiscovery((last) => ({ ...last, outcome: 'failed' }));
        },
      )
      .finally(() => clearTimeout(timer));
    return () => {
      // Cleared before the abort, so that the rejection it causes isn't recorded as a failure.
      current = false;
      clearTimeout(timer);
      controller.abort();
    };
  }, [run, skipped]);

  return {
    ...visibleSocialProviders(known ?? { apple: false, google: false }, 'android', true),
    loading: !known && outcome === 'running',
    unavailable: !known && outcome === 'failed',
    retry: () => {
      setDiscovery((last) => ({ ...last, outcome: 'running' }));
      // The effect depends on this number, so raising it is what starts a new request.
      setRun((last) => last + 1);
    },
  };
}
