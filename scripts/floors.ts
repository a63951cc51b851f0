// Run by `npm test -- lint`: no import leads upward, and no two features need each other.
import { readdirSync, readFileSync } from 'node:fs';
import { floorBreaches } from './floorBreaches';

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((path) => /\.tsx?$/.test(path))
  .map((path) => ({ path: path.replaceAll('\\', '/'), text: readFileSync(`src/${path}`, 'utf8') }));

const breaches = floorBreaches(sources);
for (const breach of breaches) console.error(breach);
process.exit(breaches.length > 0 ? 1 : 0);
