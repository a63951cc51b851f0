/*
 * Checks the order of tasks and the persona's line. The statuses alternate between ended and live,
 * so a lost order within either group would show.
 */
import { liveTasksFirst, personaLine } from './assistantPage';

it('lists live tasks before ended ones, however old', () => {
  const tasks = ['completed', 'ringing', 'failed', 'in-progress'].map((status) => ({ status }));
  expect(liveTasksFirst(tasks).map(({ status }) => status)).toEqual([
    'ringing',
    'in-progress',
    'completed',
    'failed',
  ]);
});

it('sums the persona up', () => {
  expect(personaLine({ voice: 'cedar', tone: 'calm', defaultLanguage: 'zh' })).toBe(
    'Cedar · Calm · Mandarin',
  );
});
