/*
 * A card that tells the owner what to get from the current carrier, with a list to pick another
 * service. The chosen service is kept in the flow, so the card shows the same one wherever it is
 * drawn with that flow. Only the two open or closed states live here, and they start afresh with
 * each mount.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PolicyLink } from '@/features/settings-kit';
import { Footnote, T, useTokens } from '@/ui';
import type { PortFlow } from '../flow/usePortFlow';
import { portCarrier, portCarriers, type PortCarrier } from '../portCarriers';
import { InlineButton } from './InlineButton';
import { Headline, Secondary } from './portTexts';

/** What to get from the current carrier. Compact, it keeps the instructions until they are asked for. */
export function PortPreparation({ flow, compact = false }: { flow: PortFlow; compact?: boolean }) {
  const { material } = useTokens();
  // Read only on mount: the full card starts with its instructions open and has no button to hide
  // them, the compact one starts closed.
  const [instructed, setInstructed] = useState(!compact);
  const [choosing, setChoosing] = useState(false);
  // Derived on each render, so a service picked in choose shows up without a second copy to keep
  // in step.
  const carrier = portCarrier(flow.carrierService);

  // Picking a service folds the list and opens the instructions, even in a compact card where they
  // were hidden.
  function choose(service: string) {
    flow.setCarrierService(service);
    setChoosing(false);
    setInstructed(true);
  }

  return (
    <View style={[styles.card, { backgroundColor: material.surfaceContainerHigh }]}>
      <Headline>
        {compact ? 'Carrier instructions' : 'Get ready with your current carrier'}
      </Headline>

      <InlineButton
        label={`${carrier.name} · Change service`}
        disabled={flow.busy}
        onPress={() => setChoosing(!choosing)}
      />
      {choosing &&
        [...portCarriers].map(([service, { name }]) => (
          <InlineButton key={service} label={name} onPress={() => choose(service)} />
        ))}

      {flow.carrierName !== '' && (
        <Footnote variant="caption1">
          Network identified: {flow.carrierName}. Your service may have a different name.
        </Footnote>
      )}
      {compact && (
        <InlineButton
          label={
            instructed ? 'Hide carrier instructions' : 'Where to find your account number and PIN'
          }
          onPress={() => setInstructed(!instructed)}
        />
      )}
      {instructed && <Instructions {...carrier} />}
    </View>
  );
}

function Instructions({ name, account, pin, unlock, note, url }: PortCarrier) {
  return (
    <View style={styles.instructions}>
      <Instruction lead="Account number. ">{account}</Instruction>
      <Instruction lead="Transfer PIN. ">{pin}</Instruction>
      <Instruction lead="Unlock the number. ">{unlock}</Instruction>
      <Footnote>{note}</Footnote>
      {url && <PolicyLink label={`Official ${name} instructions`} url={url} />}
    </View>
  );
}

/**
 * The lead and the text are nested in one text element and so wrap as one paragraph. Each lead
 * ends in a space because nothing else parts it from what follows.
 */
function Instruction({ lead, children }: { lead: string; children: string }) {
  return (
    <Secondary>
      <T variant="subheadline" weight="700">
        {lead}
      </T>
      {children}
    </Secondary>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, paddingBottom: 8, borderRadius: 16 },
  instructions: { gap: 12, paddingVertical: 8 },
});
