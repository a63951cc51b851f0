/*
 * Checks what a stack's screens look like for given routes, params and neighbours, along with the
 * sheet height, bar colour and navigation theme that go with them. The real route table and theme
 * tokens are used, while screens are plain objects holding just the fields that the resolver
 * reads.
 */
import { renderHook } from '@testing-library/react-native';
import { ThemeProvider, useTokens, type DesignTokens } from '../theme';
import { briefFraction } from './briefDetents';
import { navigationTheme } from './navigationTheme';
import { scrolledBarStyle } from './pageColors';
import { rootRoutes } from './stackRoutes';
import { stackScreenOptions } from './stackScreenOptions';

/**
 * Filled before the first test, since the tokens come from a hook and need a rendered provider.
 * Read it inside tests only, not while they are being declared.
 */
let tokens: DesignTokens;

beforeAll(() => {
  tokens = renderHook(useTokens, { wrapper: ThemeProvider }).result.current;
});

/** Over Home, unless `beneath` says otherwise. */
const screenOf = (name: string, more: object = {}, beneath = ['home']) => ({
  route: { key: name, name, ...more } as never,
  navigation: { getState: () => ({ routes: [...beneath, name].map((key) => ({ key })) }) },
});
/**
 * Makes a new resolver on each call, with caches of its own. Tests that compare records by
 * identity therefore hold on to one resolver instead.
 */
const optionsOf = (name: string, more?: object) =>
  stackScreenOptions(tokens, rootRoutes)(screenOf(name, more));

test('a page with nothing beneath it brings its own way back', () => {
  const options = stackScreenOptions(tokens, rootRoutes);
  // With an empty `beneath` the screen is itself the first route of the state, which is what asks
  // for a way back.
  const alone = (name: string) => options(screenOf(name, {}, []));
  expect(alone('rules').headerLeft).toBeDefined();
  expect(alone('rules')).toBe(alone('rules'));
  expect(options(screenOf('rules')).headerLeft).toBeUndefined();
  expect(alone('index').headerLeft).toBeUndefined();
});

test('a route that no table lists looks as everywhere', () => {
  const { hex } = tokens;
  expect(optionsOf('chatgpt')).toMatchObject({
    headerStyle: { backgroundColor: hex.groupedBackground },
    headerTintColor: hex.label,
    headerShadowVisible: false,
    contentStyle: { backgroundColor: hex.groupedBackground },
  });
});

test('the sections have the title of the one in front', () => {
  // Imitates the state that a nested navigator leaves on its route: index 0 points at the section
  // in front. Without it, the title falls back to the route's own.
  const contacts = { state: { index: 0, routes: [{ name: 'contacts' }] } };
  expect(optionsOf('(tabs)').title).toBe('Home');
  expect(optionsOf('(tabs)', contacts).title).toBe('Contacts');
});

test('call details open low for a glance, with the same record each time', () => {
  const options = stackScreenOptions(tokens, rootRoutes);
  const screen = screenOf('call-details/[id]', { params: { id: 'c', brief: '1' } });
  const brief = options(screen);
  expect(brief.sheetAllowedDetents).toEqual([expect.any(Number), 1]);
  expect(options(screen)).toBe(brief);
  expect(optionsOf('call-details/[id]')).toMatchObject({
    sheetAllowedDetents: [0.5, 1],
    sheetGrabberVisible: true,
    contentStyle: { backgroundColor: tokens.hex.cellSecondary },
  });
  expect(optionsOf('forward-off').sheetGrabberVisible).toBe(false);
});

test.each([
  [800, 0.32],
  [400, 0.5],
  [2000, 0.2],
])('of a window of %p a glance takes %p', (height, fraction) => {
  // 0.32 of 800 is 256, which would be 0.64 of 400 and 0.128 of 2000. The other two rows expect
  // 0.5 and 0.2, so a fixed height alone doesn't satisfy them.
  expect(briefFraction(height)).toBe(fraction);
});

test('a bar sets itself off once the page is scrolled', () => {
  const { hex, material } = tokens;
  // Only the scheme differs. The colours stay those of `tokens`, so both schemes can be checked
  // against the same `hex` and `material`.
  const dark: DesignTokens = { ...tokens, scheme: 'dark' };
  const color = (theme: DesignTokens, scrolled: boolean) =>
    scrolledBarStyle(theme, 'groupedBackground', scrolled).backgroundColor;
  expect(color(tokens, false)).toBe(hex.groupedBackground);
  expect(color(tokens, true)).toBe(material.surfaceContainerHigh);
  expect(color(dark, true)).toBe(material.surfaceContainer);
  expect(navigationTheme(dark)).toMatchObject({ dark: true, colors: { text: hex.label } });
});
