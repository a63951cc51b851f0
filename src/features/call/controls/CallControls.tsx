/*
 * Lays out the buttons of a live call in one or two rows and passes each press to the control it
 * belongs to. CallControls boils the controls down to a text key, and the memoised grid redraws
 * when that key or the layout changes. Presses travel back as an id, which is looked up among the
 * controls, so the grid needs no handler of theirs. ControlButton then chooses between a switch
 * and a plain button.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { useLatestHandler } from '@/state';
import {
  ContentGlyph,
  GlyphButton,
  iconGlyphs,
  T,
  ToggleButton,
  useTokens,
  type GlyphName,
} from '@/ui';
import type { LiveControl, LiveControlId } from '../model/liveControls';
import { controlsKey } from './controlsKey';

const PER_ROW = 3;

type CallControlsProps = {
  controls: readonly LiveControl[];
  compact: boolean;
  /** There is no room for two rows, nor for names. */
  inOneRow: boolean;
};

/** The grid of a live call. A new word in the transcript doesn't redraw it. */
export function CallControls(props: CallControlsProps) {
  const { controls } = props;
  return (
    <ControlGrid
      {...props}
      contentKey={controlsKey(controls)}
      onPress={useControlPress(controls)}
    />
  );
}

/**
 * The grid ignores changed handlers, so a press must find its control at that moment instead of
 * using one bound while drawing. An id that is no longer in the list does nothing.
 */
export function useControlPress(controls: readonly LiveControl[]) {
  return useLatestHandler((id: LiveControlId) => controls.find((one) => one.id === id)?.onPress());
}

type ControlGridProps = CallControlsProps & {
  contentKey: string;
  onPress(id: LiveControlId): void;
};

/**
 * Compares what is drawn and leaves out `controls` and `onPress`. Anything new that the grid shows
 * must enter the content key or this list, or the grid keeps its old look.
 */
const showsTheSame = (one: ControlGridProps, other: ControlGridProps) =>
  one.contentKey === other.contentKey &&
  one.compact === other.compact &&
  one.inOneRow === other.inOneRow;

const ControlGrid = memo(function ControlGrid(props: ControlGridProps) {
  const { controls, compact, inOneRow, onPress } = props;
  const { touchTarget } = useTokens();
  // In one row every control shares the width equally: five get 20% each. The names below are then
  // dropped, and the buttons' accessibility labels still carry them.
  const perRow = inOneRow ? controls.length : PER_ROW;
  const size = inOneRow ? touchTarget : compact ? 64 : 72;
  // The second row takes all that remains, so two rows hold six controls and a seventh would
  // overrun the width. In one row the second slice is empty, and the filter keeps it from adding a
  // gap.
  const rows = [controls.slice(0, perRow), controls.slice(perRow)].filter(({ length }) => length);
  return (
    <View style={{ alignItems: 'center', gap: compact ? 12 : 16 }}>
      {rows.map((controlsOfRow, place) => (
        <View key={place} style={{ flexDirection: 'row', justifyContent: 'center', width: '100%' }}>
          {controlsOfRow.map((control) => (
            <View
              key={control.id}
              style={{ width: `${100 / perRow}%`, alignItems: 'center', gap: 8 }}
            >
              <ControlButton {...control} size={size} onPress={() => onPress(control.id)} />
              {!inOneRow && (
                <T
                  aria-hidden
                  variant="labelMedium"
                  align="center"
                  color={control.disabled ? 'labelSecondary' : 'label'}
                  numberOfLines={2}
                  style={{ alignSelf: 'stretch' }}
                >
                  {control.label}
                </T>
              )}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}, showsTheSame);

/**
 * Being a Record over LiveControlId, this won't compile until a new id has a glyph.
 */
const controlGlyphs: Record<LiveControlId, GlyphName> = {
  mute: 'mic_off',
  keypad: 'dialpad',
  audio: 'volume_up',
  recording: 'fiber_manual_record',
  assistant: 'graphic_eq',
  more: 'more_horiz',
};

/**
 * These are filled while their control is active. The recording glyph isn't listed because it is
 * filled in both states.
 */
const filledWhileOn: GlyphName[] = ['mic_off', 'volume_up', 'headphones', 'directions_car'];

function ControlButton({ size, ...control }: LiveControl & { size: number }) {
  const { id, label, accessibilityLabel = label, route, active, disabled, onPress } = control;
  const { material } = useTokens();
  // A control with a route shows the icon of that route, so the glyph follows where the sound
  // goes.
  const glyph = route ? iconGlyphs[route] : controlGlyphs[id];
  const glyphSize = size >= 72 ? 28 : 24;

  // These two are plain buttons and not switches. Being active changes their colours only and
  // isn't announced as a checked state.
  if (id === 'assistant' || id === 'more') {
    const colors = active
      ? { container: material.tertiaryContainer, content: material.onTertiaryContainer }
      : { container: material.surfaceContainerHighest, content: material.onSurface };
    const look = { glyph, glyphSize, size, colors };
    return (
      <GlyphButton {...look} label={accessibilityLabel} disabled={disabled} onPress={onPress} />
    );
  }
  return (
    <ToggleButton
      // A switch says by itself whether it is on, so its name must not turn with it.
      accessibilityLabel={id === 'mute' ? 'Mute' : accessibilityLabel}
      checked={active}
      disabled={disabled}
      onPress={onPress}
      minHeight={size}
      style={{ width: size }}
    >
      <ContentGlyph
        name={glyph}
        size={glyphSize}
        filled={id === 'recording' || (active && filledWhileOn.includes(glyph))}
      />
    </ToggleButton>
  );
}
