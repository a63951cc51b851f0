import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { appLinkDocuments } from './appLinkDocuments';
import { dropAlarms, resetClock } from './clock';
import type { DemoOptions } from './demo';
import { demoPassword, people } from './people';
import { Sandbox } from './sandbox';
import { startTerminalKeys } from './terminalKeys';

const usage = `Options:
  --years N   begins with N years of history
  --slow      answers as slowly as a phone on the road is answered
  --port N    opens at this port instead of 8790 (npm run dev finds its own)`;

function readOptions() {
  try {
    const { values } = parseArgs({
      options: {
        years: { type: 'string', default: '0' },
        slow: { type: 'boolean', default: false },
        port: { type: 'string', default: '8790' },
        help: { type: 'boolean', default: false },
        // These two are for the project's own commands.
        /** Where the app's built pages lie. */
        web: { type: 'string', default: process.env.ZANDLE_WEB ?? 'dist/web' },
        /** Where the app is opened when another server has its pages. */
        app: { type: 'string' },
      },
    });
    const { help, years, port } = values;
    if (!/^\d+ \d+$/.test(`${years} ${port}`)) throw new Error('--years and --port take a number.');
    if (!help) return values;
    console.log(usage);
    process.exit(0);
  } catch (mistake) {
    console.error(`${(mistake as Error).message}\n\n${usage}`);
    process.exit(2);
  }
}

/** Serves the built app, the kit's page and the service on one address of this machine. */
async function start() {
  const values = readOptions();
  const begin = (demo: DemoOptions) =>
    Sandbox.start({
      demo: { years: Number(values.years), ...demo },
      slow: values.slow,
      onCode: (to, code) => console.log(`Code for ${to}: ${code}`),
    });
  let sandbox = await begin({});

  const app = new Hono();
  // Starting over in this process is ten times quicker than starting another.
  app.post('/sandbox/restart', async ({ req }) => {
    sandbox.streams.cut();
    resetClock();
    dropAlarms();
    sandbox = await begin(await req.json().catch(() => ({})));
    return Response.json({});
  });
  for (const path of [
    '/vizez-api/*',
    '/sandbox/*',
    '/download/*',
    ...Object.keys(appLinkDocuments),
  ]) {
    app.all(path, ({ req, env }) => sandbox.app.fetch(req.raw, env));
  }

  // Pages are routes of the app: whatever is no file is answered with its one page.
  const sites = [
    { path: '/kit', root: 'dist/kit' },
    { path: '', root: values.web },
  ];
  for (const { path, root } of sites.filter((site) => existsSync(site.root))) {
    const rewriteRequestPath = (given: string) => given.slice(path.length) || '/';
    app.use(`${path}/*`, serveStatic({ root, rewriteRequestPath }));
    app.get(`${path}/*`, serveStatic({ root, path: 'index.html' }));
  }

  const listening = { fetch: app.fetch, hostname: '127.0.0.1', port: Number(values.port) };
  const server = serve(listening, (address) => {
    const { port } = address as AddressInfo;
    const opened = values.app ?? `http://127.0.0.1:${port}`;
    console.log(
      [
        '',
        `Zandle runs at ${opened}`,
        `Sign in as ${people[0].name}: ${people[0].vizezNumber}, with the code that appears here,`,
        `or ${people[0].email} with the password ${demoPassword}.`,
        'To try the first-run setup, sign in with a new number, such as +14155550131.',
        ...startTerminalKeys(() => sandbox),
        '',
      ].join('\n'),
    );
  });
  server.on('error', (error: NodeJS.ErrnoException) => {
    if (error.code !== 'EADDRINUSE') throw error;
    // Something else answers there, perhaps an earlier start: any free port will do.
    server.listen(0, listening.hostname);
  });
}

void start();
