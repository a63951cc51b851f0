/*
 * Draws the steps of a test call from top to bottom, with a short line between neighbours. The
 * list is a polite live region, so a screen reader announces changes without cutting off what it
 * is saying. Each step is spoken as one phrase that joins its label and time.
 */
import { Fragment } from 'react';
import { View } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { Glyph, spokenAs, T, useTokens } from '@/ui';
import { look, Row } from '../kit';
import type { TimelineStep } from './testProgress';

const markSize = 20;

const marks = {
  done: { name: 'check_circle', color: 'success' },
  active: { name: 'radio_button_checked', color: 'tint' },
  failed: { name: 'cancel', color: 'warning' },
  next: { name: 'radio_button_unchecked', color: 'labelTertiary' },
  assistant: { name: 'graphic_eq', color: 'assistant' },
} as const;

export function Timeline({ steps }: { steps: readonly TimelineStep[] }) {
  return (
    <LiveView aria-live="polite">
      {steps.map((step, index) => (
        <Fragment key={step.key}>
          {index > 0 && <Connector />}
          <Step step={step} />
        </Fragment>
      ))}
    </LiveView>
  );
}

function Step({ step: { key, label, state, at } }: { step: TimelineStep }) {
  const { colors } = useTokens();
  // The assistant step keeps its own mark in whatever state it is. Its label colour still follows
  // the state.
  const mark = marks[key === 'assistant' ? key : state];
  return (
    <View {...spokenAs(at ? `${label}, ${at}` : label)}>
      <Row>
        <Glyph name={mark.name} filled size={markSize} color={colors[mark.color]} />
        <T
          variant={look.rowDetail}
          color={state === 'next' ? 'labelSecondary' : 'label'}
          style={{ flex: 1 }}
        >
          {label}
        </T>
        {at && (
          <T variant="footnote" tabular color="labelSecondary">
            {at}
          </T>
        )}
      </Row>
    </View>
  );
}

function Connector() {
  const { colors } = useTokens();
  return (
    <View
      style={{
        width: 2,
        height: 12,
        marginVertical: 2,
        marginStart: markSize / 2 - 1,
        backgroundColor: colors.separator,
      }}
    />
  );
}
