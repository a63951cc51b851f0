/*
 * Shows either a small link for changing the carrier or the full list to choose from. The list
 * opens on request, and also by itself when the lookup failed or the carrier isn't settled.
 * `opened` holds only the request, so closing the list after a choice has an effect only once the
 * model needs no answer any more.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { GroupedRow, GroupedSection, useTokens } from '@/ui';
import { look, TextLink } from '../kit';
import { carrierChoiceRows, carrierUnsettled } from '../setup/setupChoices';
import type { ForwardSetup } from '../setup/useForwardSetup';
import type { NumberCarrierModel } from '../setup/useNumberCarrier';
import { carrierQuestion } from './whatWording';

export function CarrierArea({ carrier: { model, name } }: Pick<ForwardSetup, 'carrier'>) {
  const [opened, setOpened] = useState(false);
  if (opened || model.error || carrierUnsettled(model.value)) {
    return <CarrierChoice model={model} onChosen={() => setOpened(false)} />;
  }
  // Nothing has been found yet and nothing went wrong, so there is no carrier to change.
  if (!model.value) return null;
  return (
    // The link's height is mostly room for a finger.
    <View style={{ paddingHorizontal: look.inset, marginVertical: -12 }}>
      <TextLink
        label={name ? `Not ${name}? Change carrier` : 'Change carrier'}
        onPress={() => setOpened(true)}
      />
    </View>
  );
}

/**
 * Choosing waits for the model: the list closes only if select reports success. Otherwise it stays
 * open, with selectionError shown in the section, apart from the lookup's own error above it. All
 * rows are disabled while the model is busy.
 */
function CarrierChoice({ model, onChosen }: { model: NumberCarrierModel; onChosen: () => void }) {
  const { space } = useTokens();
  const rows = carrierChoiceRows(model.number, model.value?.candidates);
  return (
    <View style={{ gap: space.md }}>
      {model.error && (
        <View style={{ marginHorizontal: space.lg }}>
          <StatusText error={model.error} />
        </View>
      )}
      <GroupedSection title={carrierQuestion} error={model.selectionError}>
        {rows.map(({ id, ...texts }, index) => (
          <GroupedRow
            key={id}
            {...texts}
            selected={id === model.value?.selectedCarrierId}
            chevron={false}
            disabled={model.busy}
            first={index === 0}
            last={index === rows.length - 1}
            onPress={async () => (await model.select(id)) && onChosen()}
          />
        ))}
      </GroupedSection>
    </View>
  );
}
