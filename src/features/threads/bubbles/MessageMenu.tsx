import { useState } from 'react';
import type { TextEvent } from '@/presentation';
import { ActionMenu } from '@/ui';
import { copyToClipboard, messageCopyActions, messageMenuTitle } from './messageActions';

/** What a long press on a text offers. */
export function MessageMenu({ target, onClose }: { target?: TextEvent; onClose(): void }) {
  // The sheet still shows its items while it closes.
  const [kept, keep] = useState(target);
  if (target && target !== kept) keep(target);
  const actions = messageCopyActions(kept?.text ?? '').map(({ label, detail, copy }) => ({
    label,
    detail,
    onPress: () => copyToClipboard(copy),
  }));
  const title = target && actions.length > 0 ? messageMenuTitle(target.createdAt) : undefined;
  return <ActionMenu title={title} actions={actions} onClose={onClose} />;
}
