/*
 * Lays out the rows for the name callers hear, recording and how long audio is kept. The choices
 * themselves are held by the caller: a row shows its part of `choices` and hands just the changed
 * field to `change`. The retention list opens in a sheet through `open`. Local state is limited to
 * whether the name field has the focus.
 */
import { useState } from 'react';
import { retentionChoices, settingGlyphs } from '@/features/settings';
import { DynamicTextInput, GroupedRow, GroupedSection, useTokens } from '@/ui';
import type { OpenChooser } from './ChooserSheet';
import type { CallChoices } from './useCallChoices';

type YourCallsProps = {
  choices: CallChoices;
  change: (changed: Partial<CallChoices>) => void;
  open: OpenChooser;
};

export function YourCalls({ choices, change, open }: YourCallsProps) {
  // The switch knows two positions: 'all' is on and any other mode is off. Flipping it writes
  // 'all' or 'none'.
  const records = choices.mode === 'all';
  // One list serves both the sheet and the row's detail, which is the label of the checked item.
  // If the stored retention matches no choice, nothing is checked and the row has no detail.
  const retentions = retentionChoices.map(({ id, label, detail }) => ({
    label,
    detail,
    checked: id === choices.audioRetention,
    // Sends this field alone, so that a name or mode changed on the same page isn't touched.
    onChoose: () => change({ audioRetention: id }),
  }));
  return (
    <GroupedSection
      title="Your calls"
      footer="Some places require everyone to agree before recording. You're responsible for telling people. Transcripts expire after 30 days. Summaries stay in your history."
    >
      <GroupedRow
        first
        title="Name callers hear"
        glyph={settingGlyphs.nameCallersHear}
        trailing={<NameField value={choices.name} onChange={(name) => change({ name })} />}
      />
      <GroupedRow
        title="Record calls"
        detail={records ? 'On for new calls' : 'Off unless you choose to record'}
        glyph={settingGlyphs.recording}
        toggle={{ value: records, onChange: (on) => change({ mode: on ? 'all' : 'none' }) }}
      />
      <GroupedRow
        last
        title="Keep audio"
        detail={retentions.find(({ checked }) => checked)?.label}
        glyph={{ glyph: 'auto_delete', tone: 'labelSecondary' }}
        onPress={() => open({ title: 'Keep audio', items: retentions })}
      />
    </GroupedSection>
  );
}

/**
 * Passes on the text as typed, spaces included, because trimming while typing would swallow the
 * space between two names. The save trims it.
 */
function NameField({ value, onChange }: { value: string; onChange: (name: string) => void }) {
  const { colors, material, touchTarget, type } = useTokens();
  // Focus is tracked for the underline alone, which grows from 1 to 2 and takes the primary
  // colour.
  const [focused, setFocused] = useState(false);
  return (
    <DynamicTextInput
      aria-label="Name callers hear"
      accessibilityHint="Leave it empty to keep your name private."
      placeholder="Not shared"
      placeholderTextColor={colors.labelTertiary}
      autoCapitalize="words"
      autoComplete="off"
      maxLength={60}
      returnKeyType="done"
      underlineColorAndroid="transparent"
      value={value}
      onChangeText={onChange}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
      style={[
        type.bodyLarge,
        {
          width: 112,
          minHeight: touchTarget,
          color: colors.label,
          borderBottomWidth: focused ? 2 : 1,
          borderBottomColor: focused ? material.primary : material.onSurfaceVariant,
        },
      ]}
    />
  );
}
