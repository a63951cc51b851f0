import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { appLinkDocuments } from './appLinkDocuments';
import { resetClock } from './clock';
import type { DemoOptions } from './demo';
import { demoPassword, people } from './people';
import { Sandbox } from './sandbox';
import { startTerminalKeys } from './terminalKeys';

/** Serves the built app, the kit's page and the service on one address of this machine. */
async function start() {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '8790' },
      /** Where the app's built pages lie. */
      web: { type: 'string', default: process.env.ZANDLE_WEB ?? 'dist/web' },
      /** Where the app is opened when another server has its pages. */
      app: { type: 'string' },
      /** How many years of history lie before the demo's week. */
      years: { type: 'string', default: '0' },
      /** Whether the service answers as slowly as it does on the road. */
      slow: { type: 'boolean', default: false },
    },
  });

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
