/*
 * Works out the colours of a turn card for them, you and the assistant, from the theme tokens and
 * the surface the card lies on. The hook takes that surface from its argument or else from the
 * nearest TurnSurface provider. It computes the palette anew when tokens or surface change.
 */
import { createContext, useContext, useMemo } from 'react';
import type { TurnSpeaker } from '@/presentation';
import { useTokens, withAlpha, type DesignTokens } from '@/ui';

export type TurnTone = { background: string; label: string; text: string; time: string };
export type TurnPalette = Record<TurnSpeaker, TurnTone>;
export type TurnSurfaceName = 'page' | 'card' | 'sheet' | 'poster';

/** What the turn cards inside it lie on. */
export const TurnSurface = createContext<TurnSurfaceName>('page');

export function useTurnPalette(given?: TurnSurfaceName): TurnPalette {
  const tokens = useTokens();
  const around = useContext(TurnSurface);
  const surface = given ?? around;
  return useMemo(() => turnPalette(tokens, surface), [tokens, surface]);
}

function turnPalette({ colors, material, scheme }: DesignTokens, surface: TurnSurfaceName) {
  // A card has the other side's own colour, in which their turns would vanish.
  const onCard = scheme === 'dark' ? colors.fill : colors.cell;
  return {
    them: tone(surface === 'card' ? onCard : colors.them, colors.label),
    you: tone(withAlpha(material.primaryContainer, 0.8), colors.onYouSoft),
    assistant: tone(colors.assistantSoft, colors.onAssistantSoft),
  };
}

/**
 * Label and text share one ink, and the time is that ink at 0.75, so it stays fainter on either
 * scheme.
 */
function tone(background: string, ink: string): TurnTone {
  return { background, label: ink, text: ink, time: withAlpha(ink, 0.75) };
}
