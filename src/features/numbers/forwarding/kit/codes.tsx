/*
 * Shows a code in monospace, either in a padded well where it can be selected or as a plain line
 * in a folded card.
 */
import { View } from 'react-native';
import { spokenAs, T, useTokens } from '@/ui';
import { OptionalText } from './texts';

const monospace = { fontFamily: 'monospace' };

/** A screen reader speaks the code sign by sign, or it would skip "*" and "#". */
export function CodeWell({ code, small = false }: { code: string; small?: boolean }) {
  const { colors, space } = useTokens();
  // For "*71" the spoken text is "Code * 7 1", while the text on screen stays unspaced.
  return (
    <View
      {...spokenAs(`Code ${code.split('').join(' ')}`)}
      style={{
        paddingHorizontal: space.sm,
        paddingVertical: small ? space.sm : space.lg,
        borderRadius: 14,
        backgroundColor: colors.fillSecondary,
      }}
    >
      <T
        selectable
        variant={small ? 'body' : 'title3'}
        align="center"
        style={[monospace, { letterSpacing: 0.5 }]}
      >
        {code}
      </T>
    </View>
  );
}

/**
 * Draws nothing when the code is missing or empty.
 */
export function CodeLine({ code }: { code?: string }) {
  return <OptionalText text={code} style={monospace} />;
}
