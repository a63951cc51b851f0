// Only `AssistantComposerSheet` uses this, which no screen opens.

import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { objectiveLimit, sharedContextLimit } from '@/domain';
import { Avatar, CaptureToggle, FilledTextField, Footnote, Glyph, T, useTokens } from '@/ui';
import { BRIEF_EXAMPLE } from '../assistant-call/fields/BriefField';
import { CONTEXT_KEPT_BACK } from '../assistant-call/fields/ContextSection';
import { Suggestions } from '../assistant-call/fields/Suggestions';
import { useAssistantCallActions } from '../assistant-call/task/assistantCallActions';
import { useRecipient } from '../assistant-call/task/recipient';
import { useAssistantTask, useSharedContext } from '../assistant-call/task/taskState';
import { DestinationInterpretation } from './DestinationInterpretation';

/**
 * The title has the heading role, so a screen reader can jump from one part of the composer to the
 * next.
 */
export function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <View style={{ gap: 8 }}>
      <T variant="subheadline" role="heading">
        {title}
      </T>
      {children}
    </View>
  );
}

/**
 * A known name replaces the suggestions, but the number field stays in either case, so the
 * destination can still be corrected by hand after a suggestion was taken.
 */
export function WhoSection() {
  const { chooseNumber, setDestination } = useAssistantCallActions();
  // The field is bound to `typed` and the line beside the name to `display`. Binding the field to
  // the display form would put formatted text under the cursor while someone is typing.
  const { name, display, typed } = useRecipient();
  return (
    <Section title="Who should it call?">
      {name ? (
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
          <Avatar name={name} />
          <T>{name}</T>
          <Footnote>{display}</Footnote>
        </View>
      ) : (
        <Suggestions onChoose={chooseNumber} />
      )}
      <FilledTextField
        label="Destination phone number"
        placeholder="+44 20 7946 0124"
        inputMode="tel"
        value={typed}
        onChangeText={setDestination}
      />
      <DestinationInterpretation compact />
    </Section>
  );
}

type BriefSectionProps = { handled: boolean; brief: string; onChange(brief: string): void };

/**
 * When `handled` is false the field is locked, not cleared. The parent holds the text, so a brief
 * typed in one mode is there again after a visit to a mode in which the owner does the talking.
 */
export function BriefSection({ handled, brief, onChange }: BriefSectionProps) {
  // The colour is for the microphone, which is a picture with a label and not a button.
  // `collapsable={false}` keeps its wrapping view on Android, where a view that only does layout
  // may be flattened away.
  const { colors } = useTokens();
  return (
    <Section title="What should it do?">
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
        <View style={{ flex: 1 }}>
          <FilledTextField
            label="Assistant task"
            placeholder={handled ? BRIEF_EXAMPLE : 'Optional. You do the talking on this call.'}
            multiline
            editable={handled}
            maxLength={objectiveLimit}
            value={brief}
            onChangeText={onChange}
          />
        </View>
        <View collapsable={false} role="img" aria-label="Voice brief unavailable">
          <Glyph name="mic" color={colors.labelTertiary} />
        </View>
      </View>
      <Footnote>{"Voice briefs aren't available yet, so type it."}</Footnote>
    </Section>
  );
}

/**
 * The parent mounts this only when there is context to share and the mode takes a brief. The brief
 * is passed in because both the text shown and its greatest length are worked out from it, and so
 * may change while the brief is edited.
 */
export function SharedContextSection({ brief }: { brief: string }) {
  const { setContext, setIncludeContext } = useAssistantCallActions();
  // Switching this off doesn't hide or lock the text. It can still be read and edited, and the
  // footnote below says that it is kept back.
  const { includeContext } = useAssistantTask();
  return (
    <Section title="Context to share">
      <Footnote>Optional · from the prior call summary</Footnote>
      <CaptureToggle
        label="Include prior call context"
        value={includeContext}
        onChange={setIncludeContext}
      />
      <FilledTextField
        label="Context to share"
        multiline
        maxLength={sharedContextLimit(brief)}
        value={useSharedContext(brief)}
        onChangeText={setContext}
      />
      {!includeContext && <Footnote>{CONTEXT_KEPT_BACK}</Footnote>}
    </Section>
  );
}
