import { useMemo } from 'react';
import { View } from 'react-native';
import Animated, { type CSSTransitionProperties } from 'react-native-reanimated';
import { motionTokens } from '../motion';
import { useReducedMotion, useTokens, withAlpha } from '../theme';

/** The colours of a switch that is on and can't be changed. */
export function useSwitchColors() {
  const { hex, stateLayer } = useTokens();
  const { tint, onTint } = hex;
  return useMemo(
    () => ({
      disabledCheckedTrackColor: withAlpha(tint, stateLayer.disabledContent),
      disabledCheckedThumbColor: onTint,
    }),
    [tint, onTint, stateLayer],
  );
}

export type MaterialSwitchProps = { value: boolean; disabled?: boolean };

/** A Material switch that only shows a value: what it stands in is pressed and read out. */
export function MaterialSwitch({ value, disabled = false }: MaterialSwitchProps) {
  const still = useReducedMotion();
  const colors = useColors(value, disabled);
  const thumb = value ? 24 : 16;
  const transition: CSSTransitionProperties = {
    transitionProperty: ['transform', 'width', 'height', 'backgroundColor', 'borderColor'],
    transitionDuration: still ? 0 : motionTokens.duration.quick,
  };
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={{ pointerEvents: 'none' }}
    >
      <Animated.View
        style={[
          {
            width: 52,
            height: 32,
            borderRadius: 16,
            borderWidth: 2,
            justifyContent: 'center',
            backgroundColor: colors.track,
            borderColor: colors.border,
          },
          transition,
        ]}
      >
        <Animated.View
          style={[
            {
              width: thumb,
              height: thumb,
              borderRadius: 12,
              backgroundColor: colors.thumb,
              transform: [{ translateX: value ? 22 : 6 }],
            },
            transition,
          ]}
        />
      </Animated.View>
    </View>
  );
}

function useColors(value: boolean, disabled: boolean) {
  const { material, stateLayer } = useTokens();
  const { disabledCheckedTrackColor, disabledCheckedThumbColor } = useSwitchColors();
  if (value) {
    return disabled
      ? {
          track: disabledCheckedTrackColor,
          border: 'transparent',
          thumb: disabledCheckedThumbColor,
        }
      : { track: material.primary, border: material.primary, thumb: material.onPrimary };
  }
  const faint = (color: string) => withAlpha(color, stateLayer.disabledContainer);
  return disabled
    ? {
        track: faint(material.surfaceContainerHighest),
        border: faint(material.onSurface),
        thumb: withAlpha(material.onSurface, stateLayer.disabledContent),
      }
    : {
        track: material.surfaceContainerHighest,
        border: material.outline,
        thumb: material.outline,
      };
}
