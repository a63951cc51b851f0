/*
 * Shows the steps for turning on forwarding by hand in the phone's settings, with the line's
 * number to select or copy. The steps follow the chosen scope and serve as their own React keys,
 * so no two of them may read the same.
 */
import { formatVizezNumber } from '@/domain';
import { Button, copyText, T } from '@/ui';
import { phoneFeatureAction } from '../before/beforeWording';
import { carrierWords } from '../formats';
import { Card, look, Row } from '../kit';
import { openVizezSettings } from '../phoneHandOffs';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { phoneSettingsSteps } from './codeWording';

/** In place of codes, for a carrier that has none and leaves it to the phone's own settings. */
export function PhoneSettings({ setup: { carrier, line, progress } }: { setup: ForwardSetup }) {
  // Each step is about entering a number, so without a line the card is left out.
  if (!line) return null;
  // For reading only. The copy button passes on `line.number` as it is stored, without this
  // formatting.
  const number = formatVizezNumber(line.number, '');
  return (
    <Card raised>
      <T
        variant={look.cardTitle}
      >{`${carrierWords(carrier.name)} forwards from your phone’s settings`}</T>
      {phoneSettingsSteps(progress.scope).map((step) => (
        <T key={step} color="labelSecondary">
          {step}
        </T>
      ))}
      <T selectable variant="title3" align="center">
        {number}
      </T>
      <Row style={{ flexWrap: 'wrap' }}>
        <Button secondary size="xs" label={phoneFeatureAction} onPress={openVizezSettings} />
        <Button
          secondary
          size="xs"
          label="Copy number"
          onPress={() => void copyText(line.number, { confirmation: 'Number copied' })}
        />
      </Row>
    </Card>
  );
}
