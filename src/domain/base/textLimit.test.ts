import { readdirSync, readFileSync } from 'node:fs';
import { WorkspaceName } from '../accounts/workspaces/sharedWorkspace';

test('an emoji counts as two', () => {
  const fits = (name: string) => WorkspaceName.safeParse(name).success;
  expect([fits('🙂'.repeat(40)), fits('🙂'.repeat(41))]).toEqual([true, false]);
});

test('no record limits a text by code points', () => {
  const byCodePoints = /\.string\(\)(\s*\.(trim|min)\(\w*\))*\s*\.max\(/;
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (path) => path.endsWith('.ts') && byCodePoints.test(readFileSync(`src/${path}`, 'utf8')),
  );
  expect(files).toEqual([]);
});
