/*
 * Takes the voicemail number that the carrier's answer showed and saves it as the place where
 * calls go back to when forwarding is turned off.
 */
import { useState } from 'react';
import { lineVoicemailMessage, plainError, voicemailIsLine } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { digitsOf } from '@/presentation';
import { Button, OutlinedTextField } from '@/ui';
import { usePageError } from '@/workspace';
import { Row } from '../kit';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { voicemailInput, voicemailQuery } from './beforeWording';

/**
 * Counts digits, not characters: “555-0123” has seven and enables Save, “+1 (415) 5” has five and
 * doesn't.
 */
const fewestDigits = 7;

export function VoicemailEntry({ setup: { number, carrier, lines } }: { setup: ForwardSetup }) {
  const [typed, setTyped] = useState('');
  const [error, setError] = usePageError();

  async function save() {
    // Read with the cell's own number, so that ten digits typed beside a +1 cell can become a +1
    // number.
    const destination = voicemailInput(typed, number);
    const ownLine = voicemailIsLine(
      destination,
      lines.map((line) => line.number),
    );
    // Refuses one of the owner's own lines, as calls would then come back here after turning off.
    // Otherwise this clears the last error before the new try.
    setError(ownLine ? lineVoicemailMessage : undefined);
    if (ownLine) return;
    try {
      await carrier.model.saveRestore({ confirmed: true, destination });
    } catch (failure) {
      const error = plainError(failure, 'Couldn’t save that number. Check it and try again.');
      setError(error, 'Your voicemail number couldn’t be saved.');
    }
  }

  return (
    <>
      <OutlinedTextField
        aria-label="Carrier voicemail number"
        placeholder={`Number from ${voicemailQuery}`}
        keyboardType="phone-pad"
        value={typed}
        onChangeText={setTyped}
      />
      <Row>
        <Button
          secondary
          size="xs"
          label="Save"
          disabled={carrier.model.busy || digitsOf(typed).length < fewestDigits}
          onPress={save}
        />
      </Row>
      <StatusText error={error} />
    </>
  );
}
