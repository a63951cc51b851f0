import { serve } from '@hono/node-server';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { turn } from '../../sandbox/client';
import { demoPassword, people } from '../../sandbox/people';
import { Sandbox } from '../../sandbox/sandbox';

/** The app's own request road and session, in plain Node, over a sandbox of its own. */
export async function startSandboxedApi() {
  globalThis.localStorage = memoryStorage();
  const sandbox = await Sandbox.start();
  let reached: { path: string; query: URLSearchParams; headers: Headers }[] = [];
  const server = serve({
    port: 0,
    fetch: (request: Request, environment: object) => {
      const { pathname, searchParams: query } = new URL(request.url);
      const path = pathname.slice('/vizez-api'.length);
      reached.push({ path, query, headers: request.headers });
      return sandbox.app.fetch(request, environment);
    },
  });
  // After a long step the server would close an idle connection just as a request takes it up.
  (server as Server).keepAliveTimeout = 0;
  // The app finds its service where its page came from, so it is loaded only now.
  location.href = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const api = await import('.');

  return {
    api,
    sandbox,
    enter: (person: number) =>
      api.authClient.signIn.email({ email: people[person]!.email, password: demoPassword }),
    /** What reached the service since the last `begin`. */
    reached: () => reached,
    times: (path: string) => reached.filter((request) => request.path === path).length,
    /** The last code texted to a number. */
    code: (to: string) => sandbox.codes.get(to) ?? '',
    turn: (path: string, body: object) => turn(sandbox, path, body),
    fault: (planned: object) => turn(sandbox, '/faults', planned),
    begin: () => {
      reached = [];
      sandbox.faults.clear();
    },
    close: async () => {
      await turn(sandbox, '/clock', { ms: 0 });
      server.close();
      (server as Server).closeAllConnections();
    },
  };
}
