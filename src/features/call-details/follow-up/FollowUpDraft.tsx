/*
 * Edits the note kept for a call, or begins a new one, and saves it on request. The typed text is
 * also put in the shared compose drafts, from which a later form for the same call and revision
 * can take it up. A save is made against the follow-up as it stood when writing began; if it
 * proves to have changed since, the new text is shown and a further save goes against the newest.
 * Saving or cancelling both clear the kept draft before closing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { CallFollowUp } from '@/domain';
import { useLineAccount } from '@/features/lines';
import { haptics } from '@/platform/haptics';
import { useLatestHandler } from '@/state';
import { useTokens, withdrawRetry } from '@/ui';
import { useComposeDrafts, usePreservedForm, useSettingSaveScope } from '@/workspace';
import { CardAction, TextAction } from '../kit/sheetActions';
import { SheetField } from '../kit/SheetField';
import { Note } from '../kit/sheetTexts';
import {
  followUpChoice,
  settleFollowUpSave,
  useFollowUpSave,
  type SaveFollowUp,
} from './followUpSave';

type FollowUpDraftProps = {
  callId: string;
  followUp: CallFollowUp | undefined;
  connected: boolean;
  onSave: SaveFollowUp;
  onClose: () => void;
};

export function FollowUpDraft({
  callId,
  followUp,
  connected,
  onSave,
  onClose,
}: FollowUpDraftProps) {
  const { space } = useTokens();
  const { text, setText, forget } = useNoteText(callId, followUp);
  // The form counts as worth preserving only while its text differs from the stored note; a new
  // note is compared with ''.
  usePreservedForm(text !== (followUp?.text ?? ''));
  // What was saved elsewhere since the writing began isn't seen here, and would be lost unnoticed.
  const [begunOver] = useState(followUp);
  const [wasTold, setWasTold] = useState(false);
  // Until the owner has been told of a change, saves refer to the follow-up the writing began
  // from; after that, to the current one.
  const { busy, save } = useFollowUpSave(callId, wasTold ? followUp : begunOver, onSave);
  const account = useSettingSaveScope();
  const shared = useLineAccount();
  const readers = shared ? `Everyone in ${shared.name}` : 'Only you';

  // Stays undefined if just the status changed, or if the follow-up is gone, as there is no new
  // text to show.
  const news = wasTold && followUp?.text !== begunOver?.text ? followUp?.text : undefined;

  function close() {
    forget();
    onClose();
  }

  // A second try saves the newest text over the newest revision.
  const submit: () => void = useLatestHandler(async () => {
    haptics.select();
    // Editing the text keeps the current status, so a done follow-up stays done; a new note starts
    // as pending.
    const result = await save(text, followUp?.status ?? 'pending');
    // The form stays open after a failed save, since `close` is handed over to be run by the
    // settling and isn't called here.
    if (!result.ok && result.changed) setWasTold(true);
    settleFollowUpSave({ callId, account }, result, submit, close);
  });

  return (
    <View style={{ gap: space.sm }}>
      {/* Above the field: a notice that offers to save over it may lie on what is below. */}
      {news !== undefined && <Note aria-live="polite">{`New value: ${news}`}</Note>}
      <SheetField
        aria-label="Follow-up note"
        placeholder="What still needs doing?"
        lines={2}
        autoFocus
        maxLength={500}
        editable={connected && !busy}
        value={text}
        onChangeText={setText}
        style={{ minHeight: 88 }}
      />
      <Note>{`${readers} can see this note. Saving it will not contact anyone.`}</Note>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.lg }}>
        <CardAction
          label={busy ? 'Saving…' : 'Save'}
          accessibilityLabel="Save follow-up"
          disabled={!connected || busy || !text.trim()}
          onPress={submit}
        />
        <TextAction
          label="Cancel"
          accessibilityLabel="Cancel editing follow-up"
          tone="labelSecondary"
          align="center"
          onPress={() => {
            // A retry still on offer for this call would save the text that has just been
            // abandoned.
            withdrawRetry(followUpChoice(callId));
            close();
          }}
        />
      </View>
    </View>
  );
}

/** Android may end the app's view before the note is saved: then it stands in the next one's form. */
function useNoteText(callId: string, stored: CallFollowUp | undefined) {
  const { store, setFollowUp } = useComposeDrafts();
  // Fixed at mount, so that the kept draft stays tied to the revision it was written over; a new
  // note counts as revision 0.
  const [revision] = useState(stored?.revision ?? 0);
  const [text, showText] = useState(() => {
    const { followUp: kept } = store.get();
    // A draft written over revision 3 is passed over once the stored note is at 4, and the stored
    // text is shown. A blank draft is passed over too.
    const isThis = kept?.callId === callId && kept.revision === revision;
    return (isThis && kept.text.trim() && kept.text) || (stored?.text ?? '');
  });
  return {
    text,
    // Updates the field and the kept draft together, so the draft is never behind what is shown.
    setText(typed: string) {
      showText(typed);
      setFollowUp({ callId, revision, text: typed });
    },
    // Clears the kept draft only if it belongs to this call, as the store has room for one and
    // another call's may be in it.
    forget: () => store.get().followUp?.callId === callId && setFollowUp(null),
  };
}
