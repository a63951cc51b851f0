/*
 * Renders the naming step as a radio group of preset chips and an "Other…" chip that opens a text
 * field. The name itself lives in the claim, so chips and field both read `label` and write it
 * back through `chooseLabel` or `setLabel`. The state kept here is just whether the owner has
 * asked for the field.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useLineAccount } from '@/features/lines';
import { FilterChip, OutlinedTextField, T, useTokens } from '@/ui';
import { lineNameLimit, lineNamePresets } from './lineName';
import type { NumberClaim } from './useNumberClaim';

/** What the line is to be called: a preset, or a name that the owner types. */
export function NameChoice({ claim: { label, setLabel, chooseLabel } }: { claim: NumberClaim }) {
  const { space } = useTokens();
  const [choseOther, setChoseOther] = useState(false);
  const isShared = useLineAccount() !== undefined;
  const isPreset = lineNamePresets.includes(label);
  // A name that is already in the claim opens the field without a press: 'Boat' is neither empty
  // nor a preset. An empty label alone leaves every chip unselected.
  const other = choseOther || (label !== '' && !isPreset);

  function choose(preset: string) {
    // Without this the field would stay open, and no preset could show as selected.
    setChoseOther(false);
    chooseLabel(preset);
  }
  function chooseOther() {
    setChoseOther(true);
    // A typed name survives another press on "Other…"; a preset is cleared so that the field
    // starts empty.
    if (isPreset) chooseLabel('');
  }
  function type(text: string) {
    // The field stays, also when what is in it becomes empty or the same as a preset.
    setChoseOther(true);
    setLabel(text);
  }

  return (
    <View style={{ gap: space.md }}>
      <T variant="titleMedium" role="heading" style={{ paddingHorizontal: space.sm }}>
        Call it
      </T>
      <View
        role="radiogroup"
        aria-label="Call it"
        style={{ flexDirection: 'row', flexWrap: 'wrap', columnGap: space.sm, rowGap: space.lg }}
      >
        {lineNamePresets.map((preset) => (
          <FilterChip
            key={preset}
            label={preset}
            selected={!other && label === preset}
            onPress={() => choose(preset)}
          />
        ))}
        <FilterChip label="Other…" selected={other} onPress={chooseOther} />
      </View>
      {other && (
        <OutlinedTextField
          aria-label="Line name"
          placeholder={isShared ? 'A name all members see' : 'A name only you see'}
          value={label}
          onChangeText={type}
          autoFocus={choseOther}
          maxLength={lineNameLimit}
          autoCapitalize="words"
          returnKeyType="done"
        />
      )}
    </View>
  );
}
