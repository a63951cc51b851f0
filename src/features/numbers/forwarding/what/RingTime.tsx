/*
 * Shows how long the phone rings before a call is forwarded, with notes about it. RingTimeArea
 * decides from the setup whether there is a choice and which notes apply. RingTime only draws the
 * options and passes the tapped one on, so the selection moves when the setup returns with new
 * seconds.
 */
import { View } from 'react-native';
import type { ForwardingRingSeconds } from '@/domain';
import { ButtonGroup, useFontScale, type ButtonGroupItem } from '@/ui';
import { selectAssistantAnswers, useVizezState } from '@/workspace';
import { carrierWords, secondsLabel } from '../formats';
import { Footnote, Section } from '../kit';
import { ringTimeChoice, ringTimeOptions } from '../setup/setupChoices';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { ringTimeNote, verizonNotes } from './whatWording';

export function RingTimeArea({ setup }: { setup: ForwardSetup }) {
  const assistantAnswers = useVizezState(selectAssistantAnswers);
  // When every call is forwarded there is no unanswered ringing to time. The return stands after
  // the hook, which has to run on each render.
  if (setup.progress.scope === 'every') return null;
  const { ringTimes, ringSeconds: seconds } = setup;
  const carrier = carrierWords(setup.carrier.name);
  // A carrier without ring times gets no buttons but still its note, which is told whether the
  // buttons are there.
  const stepper = ringTimes.length > 0;
  const notes = setup.carrier.verizon
    ? verizonNotes(carrier, assistantAnswers)
    : [ringTimeNote({ stepper, seconds, carrier }, assistantAnswers)];
  return (
    <View style={{ gap: 8 }}>
      {stepper && (
        <RingTime
          seconds={seconds}
          options={ringTimes}
          onChange={setup.setRingSeconds}
          disabled={setup.saving.busy}
        />
      )}
      {notes.map((note) => (
        <Footnote key={note} text={note} />
      ))}
    </View>
  );
}

type RingTimeProps = {
  seconds: number;
  options: readonly number[];
  onChange: (seconds: ForwardingRingSeconds) => void;
  disabled?: boolean;
};

/**
 * The selected option is the one equal to `seconds`; if none is equal, none is marked. The
 * selection is also spoken, because the tone alone wouldn't tell a screen reader.
 */
export function RingTime({ seconds, options, onChange, disabled = false }: RingTimeProps) {
  const items = ringTimeOptions(options).map((option): ButtonGroupItem => ({
    key: String(option),
    label: secondsLabel(option),
    tone: option === seconds ? 'primary' : 'tonal',
    disabled,
    accessibilityLabel: `${option} seconds${option === seconds ? ', selected' : ''}`,
    // Takes the plain number back to a value of the type that onChange accepts.
    onPress: () => onChange(ringTimeChoice(options, option)),
  }));
  // In large type, six labels don't fit side by side.
  const perRow = useFontScale() > 1.15 ? 3 : items.length;
  // Six options at a font scale of 1.3 make two rows of three. At 1.0 perRow is 6, so the first
  // group holds them all and the second is left out.
  return (
    <Section title="Ring time">
      <View role="radiogroup" aria-label="Ring time" style={{ gap: 2 }}>
        <ButtonGroup size="s" items={items.slice(0, perRow)} />
        {items.length > perRow && <ButtonGroup size="s" items={items.slice(perRow)} />}
      </View>
    </Section>
  );
}
