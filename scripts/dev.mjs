// `npm run dev`: as `npm start`, but an edit shows at once, still signed in.
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { demo, installPackages } from './prepare.mjs';

installPackages();
const [service, page] = [await freePort(8790), await freePort(8081)];
const address = `http://127.0.0.1:${service}`;
const app = `http://localhost:${page}`;

// The sandbox has the terminal, with its keys; the bundler only tells of its work.
run(
  'node',
  [
    '--import',
    'tsx',
    'sandbox/start.ts',
    ...process.argv.slice(2),
    '--port',
    service,
    '--app',
    app,
  ],
  'inherit',
);
// Into pipes, as in a terminal it shows keys of its own.
const bundler = run(
  'node',
  ['node_modules/expo/bin/cli', 'start', '--web', '--port', page],
  ['ignore', 'pipe', 'pipe'],
  {
    ...demo,
    ZANDLE_SANDBOX: address,
    BROWSER: 'none',
    // It would rewrite `tsconfig.json`.
    EXPO_NO_TYPESCRIPT_SETUP: '1',
    EXPO_NO_TELEMETRY: '1',
  },
);
bundler.stdout.pipe(process.stdout);
bundler.stderr.pipe(process.stderr);

function run(command, args, stdio, env = {}) {
  const child = spawn(command, args, { stdio, env: { ...process.env, ...env } });
  // Neither is of use without the other.
  process.on('exit', () => child.kill());
  child.on('exit', (code) => process.exit(code ?? 0));
  return child;
}

/** The wanted port, or any other when something answers there. */
function freePort(wanted) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.on('error', () => probe.listen(0));
    probe.on('listening', () => {
      const { port } = probe.address();
      probe.close(() => resolve(String(port)));
    });
    probe.listen(wanted);
  });
}
