/*
 * Shows the reason for the call with the known facts under it, and gives screen readers the same
 * content as one sentence after another. It compares its props by content, so new arrays with the
 * same facts don't render it again.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { joinPresent, type PinnedFacts } from '@/presentation';
import { deepEqual } from '@/state';
import { Glyph, spokenAs, T, useTokens } from '@/ui';
import { row } from '../boxes';

/** What the assistant had learned before the owner joined. */
export const PinnedSoFar = memo(function PinnedSoFar({ reason, facts }: PinnedFacts) {
  const { material, radius, space } = useTokens();
  // Some are sentences, and end as one.
  const told = [reason, ...facts].map((text) => (/[.!?…]$/.test(text) ? text : `${text}.`));
  // The added full stops are for the spoken label only, where they keep the facts apart: "Today at
  // four" is read as "Today at four." while the text on screen stays as it came.
  return (
    <View
      {...spokenAs(`So far: ${told.join(' ')}`)}
      style={{
        gap: space.xxs,
        paddingVertical: space.md + 2,
        paddingHorizontal: space.lg,
        borderRadius: radius.card,
        backgroundColor: material.surfaceContainerHigh,
      }}
    >
      <View style={[row, { gap: 6 }]}>
        <Glyph name="keep" filled size={16} color={material.onSurfaceVariant} />
        <T variant="labelMedium" color="labelSecondary">
          So far
        </T>
      </View>
      <T variant="titleMedium" style={{ marginTop: space.xs - space.xxs }}>
        {reason}
      </T>
      {facts.length > 0 && (
        <T variant="bodyMedium" color="labelSecondary">
          {joinPresent(facts)}
        </T>
      )}
    </View>
  );
}, deepEqual);
