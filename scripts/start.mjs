// `npm start`: the app and its sandbox, from nothing.
import { spawn } from 'node:child_process';
import { build, installPackages } from './prepare.mjs';

installPackages();
build('web');
const sandbox = spawn('node', ['--import', 'tsx', 'sandbox/start.ts', ...process.argv.slice(2)], {
  stdio: 'inherit',
});
sandbox.on('exit', (code) => process.exit(code ?? 0));
