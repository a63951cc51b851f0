import { useEffect, useState } from 'react';
import {
  readContactSharingAnswered,
  rememberContactSharingAnswered,
  workspaceCacheStore,
} from '@/data';

/** Whether the owner has said, for this account on this device, if its contacts' numbers are shared. */
export type SharingAnswer = {
  /** Unknown while it is being read. */
  answered: boolean | undefined;
  answer(): void;
};

export function useSharingAnswer(scope: string): SharingAnswer {
  const [known, setKnown] = useState<{ scope: string; answered: boolean }>();

  useEffect(() => {
    if (!scope) return undefined;
    let current = true;
    void readContactSharingAnswered(workspaceCacheStore, scope)
      // Better not to ask than to ask again and again.
      .catch(() => true)
      .then((answered) => {
        // An answer given during the read is newer than what was read.
        if (current) setKnown((given) => (given?.scope === scope ? given : { scope, answered }));
      });
    return () => {
      current = false;
    };
  }, [scope]);

  return {
    answered: known?.scope === scope ? known.answered : undefined,
    answer() {
      if (!scope) return;
      setKnown({ scope, answered: true });
      rememberContactSharingAnswered(workspaceCacheStore, scope).catch(() => {});
    },
  };
}
