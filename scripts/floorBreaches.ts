/*
 * Turns source texts into sentences about the imports that break the layering of `src/`. Each text
 * is searched for import paths, both ends are cut down to their folder, and the rows of the two
 * folders in `floors` are compared. Imports between two features are kept out of that comparison:
 * they must enter by the index and must not form a circle.
 */
import { posix } from 'node:path';

/** From the cellar to the roof. A folder imports only from rows below its own, types included. */
const floors = [
  ['domain', 'platform', 'state'],
  ['telemetry'],
  ['ui', 'native'],
  ['presentation', 'api'],
  ['data'],
  ['voice'],
  ['workspace'],
  ['features'],
  ['shell'],
  ['routes'],
];

/** A file below `src/`. */
export type Source = { path: string; text: string };

type Import = { file: string; target: string; from: string; to: string };

/** One sentence for each import that breaks the order of the folders. */
export function floorBreaches(sources: Source[]): string[] {
  const imports = sources.flatMap(importsOf).filter(({ from, to }) => from !== to);
  const betweenFeatures = imports.filter(({ from, to }) => isFeature(from) && isFeature(to));
  const homeless = new Set(sources.map(({ path }) => folderOf(path)).filter(hasNoFloor));
  return [
    ...[...homeless].map((folder) => `${folder} has no floor.`),
    ...imports
      .filter((one) => !betweenFeatures.includes(one) && floorOf(one.to) >= floorOf(one.from))
      .map(({ file, to }) => `${file} imports ${to}, which is not below it.`),
    ...betweenFeatures
      .filter(({ target, to }) => target !== to && !target.endsWith('.fixture'))
      .map(({ file, target, to }) => `${file} imports ${target}: enter ${to} by its index.`),
    ...circles(betweenFeatures).map((circle) => `A circle: ${circle.join(' → ')}.`),
  ];
}

function importsOf({ path, text }: Source): Import[] {
  // Only paths in single quotes that begin with `@/` or a dot are found, so packages are passed
  // over. The match consumes that first dot, which is put back before joining: './b' in
  // `data/a.ts` becomes `data/b`.
  const named = text.matchAll(/(?:\bfrom |\bimport ?\(?|\brequire\()'(@\/|\.)([^']*)'/g);
  return [...named]
    .map(([, start, rest = '']) =>
      start === '@/' ? rest : posix.join(posix.dirname(path), `.${rest}`),
    )
    .filter((target) => !target.startsWith('..'))
    .map((target) => ({ file: path, target, from: folderOf(path), to: folderOf(target) }));
}

function folderOf(path: string): string {
  // The limit drops the rest: `features/inbox/Home.tsx` gives `features/inbox`, `api/auth/a.ts`
  // gives `api`.
  return path.split('/', path.startsWith('features/') ? 2 : 1).join('/');
}

const isFeature = (folder: string) => folder.startsWith('features/');
const floorOf = (folder: string) => floors.findIndex((row) => row.includes(folder.split('/')[0]!));
const hasNoFloor = (folder: string) => floorOf(folder) < 0;

function circles(imports: Import[]): string[][] {
  const found: string[][] = [];
  const walked = new Set<string>();
  const walk = (folder: string, trail: string[]) => {
    // The trail is looked at before `walked`: a folder on the trail has been walked already, so
    // the other order would return before any circle was noted.
    if (trail.includes(folder)) found.push([...trail.slice(trail.indexOf(folder)), folder]);
    if (walked.has(folder)) return;
    walked.add(folder);
    const needed = new Set(imports.filter(({ from }) => from === folder).map(({ to }) => to));
    for (const next of needed) walk(next, [...trail, folder]);
  };
  for (const { from } of imports) walk(from, []);
  return found;
}
