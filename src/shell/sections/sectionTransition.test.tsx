/*
 * Reads the duration out of the options each section gets, to check when sections fade and when
 * they change at once.
 */
import { returnFromSearch, sectionFocused } from '@/ui/stacks';
import { sectionOptions } from './sectionTransition';

const durationOf = (section: string, reducedMotion = false) => {
  const spec = sectionOptions(section, reducedMotion).transitionSpec;
  return spec?.animation === 'timing' ? spec.config.duration : undefined;
};

test('sections fade, unless the owner wants no motion', () => {
  expect(durationOf('contacts')).toBe(300);
  expect(durationOf('contacts', true)).toBe(0);
  expect(sectionOptions('search', false).animation).toBe('none');
});

test('Home comes back from the search at once, and fades the next time', () => {
  const duringMove: unknown[] = [];
  // The durations are taken inside the callback, while the return is under way: 0 for the inbox,
  // still 300 for contacts.
  returnFromSearch(() => duringMove.push(durationOf('inbox'), durationOf('contacts')));
  expect(duringMove).toEqual([0, 300]);
  // A section gaining focus ends the return, so the inbox fades again.
  sectionFocused();
  expect(durationOf('inbox')).toBe(300);
});
