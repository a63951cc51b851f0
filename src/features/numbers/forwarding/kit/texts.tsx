/*
 * Text pieces that the forwarding pages share. `OptionalText` is the base for `Footnote` and the
 * detail of `RowText`, so callers can pass wording that may be missing without testing it first.
 */
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T, type ThemedTextProps } from '@/ui';
import { look } from './look';

type OptionalTextProps = Pick<ThemedTextProps, 'variant' | 'color' | 'style'> & { text?: string };

export function OptionalText({
  text,
  variant = 'footnote',
  color = 'labelSecondary',
  style,
}: OptionalTextProps) {
  // An empty string counts as missing too. Returning null leaves no empty element, which would
  // still take up a gap in its parent.
  if (!text) return null;
  return (
    <T variant={variant} color={color} style={style}>
      {text}
    </T>
  );
}

export function Footnote({ text }: { text?: string }) {
  return <OptionalText text={text} style={{ paddingHorizontal: look.inset }} />;
}

type RowTextProps = Pick<ThemedTextProps, 'variant'> & { title: string; detail?: string };

/** Takes the free width of its row. */
export function RowText({ title, detail, variant = look.rowTitle }: RowTextProps) {
  // Growing fills the space before a control at the end of the row; shrinking makes a long title
  // wrap instead of pushing that control out.
  return (
    <View style={{ flexGrow: 1, flexShrink: 1, gap: 2 }}>
      <T variant={variant}>{title}</T>
      <OptionalText text={detail} variant={look.rowDetail} />
    </View>
  );
}

/**
 * At least 44 high, with 8 more above and below from `hitSlop`, so the touch area is about 60.
 * `alignSelf` keeps it from stretching across the parent.
 */
export function TextLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={8}
      onPress={onPress}
      style={({ pressed }) => ({
        minHeight: 44,
        alignSelf: 'flex-start',
        justifyContent: 'center',
        opacity: pressed ? 0.6 : 1,
      })}
    >
      <T variant={look.link} weight="600" color="tintText">
        {label}
      </T>
    </Pressable>
  );
}
