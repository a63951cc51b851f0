import type { MaterialRole, MaterialRoles } from '../theme';

export type ActionTone = 'primary' | 'tonal' | 'tertiary' | 'outlined' | 'text';

/** Where a Material button takes its colours from. */
type ButtonKind = { container?: MaterialRole; content: MaterialRole; outline?: MaterialRole };

export type ButtonColors = { container?: string; content: string; outline?: string };

const filledButton: ButtonKind = { container: 'primary', content: 'onPrimary' };
const tonalButton: ButtonKind = {
  container: 'secondaryContainer',
  content: 'onSecondaryContainer',
};
const outlinedButton: ButtonKind = { content: 'primary', outline: 'outlineVariant' };
const textButton: ButtonKind = { content: 'primary' };

/** The Material button under each tone. */
export const toneControls: Record<ActionTone, ButtonKind> = {
  primary: filledButton,
  tonal: tonalButton,
  tertiary: filledButton,
  outlined: outlinedButton,
  text: textButton,
};

export const actionTone = ({
  tone,
  secondary,
}: {
  tone?: ActionTone;
  secondary?: boolean;
}): ActionTone => tone ?? (secondary ? 'tonal' : 'primary');

/** The colours that a tone sets over those of its button; most set none. */
export function toneColors(
  tone: ActionTone,
  destructive: boolean,
  material: MaterialRoles,
): ButtonColors | undefined {
  if (destructive) return { container: material.error, content: material.onError };
  if (tone === 'tertiary') {
    return { container: material.tertiaryContainer, content: material.onTertiaryContainer };
  }
  return tone === 'outlined' ? { content: material.onSurfaceVariant } : undefined;
}

/** All colours of a button. A destructive one is filled whatever its tone. */
export function buttonColors(
  tone: ActionTone,
  destructive: boolean,
  material: MaterialRoles,
): ButtonColors {
  const { container, content, outline } = destructive ? filledButton : toneControls[tone];
  return {
    container: container && material[container],
    content: material[content],
    outline: outline && material[outline],
    ...toneColors(tone, destructive, material),
  };
}

export const toneContentColor = (
  tone: ActionTone,
  destructive: boolean,
  material: MaterialRoles,
): string => buttonColors(tone, destructive, material).content;
