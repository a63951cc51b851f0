/**
 * Writes the path table of the glyphs from the published symbol set:
 * `npx tsx scripts/generateGlyphs.ts`, after a glyph was added or the set was updated.
 */
import { execFileSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { icons } from '@iconify-json/material-symbols';
import { glyphs, type GlyphName } from '../src/ui/glyphs/glyphs';

const target = fileURLToPath(new URL('../src/ui/glyphs/materialSymbols.ts', import.meta.url));

/** The glyphs whose name in the set is another one. */
const published: Partial<Record<GlyphName, string>> = {
  vizez_in_talk: 'phone-in-talk',
  vizez_callback: 'phone-callback',
};

function path(icon: string): string {
  const parent = icons.aliases?.[icon]?.parent;
  if (parent) return path(parent);
  const [, data] =
    /^<path fill="currentColor" d="([^"]+)"\/>$/.exec(icons.icons[icon]?.body ?? '') ?? [];
  if (!data) throw new Error(`The set has no single path for ${icon}`);
  return data;
}

const entries = (Object.keys(glyphs) as GlyphName[]).map((name) => {
  const symbol = published[name] ?? name.replaceAll('_', '-');
  const outline = path(`${symbol}-outline-rounded`);
  const filled = path(`${symbol}-rounded`);
  const form = filled === outline ? '' : `\n    filled: '${filled}',`;
  return `  ${name}: {\n    outline: '${outline}',${form}\n  },\n`;
});

writeFileSync(
  target,
  `// Written by scripts/generateGlyphs.ts.
import type { GlyphName } from './glyphs';

/** Path data in a 24 x 24 box; \`filled\` only where it differs from the outline. */
export type GlyphPaths = Readonly<{ outline: string; filled?: string }>;

export const materialSymbols: Readonly<Record<GlyphName, GlyphPaths>> = {
${entries.join('')}};
`,
);
execFileSync('npx', ['oxfmt', target]);
