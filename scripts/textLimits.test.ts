/*
 * Reads the `.ts` files under `src` and fails with the paths where `.max(` follows `.string()`,
 * directly or after `.trim()` or `.min()`.
 */
import { readdirSync, readFileSync } from 'node:fs';

test('no record limits a text by code points, where `textLimit` counts as the service does', () => {
  const byCodePoints = /\.string\(\)(\s*\.(trim|min)\(\w*\))*\s*\.max\(/;
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (path) => path.endsWith('.ts') && byCodePoints.test(readFileSync(`src/${path}`, 'utf8')),
  );
  expect(files).toEqual([]);
});
