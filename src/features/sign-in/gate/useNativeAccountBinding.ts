/*
 * Reads the stored binding once on mount, writes or clears it as session checks settle, and offers
 * the bound account while a check is pending. Reads, writes and clears can overlap, so two refs
 * decide whose result still counts: `touched` shuts out a late first read, `written` marks the
 * write that is current.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { type HeldBinding, persistBinding, visibleBoundAccount } from './accountBinding';
import {
  clearNativeAccountBinding,
  currentNativeSessionToken,
  readNativeAccountBinding,
  writeNativeAccountBinding,
} from './accountBindingStore';
import type { SessionCheck } from './gateEvaluation';

/** The account that is bound to the stored credential, kept in step with the session. */
export function useNativeAccountBinding(check: SessionCheck) {
  const { sessionAccount, session, validationPending, unavailable, rejected } = check;
  const [held, setHeld] = useState<HeldBinding | null>(null);
  /** What the binding was last written for; a write for anything else is late. */
  const written = useRef<string | null>(null);
  const touched = useRef(false);

  useEffect(() => {
    let shown = true;
    readNativeAccountBinding()
      .then((binding) => {
        // The credential may change while the read runs. A binding for another token is ignored;
        // null passes and simply leaves nothing held.
        const stillStored = !binding || binding.token === currentNativeSessionToken();
        if (shown && stillStored && !touched.current) setHeld(binding);
      })
      .catch(() => {});
    return () => {
      shown = false;
    };
  }, []);

  useEffect(() => {
    if (rejected || (!sessionAccount && !validationPending && !unavailable)) {
      written.current = null;
      clearNativeAccountBinding().catch(() => {});
      return;
    }
    if (validationPending || unavailable || !sessionAccount || !session) return;
    const { id, name, vizezNumber } = sessionAccount;
    const expiresAt = new Date(session.expiresAt).getTime();
    const key = JSON.stringify([id, name, vizezNumber, session.id, session.token, expiresAt]);
    if (key === written.current) return;
    // Set before the write starts: a rerun with equal values then stops above, and an older write
    // learns through `isCurrent` that it was overtaken.
    written.current = key;
    const isCurrent = () => written.current === key;
    persistBinding(() => writeNativeAccountBinding(sessionAccount, session), isCurrent)
      .catch(() => null)
      .then((token) => {
        if (token && token === currentNativeSessionToken()) {
          touched.current = true;
          setHeld({ account: sessionAccount, token });
        } else if (!token && isCurrent()) {
          // Without a token the binding wasn't kept. Forgetting the key lets a later run of this
          // effect try the same values again.
          written.current = null;
        }
      });
  }, [sessionAccount, session, validationPending, unavailable, rejected]);

  const clear = useCallback(async () => {
    written.current = null;
    // Keeps a first read that is still running from bringing the cleared account back.
    touched.current = true;
    setHeld(null);
    await clearNativeAccountBinding();
  }, []);

  const boundPendingAccount = visibleBoundAccount(
    held?.account,
    held?.token,
    validationPending ? currentNativeSessionToken() : null,
    sessionAccount?.id,
    validationPending && !rejected,
  );
  return { boundPendingAccount, clear };
}
