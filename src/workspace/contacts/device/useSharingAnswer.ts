import { useEffect, useState } from 'react';
import {
  noteSharedAtSignOut,
  readContactSharingAnswered,
  rememberContactSharingAnswered,
  wasSharedAtSignOut,
  workspaceCacheStore,
} from '@/data';

/** Whether the owner has said, for this account on this device, if its contacts' numbers are shared. */
export type SharingAnswer = {
  /** Unknown while it is being read. */
  answered: boolean | undefined;
  /** A sign-out that didn't come through has taken back what the owner shares. */
  dueAgain: boolean;
  answer(): void;
  /** Keeps for the next start, if this one should end first, that the owner shares. */
  noteSignOut(): Promise<void>;
  signOutFailed(): void;
};

type Known = { scope: string; answered: boolean; dueAgain: boolean };

export function useSharingAnswer(scope: string): SharingAnswer {
  const [known, setKnown] = useState<Known>();

  useEffect(() => {
    if (!scope) return undefined;
    let current = true;
    void Promise.all([
      // Better not to ask than to ask again and again.
      readContactSharingAnswered(workspaceCacheStore, scope).catch(() => true),
      wasSharedAtSignOut(workspaceCacheStore, scope).catch(() => false),
    ]).then(([answered, dueAgain]) => {
      // An answer given during the read is newer than what was read.
      if (current)
        setKnown((given) => (given?.scope === scope ? given : { scope, answered, dueAgain }));
    });
    return () => {
      current = false;
    };
  }, [scope]);

  const own = known?.scope === scope ? known : undefined;
  return {
    answered: own?.answered,
    dueAgain: own?.dueAgain ?? false,
    answer() {
      if (!scope) return;
      setKnown({ scope, answered: true, dueAgain: false });
      rememberContactSharingAnswered(workspaceCacheStore, scope).catch(() => {});
    },
    noteSignOut: () => noteSharedAtSignOut(workspaceCacheStore, scope).catch(() => {}),
    signOutFailed: () => setKnown({ scope, answered: true, dueAgain: true }),
  };
}
