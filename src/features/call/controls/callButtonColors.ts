/*
 * Takes the container and content colours of the accept and end buttons from the theme.
 */
import type { ButtonColors, DesignTokens } from '@/ui';

export const acceptColors = ({ colors }: DesignTokens): ButtonColors => ({
  container: colors.callAccept,
  content: colors.onCallAccept,
});

export const endColors = ({ colors }: DesignTokens): ButtonColors => ({
  container: colors.callEnd,
  content: colors.onCallEnd,
});
