export { accessibilityKnown, useReducedMotion, useReducedTransparency } from './accessibility';
export {
  colorRoles,
  contrastColor,
  materialColorRoles,
  materialLineTonals,
  materialSemantics,
  subscribeIncreasedContrast,
  type ColorRole,
  type ColorRoles,
} from './colorRoles';
export { composite, hexByte, parseColor, withAlpha } from './colorText';
export {
  materialBaseline,
  materialRoleNames,
  materialSeed,
  type MaterialRole,
  type MaterialRoles,
} from './materialRoles';
export { hostSeedColor, readMaterialScheme, subscribeMaterialScheme } from './materialScheme';
export { stateLayer } from './measures';
export { legacyPalette, type Palette } from './palette';
export { createStyles, type ScreenStyles } from './screenStyles';
export {
  glassViews,
  liquidGlass,
  ThemeProvider,
  useRaisedFill,
  useTheme,
  type VizezTheme,
} from './theme';
export { TokensContext, TokensProvider, useTokens, type DesignTokens } from './tokens';
export { fontFamily, googleSansFlexFiles } from './typefaces';
export { tabularFigures, typeScale, type TypeScale, type TypeStyleName } from './typeScale';
export {
  useFontScale,
  useLargeRows,
  useReadableWidth,
  useWindowAtLeast,
  useWindowSizeClass,
  type WindowSizeClass,
} from './windowSize';
