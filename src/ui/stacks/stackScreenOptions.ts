/*
 * Builds the options that a native stack asks for on each screen, from the theme tokens, the font
 * scale and a table of routes. The hook makes a new resolver only when one of those three changes.
 * Styled records are prepared up front for each listed route and child title, with one more shared
 * by unlisted names. A request then picks a record, lays the options that depend on params over
 * it, and adds a back button where nothing lies beneath.
 */
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import {
  getFocusedRouteNameFromRoute,
  type ParamListBase,
  type RouteProp,
} from 'expo-router/react-navigation';
import { useMemo } from 'react';
import { platformTextStyle } from '@/platform/display';
import { useFontScale, useTokens, type DesignTokens } from '../theme';
import { pageColor } from './pageColors';
import type { StackRoute, StackRoutes } from './stackRoutes';
import { wayBack } from './wayBack';

type Options = NativeStackNavigationOptions;
type StackedScreen = {
  route: RouteProp<ParamListBase>;
  navigation: { getState(): { routes: readonly { key: string }[] } };
};

/**
 * One shared empty table: a literal `{}` as the default would be a new object on every render and
 * defeat the memo below.
 */
const noRoutes: StackRoutes = {};

/** The screen options of a stack whose routes look as the table says. */
export function useStackScreenOptions(
  routes: StackRoutes = noRoutes,
): (screen: StackedScreen) => Options {
  const tokens = useTokens();
  const fontScale = useFontScale();
  return useMemo(() => stackScreenOptions(tokens, routes, fontScale), [tokens, routes, fontScale]);
}

/** Equal routes get the same record each time, so that no header is styled anew for nothing. */
export function stackScreenOptions(
  tokens: DesignTokens,
  routes: StackRoutes,
  fontScale = 1,
): (screen: StackedScreen) => Options {
  const unlisted = styledOptions(tokens, {}, fontScale);
  const listed = new Map(
    Object.entries(routes).map(([name, route]) => {
      const options = styledOptions(tokens, route, fontScale);
      const children = Object.entries(route.childTitles ?? {}).map(
        ([child, title]) => [child, { ...options, title }] as const,
      );
      return [name, { options, children: new Map(children), byParams: route.byParams }];
    }),
  );
  // Both levels are keyed by object identity, so the same pair yields the same merged record. A
  // `byParams` that built a fresh object on each call would get a fresh record too.
  const merged = new WeakMap<Options, WeakMap<Options, Options>>();
  function merge(options: Options, extra: Options | undefined): Options {
    if (!extra) return options;
    const ofOptions = merged.get(options) ?? new WeakMap<Options, Options>();
    const known = ofOptions.get(extra) ?? { ...options, ...extra };
    merged.set(options, ofOptions.set(extra, known));
    return known;
  }

  function optionsOf(route: StackedScreen['route']): Options {
    const entry = listed.get(route.name);
    if (!entry) return unlisted;
    // With no focused child known yet, or one that the table doesn't title, the route's own
    // options apply.
    const child = entry.children.size > 0 ? getFocusedRouteNameFromRoute(route) : undefined;
    const options = entry.children.get(child ?? '') ?? entry.options;
    return merge(options, entry.byParams?.((route.params ?? {}) as Record<string, unknown>));
  }

  return ({ route, navigation }) => {
    const options = optionsOf(route);
    const isLowest = navigation.getState().routes[0]?.key === route.key;
    // The mere presence of the key counts: even a `headerLeft` set to undefined keeps the way back
    // from being added.
    const isStart = route.name === 'index' || 'headerLeft' in options;
    return merge(options, isLowest && !isStart ? wayBack : undefined);
  };
}

function styledOptions(
  tokens: DesignTokens,
  { header, options }: StackRoute,
  fontScale: number,
): Options {
  const { hex, radius, type } = tokens;
  const page = pageColor(tokens, header?.page ?? 'groupedBackground');
  const { fontSize, fontWeight } = type.titleLarge;
  const titleFace = platformTextStyle(
    { fontFamily: 'sans-serif', fontSize, fontWeight },
    fontScale,
  );
  // The route's own options come last and override all the defaults. Detents of [0.5, 1] count 2,
  // so the grabber shows; with one or none it is hidden.
  return {
    // A screen without a title would show the name of its route.
    title: '',
    headerStyle: { backgroundColor: page },
    headerShadowVisible: false,
    headerTintColor: hex.label,
    headerTitleStyle: { color: hex.label, ...titleFace },
    contentStyle: { backgroundColor: page },
    ...(options?.presentation === 'formSheet' && {
      sheetCornerRadius: radius.sheet,
      sheetGrabberVisible: (options.sheetAllowedDetents?.length ?? 0) > 1,
    }),
    ...options,
  };
}
