import { serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { existsSync } from 'node:fs';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { fillWithLife } from './demo/liveDemo';
import { demoPassword, people } from './people';
import { Sandbox } from './sandbox';

/** Serves the built app, the kit's page and the service on one address of this machine. */
async function start() {
  const { values } = parseArgs({
    options: {
      port: { type: 'string', default: '8790' },
      /** Where the app's built pages lie. */
      web: { type: 'string', default: process.env.ZANDLE_WEB ?? 'dist/web' },
      /** How many times the demo account's five days are told; 700 are ten years. */
      rounds: { type: 'string', default: '1' },
    },
  });

  const sandbox = await Sandbox.start({
    onCode: (to, code) => console.log(`Code for ${to}: ${code}`),
  });
  fillWithLife(sandbox.account(people[0].id), Number(values.rounds));
  const { app } = sandbox;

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
    console.log(
      [
        '',
        `Zandle runs at http://127.0.0.1:${port}`,
        `Sign in as ${people[0].name}: ${people[0].vizezNumber}, with the code that appears here,`,
        `or ${people[0].email} with the password ${demoPassword}.`,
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
