// Runs one of the project's TypeScript commands over the built app: `node scripts/run.mjs pictures`.
import { spawnSync } from 'node:child_process';
import { browserPath, build, installPackages } from './prepare.mjs';

const [command, ...given] = process.argv.slice(2);
installPackages();
const executable = browserPath();
build('web');
build('kit');
if (command === 'bench') build('empty');
// The phone's engine only interprets: measured so, the ratios come close to its own.
const engine = command === 'bench' ? ['--no-opt', '--no-sparkplug', '--regexp-interpret-all'] : [];
const { status } = spawnSync(
  'node',
  [...engine, '--import', 'tsx', `scripts/${command}.ts`, ...given],
  {
    stdio: 'inherit',
    env: { ...process.env, ...(executable && { CHROMIUM_PATH: executable }) },
  },
);
process.exit(status ?? 1);
