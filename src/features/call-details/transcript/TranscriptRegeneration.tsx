/*
 * Lets the owner correct speaker names and context, then asks the service to make the transcript
 * and summary again. Closed, it draws a trigger taken from context; open, it edits a draft that
 * `regenerationRequest` turns into a request body, or into nothing while the names won't do. The
 * request goes out as a command tied to the call, with a way to recognise in the synced calls that
 * it has taken effect. Success, failure and a command still being checked share one line of
 * outcome, which stays visible when the editor is closed.
 */
import { createContext, useContext, useMemo, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import { request } from '@/api';
import { failureMessage, type SyncedCall } from '@/domain';
import { postCallState } from '@/presentation';
import { useOneAtATime } from '@/state';
import { Button, useTokens } from '@/ui';
import {
  type AccountCommand,
  CHECKING_COMMAND,
  useCommandState,
  useErrorReport,
  usePreservedForm,
  useVizezActions,
} from '@/workspace';
import { Section } from '../kit/Section';
import { ActionRow, TextAction } from '../kit/sheetActions';
import { SheetField } from '../kit/SheetField';
import { Note } from '../kit/sheetTexts';
import {
  canRegenerate,
  firstDraft,
  regenerationRequest,
  regenerationSpeakers,
  type RegenerationDraft,
  type Speaker,
} from './regenerationDraft';

/**
 * Also tells success from failure: a notice with other words is shown as an alert.
 */
const STARTED = 'Regeneration started. The recording remains available while it processes.';

/** Four names of 80 characters, and the breaks between them. */
const NAMES_LENGTH = 323;

/**
 * Shared with hosts that draw their own trigger, so that both rows read the same.
 */
export const triggerWords = {
  label: 'Improve transcript',
  accessibilityLabel: 'Edit transcript speakers and context',
};

/**
 * Gets the function that opens the editor, and returns what to draw while it is closed.
 */
type Trigger = (open: () => void) => ReactNode;

/** What stands in the place of the closed editor: its host may draw that in its own way. */
export const RegenerationTriggerContext = createContext<Trigger>((open) => (
  <ActionRow {...triggerWords} glyph="edit" chevron onPress={open} />
));

/** Asks for a new transcript and summary, with the speakers named by the owner. */
export function TranscriptRegeneration({
  call,
  resolvedContactName,
}: {
  call: SyncedCall;
  resolvedContactName?: string;
}) {
  const { space } = useTokens();
  const trigger = useContext(RegenerationTriggerContext);
  const speakers = useMemo(
    () => regenerationSpeakers(call, resolvedContactName),
    [call, resolvedContactName],
  );
  // Taken once, on mount, so a newly synced call doesn't overwrite what is being typed. A host
  // that can switch calls has to remount this by key, or the draft of one call would stay for the
  // next. It lives here rather than in the fields, so "Done" closes the editor without losing it.
  const [draft, setDraft] = useState(() => firstDraft(call, speakers));
  const [open, setOpen] = useState(false);
  const [notice, setNotice] = useState<string>();
  const report = useErrorReport(setNotice);
  const { carryOut } = useVizezActions();
  // The call's id makes the command its own: a regeneration of one call doesn't disable the button
  // of another.
  const command: AccountCommand = { kind: 'transcript', fingerprint: call.id };
  const underWay = useCommandState(command);
  usePreservedForm(open);
  const { busy, run } = useOneAtATime();
  // Has to come after the hooks above, which must run in the same order on each render, also when
  // a call gains or loses its recording.
  if (speakers.length === 0 || !canRegenerate(call)) return null;

  // While the command is being checked its words stand in for the notice, and don't count as an
  // alert.
  const told = underWay === 'checking' ? CHECKING_COMMAND : notice;
  const outcome = told && (
    <Note alert={told === notice && notice !== STARTED} aria-live="polite">
      {told}
    </Note>
  );
  if (!open) {
    return (
      <>
        {trigger(() => setOpen(true))}
        {outcome}
      </>
    );
  }

  // Undefined while a speaker has no name or the names break another limit, which disables the
  // button.
  const body = regenerationRequest(draft, speakers);
  async function regenerate() {
    // Read before sending, as the number to compare with. If it is 2, a call later found at
    // revision 3, or processing, shows that the request got through. Read afterwards it could
    // already be 3, and the change would be missed.
    const revision = revisionOf(call);
    setNotice(undefined);
    try {
      await carryOut(command, {
        send: () =>
          request(`/v1/calls/${encodeURIComponent(call.id)}/transcript-regenerations`, body),
        foundIn: ({ calls }) =>
          calls.some((one) => one.id === call.id && isReplacing(one, revision)) || undefined,
      });
      // Reached only when `carryOut` resolves. A failure goes to `report`, whose notice takes this
      // one's place.
      setNotice(STARTED);
    } catch (error) {
      const sentence = 'Regeneration could not be started.';
      report(failureMessage(error, sentence), sentence);
    }
  }

  return (
    <View role="region" aria-label="Improve transcript" style={{ marginTop: space.md }}>
      <Section
        title="Improve transcript"
        action={
          <TextAction
            label="Done"
            accessibilityLabel="Close transcript editor"
            onPress={() => setOpen(false)}
          />
        }
      >
        <RegenerationFields speakers={speakers} draft={draft} onChange={setDraft} />
        <Button
          fill
          label={busy ? 'Starting regeneration…' : 'Regenerate transcript and summary'}
          disabled={busy || underWay !== undefined || !body || postCallState(call) === 'processing'}
          onPress={() => run(regenerate)}
        />
        {outcome}
      </Section>
    </View>
  );
}

/**
 * A call that was never revised counts as 0, so its first revision is seen as a change.
 */
const revisionOf = ({ transcriptRevision }: SyncedCall) => transcriptRevision?.revision ?? 0;

/**
 * Two signs, as a quick regeneration may be over before the calls are looked at: processing has
 * ended by then, but the revision has moved on.
 */
function isReplacing(call: SyncedCall, revision: number): boolean {
  return postCallState(call) === 'processing' || revisionOf(call) !== revision;
}

/**
 * Holds no state: each edit passes up a whole new draft. The names are copied into a new map
 * before one is set, because the old map still belongs to the previous draft. A speaker missing
 * from the map gets an empty field.
 */
function RegenerationFields({
  speakers,
  draft,
  onChange,
}: {
  speakers: readonly Speaker[];
  draft: RegenerationDraft;
  onChange: (draft: RegenerationDraft) => void;
}) {
  return (
    <>
      <Note>
        Correct names for this call, one per line. Shared or uncertain speakers stay explicit; these
        names do not change your contacts.
      </Note>
      {speakers.map(({ speakerId, title }) => (
        <SheetField
          key={speakerId}
          label={title}
          aria-label={`${title} speaker names`}
          placeholder="One name or speaker label per line"
          lines={2}
          maxLength={NAMES_LENGTH}
          value={draft.names.get(speakerId) ?? ''}
          onChangeText={(text) =>
            onChange({ ...draft, names: new Map(draft.names).set(speakerId, text) })
          }
        />
      ))}
      <SheetField
        label="Extra context (optional)"
        aria-label="Extra transcription context"
        placeholder="Names, places, technical terms, or corrections"
        lines={4}
        maxLength={2000}
        value={draft.context}
        onChangeText={(context) => onChange({ ...draft, context })}
      />
    </>
  );
}
