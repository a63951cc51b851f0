import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { Button, T, useTokens } from '@/ui';
import { DialButton } from '../codes/DialButton';
import { Card, CodeWell, look, OptionalText, platform, Row, RowText } from '../kit';
import { handOffCode } from '../phoneHandOffs';
import type { ForwardSetup } from '../setup/useForwardSetup';
import type { ForwardTests } from '../test-calls/useForwardTests';
import {
  confirmOffDetail,
  offCheckStatus,
  resetResult,
  type OffCode,
  type OffStep,
} from './offWording';

export function CodeStep(props: { step: OffStep; index: number; verizon: boolean }) {
  const { step, index, verizon } = props;
  const result = step.id === 'reset' ? resetResult(verizon) : undefined;
  return (
    <StepCard step={step} index={index}>
      {step.codes.map((entry) => (
        <CodeRow
          key={entry.label ?? entry.code}
          entry={entry}
          result={result}
          prominent={index === 0}
        />
      ))}
    </StepCard>
  );
}

/** Tells only of a check made in this visit: an earlier one may no longer hold. */
export function ConfirmStep(props: { setup: ForwardSetup; tests: ForwardTests; index: number }) {
  const { setup, tests, index } = props;
  const { label, error, notice } = offCheckStatus(tests.startedHere ? tests.latest : undefined);
  const step = { title: 'Confirm it’s off', detail: confirmOffDetail(platform, setup.number) };
  return (
    <StepCard step={step} index={index}>
      <Row style={{ justifyContent: 'flex-end' }}>
        <Button
          secondary
          size="s"
          glyph="call"
          label={label}
          disabled={!setup.connected || tests.active || !setup.source}
          onPress={() => void tests.start('no-answer', 'off-check')}
        />
      </Row>
      <StatusText error={error} notice={notice} />
      <StatusText error={tests.error} />
    </StepCard>
  );
}

type StepProps = { step: { title: string; detail: string; optional?: boolean }; index: number };

function StepCard({ step, index, children }: PropsWithChildren<StepProps>) {
  return (
    <Card>
      <StepHead step={step} index={index} />
      <OptionalText text={step.detail} variant={look.rowDetail} />
      {children}
    </Card>
  );
}

function StepHead({ step, index }: StepProps) {
  return (
    <Row>
      <StepNumber index={index} />
      <RowText variant={look.cardTitle} title={step.title} />
      {step.optional && (
        <OptionalText text="If needed" variant="labelSmall" style={{ flexShrink: 0 }} />
      )}
    </Row>
  );
}

function StepNumber({ index }: { index: number }) {
  const { colors } = useTokens();
  const first = index === 0;
  return (
    <View
      style={{
        width: 40,
        height: 40,
        borderRadius: 20,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: first ? colors.tint : colors.fillSecondary,
      }}
    >
      <T variant="footnote" weight="700" color={first ? 'cell' : 'labelSecondary'}>
        {index + 1}
      </T>
    </View>
  );
}

function CodeRow(props: { entry: OffCode; result?: string; prominent: boolean }) {
  const { code, label } = props.entry;
  const dial = () => void handOffCode(code);
  return (
    <View style={{ gap: props.prominent ? 12 : 4 }}>
      <OptionalText text={label} variant="labelLarge" color="label" />
      <CodeWell code={code} small={label !== undefined} />
      <Row style={{ justifyContent: 'flex-end' }}>
        <OptionalText text={props.result} variant="bodySmall" style={{ flex: 1 }} />
        {props.prominent ? (
          <DialButton onPress={dial} />
        ) : (
          <Button secondary size="xs" label="Dial" onPress={dial} />
        )}
      </Row>
    </View>
  );
}
