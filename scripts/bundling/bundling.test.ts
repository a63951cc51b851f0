/*
 * Checks the two halves of importing by name: the Babel plugin that splits an import, and the
 * search that leads a name to its file. The first runs on a string, the second on the real indexes
 * of `src/domain`, so moving a listed export there changes what is expected here.
 */
import { transformSync } from '@babel/core';
import { existsSync } from 'node:fs';
import { dirname, relative, resolve } from 'node:path';
import { fileOfName } from './fileOfName';

test('each name of a folder is asked for by itself, and nothing else is touched', () => {
  const code = `
    import '@/platform/start';
    import { useState } from 'react';
    import { clamp, cutText as cut, type Line } from '@/domain';
    export { decode as read } from '@/domain';
    import type { Call } from '@/domain';`;
  const made = transformSync(code, {
    filename: 'file.ts',
    configFile: false,
    plugins: ['./scripts/bundling/importEachName.js'],
    parserOpts: { plugins: ['typescript'] },
  });
  expect(made?.code?.replaceAll('"', "'").split('\n')).toEqual([
    "import '@/platform/start';",
    "import { useState } from 'react';",
    "import { clamp } from '@/domain#clamp';",
    "import { cutText as cut } from '@/domain#cutText';",
    "export { decode as read } from '@/domain#decode';",
    "import type { Call } from '@/domain';",
  ]);
});

/**
 * Tries the path as a `.ts` file first and otherwise takes it for a folder, whose `index.ts` it
 * gives without checking that it exists.
 */
function besides(file: string, path: string): string {
  const stem = resolve(dirname(file), path);
  return existsSync(`${stem}.ts`) ? `${stem}.ts` : `${stem}/index.ts`;
}

test.each([
  ['clamp', 'base/clamp.ts'],
  ['isTerminalCallStatus', 'calls/callStatuses.ts'],
  ['ownerInvitationOpen', 'calls/settlement/ownerInvitation.ts'],
  // It has another name in its own file.
  ['belongsToConnection', 'contacts/identity/index.ts'],
  ['unheardOf', 'index.ts'],
])('the domain’s %s is in %s', (name, file) => {
  // A name that no index passes on, such as `unheardOf`, falls back to the index the search began
  // with.
  const found = fileOfName(resolve('src/domain/index.ts'), name, besides);
  expect(relative('src/domain', found)).toBe(file);
});
