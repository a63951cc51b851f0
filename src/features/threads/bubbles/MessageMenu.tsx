import { useState } from 'react';
import type { TextEvent } from '@/presentation';
import { ActionMenu } from '@/ui';
import { copyToClipboard, messageCopyActions, messageMenuTitle } from './messageActions';
import { textSegments } from './textSegments';

type MessageMenuProps = {
  target?: TextEvent;
  /** Those whose numbers the text may name. */
  countries: readonly string[];
  onClose(): void;
};

/** What a long press on a text offers. */
export function MessageMenu({ target, countries, onClose }: MessageMenuProps) {
  // The sheet still shows its items while it closes.
  const [kept, keep] = useState(target);
  if (target && target !== kept) keep(target);
  const text = kept?.text ?? '';
  const copies = messageCopyActions(text, textSegments(text, countries));
  const actions = copies.map(({ label, detail, copy }) => ({
    label,
    detail,
    onPress: () => copyToClipboard(copy),
  }));
  const title = target && actions.length > 0 ? messageMenuTitle(target.createdAt) : undefined;
  return <ActionMenu title={title} actions={actions} onClose={onClose} />;
}
