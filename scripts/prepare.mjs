// What every command needs before it can run: the packages, a browser, the built pages.
import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const run = (command, args, options = {}) =>
  execFileSync(command, args, { stdio: ['ignore', 'inherit', 'inherit'], ...options });

/** Installs the packages when none are there, or when the lock file has changed since. */
export function installPackages() {
  const stamp = 'node_modules/.installed-lock';
  const lock = readFileSync('package-lock.json', 'utf8');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === lock) return;
  console.log('Installing packages…');
  // `ci` empties the folder first, which whoever is at work in it wouldn't want.
  const command = existsSync('node_modules') ? 'install' : 'ci';
  run('npm', [command, '--no-fund', '--no-audit', '--loglevel=error']);
  writeFileSync(stamp, lock);
}

/** The Chromium to test with: the one a setting names, one on the path, or one fetched now. */
export function browserPath() {
  const found = process.env.CHROMIUM_PATH ?? browserOnPath();
  if (found) return found;
  console.log('Installing a browser for the tests…');
  if (existsSync('/usr/bin/apt-get') && process.getuid?.() === 0) {
    run('apt-get', ['update', '-qq']);
    run(
      'apt-get',
      ['install', '-y', '-qq', 'chromium-headless-shell', 'fonts-roboto', 'fonts-noto-color-emoji'],
      {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      },
    );
    return browserOnPath();
  }
  run('npx', ['playwright', 'install', 'chromium']);
  // Playwright finds the browser that it installed itself.
  return undefined;
}

function browserOnPath() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  // The shell starts no window of its own for each page, which makes tests much quicker.
  return ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome']
    .flatMap((name) => folders.map((folder) => join(folder, name)))
    .find((path) => existsSync(path));
}

// The simulated phone's and the sandbox's (`demoCertificate`).
export const demo = { EXPO_PUBLIC_VIZEZ_ANDROID_CERTIFICATE: 'DE'.repeat(32) };

const builds = {
  web: { platform: 'web', env: demo },
  kit: {
    platform: 'web',
    env: { ...demo, ZANDLE_ROUTES: './kit/routes', ZANDLE_BASE_PATH: '/kit' },
  },
  empty: { platform: 'web', env: { ...demo, ZANDLE_ROUTES: './bench/emptyApp' } },
  android: { platform: 'android', env: { VIZEZ_API_URL: 'https://service.example/vizez-api' } },
};

/** Builds `dist/NAME` when something it is made of has changed since the last time. */
export function build(name) {
  const stamp = `dist/${name}.built`;
  const newest = newestChange([
    'src',
    'kit',
    'assets',
    'app.config.ts',
    'babel.config.js',
    'metro.config.js',
    'scripts/bundling',
    'tsconfig.json',
    'index.ts',
    'package-lock.json',
  ]);
  if (existsSync(stamp) && Number(readFileSync(stamp, 'utf8')) >= newest) return;
  const { platform, env } = builds[name];
  console.log(`Building ${name}…`);
  const { status, stdout, stderr } = spawnSync(
    'npx',
    ['expo', 'export', '--platform', platform, '--output-dir', `dist/${name}`],
    { encoding: 'utf8', env: { ...process.env, ...env, CI: '1', EXPO_NO_TELEMETRY: '1' } },
  );
  if (status !== 0) throw new Error(`The ${name} build failed.\n${stdout}\n${stderr}`);
  mkdirSync('dist', { recursive: true });
  writeFileSync(stamp, String(newest));
}

function newestChange(paths) {
  return Math.max(0, ...paths.filter((path) => existsSync(path)).map(changedAt));
}

function changedAt(path) {
  const { mtimeMs } = statSync(path);
  if (!statSync(path).isDirectory()) return mtimeMs;
  return Math.max(mtimeMs, ...readdirSync(path).map((name) => changedAt(join(path, name))));
}
