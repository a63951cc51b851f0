/*
 * Shows the test calls of one forwarding setup: the latest call as a timeline, or a button to make
 * the first one, above a row for each condition that the scope allows. The components keep no
 * state of their own. They draw what the tests object holds at each render, and presses go back to
 * its start and stop. A row's control follows the state that conditionRow derives from the
 * condition's last result, the verified list and the current time.
 */
import { View } from 'react-native';
import type { RedirectTestCondition } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { Button, spokenAs, T, type GlyphName } from '@/ui';
import { clockTime } from '../formats';
import { Card, look, OptionalText, Row, RowGlyph, RowText, Section, StatusChip } from '../kit';
import type { ForwardSetup } from '../setup/useForwardSetup';
import {
  conditionTexts,
  conditionTitle,
  optionalTestsNote,
  testConditions,
  testSectionTitle,
} from './testConditions';
import { conditionRow, testTimeline, type ConditionState } from './testProgress';
import { Timeline } from './Timeline';
import type { ForwardTests } from './useForwardTests';

type TestsProps = { setup: ForwardSetup; tests: ForwardTests };

const conditionGlyphs: Record<RedirectTestCondition, GlyphName> = {
  'no-answer': 'schedule',
  busy: 'call_end',
  unreachable: 'flight',
};

/**
 * Gates the buttons that start a call, not Stop, so a running test can still be stopped while the
 * connection is down.
 */
const cannotStart = ({ setup, tests }: TestsProps) => !setup.connected || tests.active;

export function TestIt(props: TestsProps) {
  const { setup, tests } = props;
  const { scope } = setup.progress;
  // Without a plan the unreachable test is offered, so a scope other than 'every' then gets three
  // rows. With 'every' the plan makes no difference and there is one row.
  const conditions = testConditions(scope, setup.plan?.unreachable ?? true);
  return (
    <View style={{ gap: 20 }}>
      <TestCallCard {...props} />
      <Section title={testSectionTitle(scope)} footer={optionalTestsNote(conditions)}>
        <Card style={{ gap: 16 }}>
          {conditions.map((condition) => (
            <ConditionRow key={condition} condition={condition} {...props} />
          ))}
        </Card>
      </Section>
      <StatusText error={tests.error} notice={setup.connected ? null : 'Reconnect to test.'} />
    </View>
  );
}

function TestCallCard(props: TestsProps) {
  const { latest, now } = props.tests;
  return (
    <Card raised>
      <Row>
        <RowText variant={look.cardTitle} title="Test call" />
        <OptionalText text={latest && clockTime(latest.startedAt)} />
      </Row>
      {latest ? (
        <Timeline steps={testTimeline(latest, props.setup.number, now)} />
      ) : (
        <CallMyVizez {...props} />
      )}
    </Card>
  );
}

/**
 * Takes the timeline's place until there is a latest test. It starts 'no-answer', the one
 * condition that testConditions offers for every scope.
 */
function CallMyVizez(props: TestsProps) {
  return (
    <>
      <OptionalText text={conditionTexts['no-answer'].hint} variant={look.rowDetail} />
      <Button
        fill
        onceSeen
        glyph="call"
        label="Call my phone"
        disabled={cannotStart(props)}
        onPress={() => void props.tests.start('no-answer')}
      />
    </>
  );
}

function ConditionRow({ condition, ...props }: TestsProps & { condition: RedirectTestCondition }) {
  const { results, verified, now, start, stop } = props.tests;
  const title = conditionTitle(condition, props.setup.progress.scope);
  const state = conditionRow({ condition, test: results[condition], verified, now });
  return (
    <Row>
      <RowGlyph name={conditionGlyphs[condition]} />
      <View style={{ flex: 1 }}>
        <RowText title={title} detail={state.detail} />
      </View>
      <RowControl
        state={state}
        title={title}
        disabled={cannotStart(props)}
        onTest={() => void start(condition)}
        onStop={stop}
      />
    </Row>
  );
}

type TestButtonProps = { title: string; disabled: boolean; onTest: () => void };

type RowControlProps = TestButtonProps & { state: ConditionState; onStop: () => void };

/**
 * The rest of the props goes unchanged to TestButton, so the three states that offer a test share
 * one button and one disabled rule.
 */
function RowControl({ state, onStop, ...test }: RowControlProps) {
  switch (state.status) {
    case 'works':
      // Carriers and plans change: what worked once can be tested again.
      return (
        <View style={{ alignItems: 'flex-end', gap: 8 }}>
          <StatusChip label="Works" tone="good" />
          <TestButton {...test} />
        </View>
      );
    case 'waiting':
      return <Countdown seconds={state.wait} />;
    case 'running':
      return <Button secondary size="xs" label="Stop" onPress={onStop} />;
    // The button stays in place but disabled, so a second press can't ask to stop the same test
    // again.
    case 'stopping':
      return <Button secondary size="xs" label="Stopping…" disabled onPress={onStop} />;
    case 'failed':
    case 'untested':
      return <TestButton {...test} />;
  }
}

/**
 * Each row shows the same word, so the accessibility label adds the title, as in "Test Declined".
 * The button can appear where Stop was a moment ago, and onceSeen keeps a press meant for Stop
 * from starting another call.
 */
function TestButton({ title, disabled, onTest }: TestButtonProps) {
  return (
    <Button
      secondary
      size="xs"
      label="Test"
      accessibilityLabel={`Test ${title}`}
      onceSeen
      disabled={disabled}
      onPress={onTest}
    />
  );
}

/**
 * The bare number means little when read aloud, so the view is spoken as a whole sentence.
 */
function Countdown({ seconds }: { seconds: number }) {
  return (
    <View {...spokenAs(`Calling in ${seconds} seconds`)}>
      <T variant="title3" tabular color="tintText">
        {seconds}
      </T>
    </View>
  );
}
