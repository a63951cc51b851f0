/*
 * Hands one record of colours, type and measures to the components through a React context. The
 * provider holds a look, the Material roles read for a platform and scheme, and derives the tokens
 * from it, so readers get a new record only with a new look. A look is read again when the props
 * change and when the Material scheme subscription fires. Where the system's roles cannot be had
 * in full, the baseline of the scheme takes their place.
 */
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from 'react';
import type { TextStyle } from 'react-native';
import type { ColorScheme } from '@/platform/display';
import { familiesHoldWeights } from '@/platform/displayFace';
import { materialColorRoles, type ColorRoles } from './colorRoles';
import { withAlpha } from './colorText';
import { materialBaseline, materialRoleNames, type MaterialRoles } from './materialRoles';
import { hostSeedColor, readMaterialScheme, subscribeMaterialScheme } from './materialScheme';
import { elevation, radius, space, stateLayer, touchTarget } from './measures';
import {
  heroFaceByWeight,
  heroFaceOfEveryWeight,
  tabularFigures,
  typeScale,
  type TypeScale,
} from './typeScale';

export type DesignTokens = Readonly<{
  platform: 'android';
  scheme: ColorScheme;
  colors: ColorRoles;
  /** The same colours, where a plain colour text is needed. */
  hex: ColorRoles;
  material: MaterialRoles;
  /** The seed for native Material controls, where the system has no colours of its own. */
  hostSeedColor: string | undefined;
  increasedContrast: boolean;
  ripple: string;
  type: TypeScale;
  tabular: TextStyle;
  space: typeof space;
  radius: typeof radius;
  elevation: (typeof elevation)[ColorScheme];
  stateLayer: typeof stateLayer;
  touchTarget: number;
}>;

/**
 * Its identity is the key of the tokens' memo, so a new record means new tokens even when the
 * contents are equal.
 */
type Look = { platform: 'android'; scheme: ColorScheme; roles: MaterialRoles };

/**
 * Built once as the module loads, so all token records share this scale.
 */
const type = typeScale(familiesHoldWeights ? heroFaceOfEveryWeight : heroFaceByWeight);

export const TokensContext = createContext<DesignTokens | undefined>(undefined);

export function useTokens(): DesignTokens {
  const tokens = useContext(TokensContext);
  if (!tokens) throw new Error('Design tokens require ThemeProvider');
  return tokens;
}

export function TokensProvider({
  platform,
  scheme,
  children,
}: {
  platform: 'android';
  scheme: ColorScheme;
  children: ReactNode;
}) {
  // Given as a function, so that the system's colours are read on the first draw and not on each
  // one.
  const [held, hold] = useState(() => readLook(platform, scheme));
  let look = held;
  // Read in the same draw, so that no frame shows the new scheme in the old colours.
  if (held.platform !== platform || held.scheme !== scheme) {
    look = readLook(platform, scheme);
    // React draws the provider again at once with this look. By then held matches the props, so
    // the condition does not loop.
    hold(look);
  }
  // An updater gets the look held at that moment, though the effect runs only once. When it
  // returns the same look, the tokens stay as they are.
  useEffect(() => subscribeMaterialScheme(() => hold(refreshed)), []);
  const tokens = useMemo(() => designTokens(look), [look]);
  return <TokensContext value={tokens}>{children}</TokensContext>;
}

function readLook(platform: 'android', scheme: ColorScheme): Look {
  return { platform, scheme, roles: readMaterialScheme(scheme) ?? materialBaseline[scheme] };
}

/** The look under the system's colours of now: the same record while they are the same. */
function refreshed(look: Look): Look {
  const now = readLook(look.platform, look.scheme);
  // Compared role by role, because each successful read builds a new object.
  const same = materialRoleNames.every((name) => now.roles[name] === look.roles[name]);
  return same ? look : now;
}

function designTokens({ platform, scheme, roles }: Look): DesignTokens {
  // The label among these has to be a hex colour, as withAlpha throws on any other when it makes
  // the ripple.
  const colors = materialColorRoles(scheme, roles);
  return {
    platform,
    scheme,
    colors,
    hex: colors,
    material: roles,
    hostSeedColor,
    increasedContrast: false,
    ripple: withAlpha(colors.label, stateLayer.pressed),
    type,
    tabular: tabularFigures,
    space,
    radius,
    elevation: elevation[scheme],
    stateLayer,
    touchTarget,
  };
}
