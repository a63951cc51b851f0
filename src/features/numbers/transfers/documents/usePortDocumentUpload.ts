import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { plainError } from '@/domain';
import type { PortDocument } from '@/workspace';
import { ACCOUNT_STILL_LOADING } from '../flow/portFailures';
import { choosePortDocument } from './portDocuments';

type Scope = { ownerAccountId: string; workspaceIdentity: string; orderId: string | undefined };

/** One choice of a document, told from others by its identity. */
type Selection = { scopeKey: string; orderId: string; document?: PortDocument };

type UploadInputs = {
  scope: Scope;
  busy: boolean;
  connected: boolean;
  isAuthorized(): boolean;
  send(orderId: string, document: PortDocument): Promise<unknown>;
  setError(error: string | null): void;
};

/**
 * Picks a document and sends it once, for the transfer that it was picked for. The picker takes the
 * app away, so the document may have to wait until the connection is back.
 */
export function usePortDocumentUpload(inputs: UploadInputs) {
  const { scope, busy, connected, isAuthorized, send, setError } = inputs;
  const [selection, setSelection] = useState<Selection | null>(null);
  const work = useRef<Selection | null>(null);

  // A choice ends with the account, the workspace and the transfer that it was made for.
  const scopeKey = JSON.stringify([scope.ownerAccountId, scope.workspaceIdentity, scope.orderId]);
  if (selection && selection.scopeKey !== scopeKey) setSelection(null);
  useLayoutEffect(() => () => void (work.current = null), [scopeKey]);

  function hold(next: Selection | null) {
    work.current = next;
    setSelection(next);
  }

  async function upload(kind: PortDocument['kind']): Promise<void> {
    const { orderId } = scope;
    if (busy || work.current || !orderId) return;
    if (!isAuthorized()) return setError(ACCOUNT_STILL_LOADING);
    const begun = { scopeKey, orderId };
    hold(begun);
    setError(null);
    try {
      const picked = await choosePortDocument();
      if (work.current === begun)
        hold(picked && { scopeKey, orderId, document: { kind, ...picked } });
    } catch (failure) {
      if (work.current !== begun) return;
      hold(null);
      setError(plainError(failure, "Your document couldn't be opened. Choose it again."));
    }
  }

  // After every drawing: any of them may be the one in which the document can go.
  useEffect(() => {
    if (!selection?.document || work.current !== selection) return;
    if (busy || !connected || !isAuthorized()) return;
    const { document, ...sending } = selection;
    work.current = sending;
    const end = () => work.current === sending && hold(null);
    void send(sending.orderId, document).then(end, end);
  });

  return { upload, busy: busy || selection !== null };
}
