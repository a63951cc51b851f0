/*
 * Checks which routes `withoutPages` cuts from small stack and tab states, how the cut goes on
 * into nested states, and when the state comes back untouched.
 */
import type { NavigatorRoute, NavigatorState } from './reuseConversation';
import { withoutPages } from './withoutPages';

const stack = (...routes: NavigatorRoute[]): NavigatorState => ({
  type: 'stack',
  stale: false,
  index: routes.length - 1,
  routes,
});
const page = (lineId: string) => ({ name: 'conversation/[number]', params: { lineId } });
/**
 * Routes such as `index` have no `params`, hence the optional chaining; they never count as going.
 */
const ofFamily = ({ params }: NavigatorRoute) => (params as { lineId?: string })?.lineId === 'home';
const sections = (inbox: NavigatorState): NavigatorRoute => ({
  name: '(tabs)',
  state: {
    type: 'tab',
    stale: false,
    index: 0,
    routes: [{ name: 'inbox', state: inbox }, { name: 'keypad' }],
  },
});
const home = { name: 'index' };

test('pages in front go, through every stack, down to the first that stays', () => {
  // The outer 'home' page goes first. The inbox stack inside the sections then loses its own, and
  // 'maya' ends the cut there.
  const open = stack(sections(stack(home, page('maya'), page('home'))), page('home'));
  expect(withoutPages(open, ofFamily)).toEqual(stack(sections(stack(home, page('maya')))));
});

test('sections opened over another page for pages that go alone go too', () => {
  const settings = { name: 'settings' };
  const below = [sections(stack(home)), settings];
  expect(withoutPages(stack(...below, sections(stack(page('home')))), ofFamily)).toEqual(
    stack(...below),
  );
  // With `home` beneath the page, the sections stay and lose just that page.
  const withMore = stack(...below, sections(stack(home, page('home'))));
  expect(withoutPages(withMore, ofFamily)).toEqual(stack(...below, sections(stack(home))));
});

test.each([
  ['one beneath another that stays', stack(home, page('home'), page('maya'))],
  ['the only one', stack(page('home'))],
])('%s is left alone', (_, open) => {
  // `toBe` asks for the very same object, not an equal copy.
  expect(withoutPages(open, ofFamily)).toBe(open);
});
