/*
 * Runs the import rules over small made-up sets of files, without reading the disk. Each case
 * compares the whole list of sentences, so an extra breach fails it as surely as a missing one.
 * The files are given by their path below `src/`.
 */
import { floorBreaches } from './floorBreaches';

const breachesOf = (files: Record<string, string>) =>
  floorBreaches(Object.entries(files).map(([path, text]) => ({ path, text })));

// In the sideways case, `../../presentation/b` from `api/auth` leads to `presentation/b`.
// Presentation shares a row with api, and a folder on the same row is not below.
test.each<[string, Record<string, string>, string[]]>([
  [
    'downward, within a folder, and one feature on another',
    {
      'data/a.ts': "import { b } from './b';\nimport { request } from '@/api';",
      'features/inbox/Home.tsx': "import { LineChip } from '@/features/lines';",
    },
    [],
  ],
  [
    'upward, if only for a type',
    { 'data/a.ts': "import type { Phone } from '@/workspace';" },
    ['data/a.ts imports workspace, which is not below it.'],
  ],
  [
    'sideways, by a relative path and on demand',
    { 'api/auth/a.ts': "await import('../../presentation/b');" },
    ['api/auth/a.ts imports presentation, which is not below it.'],
  ],
  [
    'past the index of a feature',
    { 'features/inbox/a.ts': "export { b } from '@/features/lines/b';" },
    ['features/inbox/a.ts imports features/lines/b: enter features/lines by its index.'],
  ],
  [
    'in a circle of three features',
    {
      'features/a/x.ts': "import '@/features/b';",
      'features/b/x.ts': "import '@/features/c';",
      'features/c/x.ts': "import '@/features/a';",
    },
    ['A circle: features/a → features/b → features/c → features/a.'],
  ],
  ['from a folder that is not on the list', { 'utils/a.ts': '' }, ['utils has no floor.']],
])('imports %s', (_, files, expected) => {
  expect(breachesOf(files)).toEqual(expected);
});
