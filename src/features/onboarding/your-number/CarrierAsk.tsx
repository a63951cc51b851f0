/*
 * Asks for the carrier with a set of chips, adds a hint when the chosen one is the 'other'
 * carrier, and puts any error last. It keeps no state: the parent owns the value, and a tap only
 * reports the chip's value through onChange.
 */
import { View } from 'react-native';
import { Filters, T, useTokens } from '@/ui';
import { otherCarrier } from '../steps/setupNumbers';
import { setupType } from '../steps/setupType';
import { StepError } from '../steps/StepError';
import type { CarrierChip } from './carrierAnswer';

type CarrierAskProps = {
  chips: readonly CarrierChip[];
  value: string;
  onChange: (carrier: string) => void;
  error?: string;
};

const question = 'Which carrier is this?';

export function CarrierAsk({ chips, value, onChange, error }: CarrierAskProps) {
  const { space } = useTokens();
  return (
    <View style={{ gap: space.xs }}>
      <T variant={setupType.question}>{question}</T>
      <Filters
        variant="wrapped"
        label={question}
        options={chips}
        value={value}
        onChange={onChange}
      />
      {value === otherCarrier && (
        <T variant={setupType.detail} color="labelSecondary">
          Standard codes work on most carriers.
        </T>
      )}
      <StepError text={error} />
    </View>
  );
}
