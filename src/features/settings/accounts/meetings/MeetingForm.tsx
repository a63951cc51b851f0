/*
 * Draws the form that sends the notes bot to a Google Meet meeting: link, linked person, consent
 * to record and the start button. Every value and action comes from the `form` model, so nothing
 * typed is lost when this component unmounts while its owner stays. Only the fold of the recording
 * details is kept here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AssistantMark } from '@/features/call';
import { Button, GroupedRow, GroupedSection, OutlinedTextField, T, useTokens } from '@/ui';
import { LinkedPerson } from './LinkedPerson';
import type { MeetingFormModel } from './useMeetingForm';
import type { Meetings } from './useMeetings';

/**
 * Used both as the row's visible detail and as its label, so what is read aloud matches the
 * consent on screen.
 */
const permission = 'I have permission to record and transcribe this meeting';

/**
 * Starting needs a valid link, the consent switched on and no command under way; the button stays
 * disabled until all three hold.
 */
export function MeetingForm({ meetings, form }: { meetings: Meetings; form: MeetingFormModel }) {
  const { colors, space } = useTokens();
  const { typed, valid, accepted, busy, clipboard } = form;
  // An empty field isn't marked as wrong, so a fresh form opens without an error. The start button
  // tests `valid` by itself and doesn't depend on this.
  const invalid = typed !== '' && !valid;
  return (
    <View style={{ gap: space.lg }}>
      <View style={{ gap: space.sm }}>
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.sm }}>
          <AssistantMark size={24} color={colors.assistant} />
          <T variant="title2" role="heading" style={{ flex: 1 }}>
            Add meeting notes
          </T>
        </View>
        <T variant="subheadline" color="labelSecondary">
          Add Zandle notes to Google Meet. Admit the notes bot when it asks to join.
        </T>
      </View>
      <GroupedSection title="Meeting link">
        <OutlinedTextField
          aria-label="Google Meet link"
          placeholder="Paste a Google Meet link"
          autoCapitalize="none"
          autoCorrect={false}
          inputMode="url"
          value={typed}
          onChangeText={form.setTyped}
          invalid={invalid}
          supportingText={invalid ? 'Enter a Google Meet meeting link.' : undefined}
        />
        {/* At the start it would read as the next section's title. */}
        <View style={{ alignItems: 'flex-end' }}>
          <QuietAction label={clipboard.label} onPress={() => void clipboard.paste()} />
        </View>
      </GroupedSection>
      <LinkedPerson meetings={meetings} target={form.target} onChoose={form.setTarget} />
      <View>
        <GroupedSection footer="Zandle notes announces recording in the meeting chat. You can stop notes at any time.">
          <GroupedRow
            first
            last
            title="Permission to record"
            detail={permission}
            label={permission}
            toggle={{ value: accepted, onChange: form.setAccepted }}
          />
        </GroupedSection>
        <RecordingDetails />
      </View>
      <Button
        fill
        size="m"
        onceSeen
        label={busy ? 'Starting notes…' : 'Start meeting notes'}
        disabled={!valid || !accepted || busy}
        onPress={() => void form.start()}
      />
    </View>
  );
}

/**
 * The row direction keeps the button as wide as its label; in a plain column it would stretch
 * across the section.
 */
function QuietAction(action: { label: string; onPress: () => void }) {
  return (
    <View style={{ flexDirection: 'row', marginStart: 4 }}>
      <Button quiet size="xs" {...action} />
    </View>
  );
}

/**
 * Starts closed on each mount. The label names what the next press does, so it changes with
 * `open`.
 */
function RecordingDetails() {
  const { space } = useTokens();
  const [open, setOpen] = useState(false);
  return (
    <>
      <QuietAction
        label={open ? 'Hide recording details' : 'How recording works'}
        onPress={() => setOpen(!open)}
      />
      {open && (
        <T variant="footnote" color="labelSecondary" style={{ marginHorizontal: space.lg }}>
          Stop capture by removing the bot or using Stop notes. Recall processes the recording;
          after import, Zandle requests deletion of its Recall copy and checks it completes.
          Recall’s 72-hour retention is the backstop.
        </T>
      )}
    </>
  );
}
