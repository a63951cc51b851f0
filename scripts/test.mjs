// `npm test`: every check, or the ones named: `npm test -- types unit`.
import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { browserPath, build, installPackages } from './prepare.mjs';

installPackages();
mkdirSync('dist/results', { recursive: true });

/** What one check came to, from its exit code alone. */
const single = (passed) => ({ passed: passed ? 1 : 0, failed: passed ? 0 : 1 });

/**
 * The exit code is left aside, as the report has the counts. A test file that could not run has no
 * failed tests of its own, so such files are added to the failures.
 */
const jest = (project) => async () => {
  const report = emptyReport(project);
  await run('npx', [
    'jest',
    '--selectProjects',
    project,
    '--json',
    '--outputFile',
    report,
    '--silent',
  ]);
  const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites } = readJson(report);
  return { passed: numPassedTests, failed: numFailedTests + numRuntimeErrorTestSuites };
};

const checks = {
  types: async () => single(await run('npx', ['tsc', '--noEmit', '-p', '.'])),
  lint: async () => {
    // The result is kept until the folder check has run too, so one call shows the findings of
    // both.
    const linted = await run('npx', ['oxlint', '.']);
    return single((await run('npx', ['tsx', 'scripts/floors.ts'])) && linted);
  },
  format: async () => single(await run('npx', ['oxfmt', '--check', '.'])),
  unit: jest('unit'),
  screens: jest('screens'),
  android: async () => {
    build('android');
    return single(await run('npx', ['tsx', 'scripts/androidManifest.ts']));
  },
  browser: async () => {
    const executable = browserPath();
    const report = emptyReport('browser');
    await run('npx', ['playwright', 'test', '--reporter', 'list,json'], {
      PLAYWRIGHT_JSON_OUTPUT_FILE: report,
      ...(executable && { CHROMIUM_PATH: executable }),
    });
    const { stats, errors, suites } = readJson(report);
    for (const title of suites.flatMap(secondTries))
      console.log(`Passed only on its second try: ${title}`);
    // A test that passed on its second try counts as passed and is named above. Errors outside any
    // test are in `errors` alone, and without them the check could look green.
    return { passed: stats.expected + stats.flaky, failed: stats.unexpected + errors.length };
  },
};

const named = process.argv.slice(2);
const unknown = named.filter((name) => !(name in checks));
// A mistyped name stops here, before any check has run, with exit code 2 rather than the 1 of a
// failed check.
if (unknown.length > 0) {
  console.error(
    `No check is called ${unknown.join(', ')}. There are: ${Object.keys(checks).join(', ')}.`,
  );
  process.exit(2);
}

const total = { passed: 0, failed: 0 };
for (const name of named.length > 0 ? named : Object.keys(checks)) {
  const began = Date.now();
  // A check that throws, through a failed build or a missing report, counts as one failure, and
  // the rest still run.
  const { passed, failed } = await checks[name]().catch((error) => {
    console.error(error.message);
    return single(false);
  });
  const seconds = ((Date.now() - began) / 1000).toFixed(1);
  console.log(
    `${failed > 0 ? '✗' : '✓'} ${name}: ${passed} passed, ${failed} failed (${seconds} s)`,
  );
  total.passed += passed;
  total.failed += failed;
}
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed > 0 ? 1 : 0);

/**
 * Gives true for exit code 0 alone. A failure resolves to false rather than rejecting, and so does
 * a child ended by a signal, whose code is null.
 */
function run(command, args, env = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, { stdio: 'inherit', env: { ...process.env, ...env } });
    child.on('exit', (code) => resolve(code === 0));
  });
}

/** Where a check writes its results. Without those of the last run, a check that breaks down fails. */
function emptyReport(check) {
  const path = `dist/results/${check}.json`;
  rmSync(path, { force: true });
  return path;
}

/**
 * Walks suites within suites; either list may be absent, hence the defaults.
 */
function secondTries({ specs = [], suites = [] }) {
  const flaky = specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky'));
  return [...flaky.map(({ file, title }) => `${file}: ${title}`), ...suites.flatMap(secondTries)];
}

function readJson(path) {
  return JSON.parse(readFileSync(path, 'utf8'));
}
