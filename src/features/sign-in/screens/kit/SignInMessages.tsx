/*
 * Shows help and errors next to the sign-in fields. The message slot holds its height and hands a
 * message to the error row, which pairs an icon with the text. Error text carries the same alert
 * props in both places that show it, so that screen readers announce it.
 */
import { View } from 'react-native';
import { Glyph, T, useFontScale, useTokens } from '@/ui';

/** The line under a field: help, or what went wrong in its place. */
export function SignInSupportingText({ text, error }: { text?: string; error?: string | null }) {
  const { space } = useTokens();
  return (
    <T
      variant="bodySmall"
      color={error ? 'destructive' : 'labelSecondary'}
      {...(error && alert)}
      style={{ minHeight: space.xxxl, marginHorizontal: -space.sm, paddingHorizontal: space.lg }}
    >
      {error ?? text}
    </T>
  );
}

/**
 * Keeps its height without a message, so that nothing moves when one comes. A second line takes the
 * gap below.
 */
export function SignInMessageSlot({ error }: { error?: string | null }) {
  const { space } = useTokens();
  return (
    <View style={{ minHeight: 20 }}>
      {error ? (
        <View style={{ marginBottom: -space.lg }}>
          <SignInError>{error}</SignInError>
        </View>
      ) : null}
    </View>
  );
}

export function SignInError({
  children: message,
  align = 'start',
}: {
  children: string;
  align?: 'start' | 'center';
}) {
  const { colors, space, type } = useTokens();
  // As tall as one line of text at the current font scale. The icon is centred in a box of this
  // height, plus 2, so it stays beside the first line when the message wraps.
  const line = type.footnote.lineHeight * useFontScale();
  const centred = align === 'center';
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'flex-start',
        justifyContent: centred ? 'center' : 'flex-start',
        gap: space.xs + 2,
      }}
    >
      <View style={{ height: line + 2, justifyContent: 'center' }}>
        <Glyph filled name="error" size={16} color={colors.destructive} />
      </View>
      <T
        variant="footnote"
        color="destructive"
        {...alert}
        style={centred ? { flexShrink: 1 } : { flex: 1 }}
      >
        {message}
      </T>
    </View>
  );
}

/**
 * Its users read it while rendering, after the module has run, so it may stand below them.
 */
const alert = { role: 'alert', 'aria-live': 'polite' } as const;
