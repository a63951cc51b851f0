/*
 * Builds the lines beneath the turns: a mark that the assistant has left and a footnote about the
 * recording. The two are decided apart, so either can stand alone. With neither, the result is
 * `undefined` and not an empty fragment, because the caller tests it before wrapping it in a
 * measured box with a gap.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { Glyph, Icon, T, spokenAs, useTokens } from '@/ui';
import { row } from '../boxes';
import type { CallView } from '../model/callView';

/** What stands under the turns of a call that the owner is on, or was; nothing when there is nothing. */
export function bodyFooter({ stage, assistant, pinned, recording }: CallView, keypad: boolean) {
  if (stage !== 'live' && stage !== 'ended') return undefined;
  const label = recording.transcript ? 'Assistant left · notes saved' : 'Assistant left';
  // Presence 'add' also describes a call the assistant never joined, so `pinned` has to tell them
  // apart: 'add' with something pinned shows the mark, 'add' with nothing pinned does not.
  const left = assistant === 'add' && pinned !== undefined;
  // An open keypad drops the footnote but leaves the mark.
  const footnote = keypad ? undefined : recording.footnote;
  if (!left && !footnote) return undefined;
  return (
    <>
      {left && <AssistantLeftMark label={label} />}
      {footnote !== undefined && <RecordingFootnote text={footnote} />}
    </>
  );
}

export const AssistantLeftMark = memo(function AssistantLeftMark({ label }: { label: string }) {
  const { material, radius, space } = useTokens();
  return (
    <View
      {...spokenAs(label)}
      style={[
        row,
        { alignSelf: 'center', minHeight: 28, gap: 6, paddingHorizontal: space.md },
        { borderRadius: radius.capsule, backgroundColor: material.surfaceContainerHigh },
      ]}
    >
      <Glyph name="check" size={16} color={material.onSurfaceVariant} />
      <T variant="bodySmall" style={{ color: material.onSurfaceVariant, flexShrink: 1 }}>
        {label}
      </T>
    </View>
  );
});

/**
 * `flexShrink` lets a long text wrap beside the lock instead of running past the edge.
 */
export function RecordingFootnote({ text }: { text: string }) {
  const { colors, space } = useTokens();
  return (
    <View style={[row, { justifyContent: 'center', gap: 6, paddingHorizontal: space.sm }]}>
      <Icon name="lock-closed-outline" size={12} color={colors.labelSecondary} />
      <T variant="caption1" color="labelSecondary" style={{ flexShrink: 1 }}>
        {text}
      </T>
    </View>
  );
}
