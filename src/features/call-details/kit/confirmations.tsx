/*
 * Asks before a call is ended or its audio deleted. Each exported hook supplies its wording and
 * what to do on a yes; `useConfirm` holds whether the question is open and gives back `ask` and
 * `dialog`.
 */
import { useState } from 'react';
import { joinPresent } from '@/presentation';
import { AlertDialog } from '@/ui';

/** `member`: the other member of the account who is talking. */
export const useCallEndConfirm = (name: string, member: string | undefined, onEnd: () => void) =>
  useConfirm(
    {
      title: `End call with ${name}?`,
      text: joinPresent(
        [
          member && `${member} is talking.`,
          'This ends the call for everyone, including your assistant.',
        ],
        ' ',
      ),
      confirm: 'End call',
    },
    onEnd,
  );

export const useAudioDeletionConfirm = (onDelete: () => void) =>
  useConfirm(
    {
      title: 'Delete audio?',
      text: "The transcript and summary stay saved. This can't be undone.",
      confirm: 'Delete',
    },
    onDelete,
  );

/** The caller draws `dialog`, which is there from `ask` until it is answered. */
function useConfirm(
  { confirm, ...question }: { title: string; text: string; confirm: string },
  onConfirm: () => void,
) {
  // Belongs to the component that calls the hook, so each use has a question of its own.
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  // Closes first, so the question is gone even if `onConfirm` throws or takes long.
  function confirmed() {
    close();
    onConfirm();
  }
  return {
    ask: () => setOpen(true),
    dialog: open && (
      <AlertDialog
        {...question}
        onDismiss={close}
        actions={[
          { label: 'Cancel', onPress: close },
          { label: confirm, destructive: true, onPress: confirmed },
        ]}
      />
    ),
  };
}
