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
    '--port',
    service,
    '--app',
    app,
    ...process.argv.slice(2),
  ],
  'inherit',
);
run('npx', ['expo', 'start', '--web', '--port', page], 'ignore', {
  ...demo,
  ZANDLE_SANDBOX: address,
  BROWSER: 'none',
  // It would rewrite `tsconfig.json`.
  EXPO_NO_TYPESCRIPT_SETUP: '1',
  EXPO_NO_TELEMETRY: '1',
});

function run(command, args, stdin, env = {}) {
  const child = spawn(command, args, {
    stdio: [stdin, 'inherit', 'inherit'],
    env: { ...process.env, ...env },
  });
  // Neither is of use without the other.
  process.on('exit', () => child.kill());
  child.on('exit', (code) => process.exit(code ?? 0));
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
