import { createContext, useContext, useEffect, useMemo, type ReactNode } from 'react';
import { useSystemScheme } from '@/platform/display';
import { declareDisplayFace } from '@/platform/displayFace';
import { legacyPalette, type Palette } from './palette';
import { createStyles, type ScreenStyles } from './screenStyles';
import { TokensProvider, useTokens } from './tokens';
import { fontFamily } from './typefaces';

export type VizezTheme = Readonly<{
  c: Palette;
  s: ScreenStyles;
  android: boolean;
  dark: boolean;
}>;

/** Whether the platform draws glass; the kit draws its opaque forms without it. */
export const liquidGlass = false;
export const glassViews = false;

const ThemeContext = createContext<VizezTheme | undefined>(undefined);

/** The palette and the shared styles of the screens. */
export function useTheme(): VizezTheme {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('Vuvov UI requires ThemeProvider');
  return theme;
}

/** The fill of raised controls. */
export const useRaisedFill = (): string => useTheme().c.raised;

/** The one source of every visual value: mounted once, around all that draws. */
export function ThemeProvider({ children }: { children: ReactNode }) {
  useEffect(() => declareDisplayFace(fontFamily.googleSansFlex), []);
  return (
    <TokensProvider platform="android" scheme={useSystemScheme()}>
      <PaletteProvider>{children}</PaletteProvider>
    </TokensProvider>
  );
}

function PaletteProvider({ children }: { children: ReactNode }) {
  const { hex, scheme } = useTokens();
  const theme = useMemo(() => {
    const c = legacyPalette(hex, scheme);
    return { c, s: createStyles(c, true), android: true, dark: scheme === 'dark' };
  }, [hex, scheme]);
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
