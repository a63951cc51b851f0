import { readdirSync } from 'node:fs';
import type { Scene } from '../e2e/scene';

/** The record of the demo that a link to a route would name. */
function exampleFor(route: string): string {
  if (route.includes('conversation')) return '%2B12025550119?lineId=line-maya';
  if (route.includes('contact')) return 'contact-elena';
  return route.includes('call') ? 'call-hannah' : 'line-maya';
}

/** The scenes whose name holds one of the words, or all: "inbox: empty", "route: /settings". */
export async function allScenes(words: string[]): Promise<Scene[]> {
  const written = await Promise.all(readdirSync('e2e/scenes').map(scenesOf));
  const routes = routePaths().map((path) => ({ name: `route: ${path}`, path }));
  return [...written.flat(), ...routes].filter(
    ({ name }) => words.length === 0 || words.some((word) => name.includes(word)),
  );
}

async function scenesOf(file: string): Promise<Scene[]> {
  const { scenes } = (await import(`../e2e/scenes/${file}`)) as { scenes: Scene[] };
  return scenes.map((scene) => ({ ...scene, name: `${file.replace('.ts', '')}: ${scene.name}` }));
}

export function routePaths(): string[] {
  return readdirSync('src/routes', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
    .map((file) =>
      `/${file.replace(/\.tsx$/, '')}`
        .replace(/\/\([^)]*\)/g, '')
        .replace(/\/index$/, '')
        .replace(/\[\w+\]/, exampleFor(file)),
    )
    .map((path) => path || '/')
    .sort();
}
