import { DarkTheme, DefaultTheme } from 'expo-router';
import type { DesignTokens } from '../theme';

/** The colours that the navigators draw with where no screen names its own. */
export function navigationTheme({ hex, scheme }: DesignTokens): typeof DefaultTheme {
  return {
    ...(scheme === 'dark' ? DarkTheme : DefaultTheme),
    colors: {
      primary: hex.tint,
      background: hex.groupedBackground,
      card: hex.groupedBackground,
      text: hex.label,
      border: hex.separator,
      notification: hex.destructive,
    },
  };
}
