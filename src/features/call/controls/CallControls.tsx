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
import { endColors } from './callButtonColors';
import { controlsKey } from './controlsKey';

const PER_ROW = 3;

type CallControlsProps = {
  controls: readonly LiveControl[];
  end?: { label: string; onPress(): void };
  /** Touches pass by the end button. A key or a screen reader still presses it. */
  endHeldBack?: boolean;
  compact: boolean;
};

/** The grid of a live call above its end button. A new word in the transcript doesn't redraw it. */
export function CallControls({ controls, end, endHeldBack, compact }: CallControlsProps) {
  const onEnd = useLatestHandler(() => end?.onPress());
  return (
    <ControlGrid
      controls={controls}
      contentKey={controlsKey(controls)}
      endLabel={end?.label}
      endHeldBack={endHeldBack}
      compact={compact}
      onPress={useControlPress(controls)}
      onEnd={onEnd}
    />
  );
}

export function useControlPress(controls: readonly LiveControl[]) {
  return useLatestHandler((id: LiveControlId) => controls.find((one) => one.id === id)?.onPress());
}

type ControlGridProps = Omit<CallControlsProps, 'end'> & {
  contentKey: string;
  endLabel?: string;
  onPress(id: LiveControlId): void;
  onEnd(): void;
};

const showsTheSame = (one: ControlGridProps, other: ControlGridProps) =>
  one.contentKey === other.contentKey &&
  one.endLabel === other.endLabel &&
  one.endHeldBack === other.endHeldBack &&
  one.compact === other.compact;

const ControlGrid = memo(function ControlGrid(props: ControlGridProps) {
  const { controls, endLabel, endHeldBack, compact, onPress, onEnd } = props;
  const tokens = useTokens();
  const rows = [controls.slice(0, PER_ROW), controls.slice(PER_ROW)].filter(({ length }) => length);
  return (
    <View style={{ alignItems: 'center', gap: compact ? 12 : 16 }}>
      {rows.map((controlsOfRow, place) => (
        <View key={place} style={{ flexDirection: 'row', justifyContent: 'center', width: '100%' }}>
          {controlsOfRow.map((control) => (
            <View
              key={control.id}
              style={{ width: `${100 / PER_ROW}%`, alignItems: 'center', gap: 8 }}
            >
              <ControlButton
                {...control}
                size={compact ? 64 : 72}
                onPress={() => onPress(control.id)}
              />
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
            </View>
          ))}
        </View>
      ))}
      {endLabel ? (
        <GlyphButton
          label={endLabel}
          glyph="call_end"
          filled
          colors={endColors(tokens)}
          size={compact ? 72 : 96}
          glyphSize={compact ? 28 : 32}
          onPress={onEnd}
          style={{ width: compact ? 168 : 200, pointerEvents: endHeldBack ? 'none' : 'auto' }}
        />
      ) : null}
    </View>
  );
}, showsTheSame);

const controlGlyphs: Record<LiveControlId, GlyphName> = {
  mute: 'mic_off',
  keypad: 'dialpad',
  audio: 'volume_up',
  recording: 'fiber_manual_record',
  assistant: 'graphic_eq',
  more: 'more_horiz',
};

const filledWhileOn: GlyphName[] = ['mic_off', 'volume_up', 'headphones', 'directions_car'];

function ControlButton({ size, ...control }: LiveControl & { size: number }) {
  const { id, label, accessibilityLabel = label, route, active, disabled, onPress } = control;
  const { material } = useTokens();
  const glyph = route ? iconGlyphs[route] : controlGlyphs[id];
  const glyphSize = size >= 72 ? 28 : 24;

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
