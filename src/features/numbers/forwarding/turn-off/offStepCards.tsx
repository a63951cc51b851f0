/*
 * Draws the numbered cards of the turn-off page: codes to dial, the call that checks the result,
 * and a plain text for carriers with an app. Code cards and the check share StepCard, which gives
 * them the same head and detail. The cards keep no state: their words come from offWording, and
 * dialing and testing are handed in.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { Button, ShapeFace, T, useTokens } from '@/ui';
import { DialButton } from '../codes/DialButton';
import { Card, CodeWell, look, OptionalText, platform, Row, RowText } from '../kit';
import type { ForwardSetup } from '../setup/useForwardSetup';
import type { ForwardTests } from '../test-calls/useForwardTests';
import {
  confirmOffDetail,
  confirmOffYourself,
  offCheckStatus,
  resetResult,
  type OffCode,
  type OffStep,
} from './offWording';

/**
 * onDial takes the code here; CodeStep binds it for each row, so a row's own onDial takes nothing.
 */
type CodeStepProps = {
  step: OffStep;
  index: number;
  verizon: boolean;
  onDial: (code: string) => void;
};

/**
 * Rows are keyed by label where there is one, since two conditions could share a code but not a
 * label. Only the card at index 0 gets the prominent buttons.
 */
export function CodeStep({ step, index, verizon, onDial }: CodeStepProps) {
  return (
    <StepCard step={step} index={index}>
      {step.codes.map((entry) => (
        <CodeRow
          key={entry.label ?? entry.code}
          step={step}
          entry={entry}
          verizon={verizon}
          prominent={index === 0}
          onDial={() => onDial(entry.code)}
        />
      ))}
    </StepCard>
  );
}

type ConfirmStepProps = {
  setup: ForwardSetup;
  tests: ForwardTests;
  index: number;
  /** The line wouldn't hear calls that are still forwarded: that none comes to it shows nothing. */
  unheard?: boolean;
};

/** Tells only of a check made in this visit: an earlier one may no longer hold. */
export function ConfirmStep({ setup, tests, index, unheard }: ConfirmStepProps) {
  const { label, error, notice } = offCheckStatus(tests.startedHere ? tests.latest : undefined);
  const title = 'Confirm it’s off';
  // Two cases in which our call would prove nothing, so the owner is asked to call. The second
  // needs a connection: while offline, a missing source isn't taken as final, and the button
  // stays, disabled, with the note to reconnect.
  if (unheard || (setup.connected && !setup.source)) {
    return <StepCard step={{ title, detail: confirmOffYourself(setup.number) }} index={index} />;
  }
  const step = { title, detail: confirmOffDetail(platform, setup.number) };
  // The button waits for any running test of the line, not just one of this number. The first
  // status text tells how the check went and the second why a test couldn't start or stop, so
  // neither hides the other.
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
      <StatusText error={tests.error} notice={setup.connected ? null : 'Reconnect to test.'} />
    </StepCard>
  );
}

type StepProps = { step: { title: string; detail: string; optional?: boolean }; index: number };

/**
 * Children go below the detail. The check that owners make themselves passes none, so that card
 * ends with its text.
 */
function StepCard({ step, index, children }: PropsWithChildren<StepProps>) {
  return (
    <Card>
      <StepHead step={step} index={index} />
      <OptionalText text={step.detail} variant={look.rowDetail} />
      {children}
    </Card>
  );
}

/**
 * The "If needed" mark doesn't shrink, so a long title gives way to it. The check's step has no
 * `optional` and never shows the mark.
 */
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

/**
 * Turns the zero-based index into the number people see: 0 becomes 1 and is the only one tinted.
 * Where an app's text replaces the codes, the check has index 1, so no circle is tinted.
 */
function StepNumber({ index }: { index: number }) {
  const { colors } = useTokens();
  const first = index === 0;
  return (
    <ShapeFace shape="circle" size={40} color={first ? colors.tint : colors.fillSecondary}>
      <T variant="footnote" weight="700" color={first ? 'cell' : 'labelSecondary'}>
        {index + 1}
      </T>
    </ShapeFace>
  );
}

type CodeRowProps = {
  step: OffStep;
  entry: OffCode;
  prominent: boolean;
  verizon: boolean;
  onDial: () => void;
};

/**
 * A labelled code is one of several on its card and gets the small well. The first card's rows
 * have more space, to suit their larger button.
 */
function CodeRow(props: CodeRowProps) {
  const { code, label } = props.entry;
  return (
    <View style={{ gap: props.prominent ? 12 : 4 }}>
      <OptionalText text={label} variant="labelLarge" color="label" />
      <CodeWell code={code} small={label !== undefined} />
      <Row style={{ justifyContent: 'flex-end' }}>
        <ResetResult step={props.step} verizon={props.verizon} />
        <CodeButton prominent={props.prominent} onPress={props.onDial} />
      </Row>
    </View>
  );
}

/** What the phone answers to the code that turns everything off. */
function ResetResult({ step, verizon }: { step: OffStep; verizon: boolean }) {
  // The other codes get no such line. Without it the dial button still sits at the right, as the
  // row aligns its content to the end.
  if (step.id !== 'reset') return null;
  return <OptionalText text={resetResult(verizon)} variant="bodySmall" style={{ flex: 1 }} />;
}

/**
 * Only the first card gets the full dial button; later ones are smaller, so that the code to start
 * with stands out.
 */
function CodeButton({ prominent, onPress }: { prominent: boolean; onPress: () => void }) {
  return prominent ? (
    <DialButton onPress={onPress} />
  ) : (
    <Button secondary size="xs" label="Dial" onPress={onPress} />
  );
}

/** In place of codes, for a carrier that forwards through its own app. */
export function AppSteps({ text }: { text: string }) {
  return (
    <Card>
      <T>{text}</T>
    </Card>
  );
}
