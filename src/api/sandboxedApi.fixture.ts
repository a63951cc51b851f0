import { serve } from '@hono/node-server';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { turn } from '../../sandbox/client';
import { demoPassword, people } from '../../sandbox/people';
import { Sandbox } from '../../sandbox/sandbox';

const mockBuild = { vizezApiUrl: '' };
jest.mock('@/platform/buildSettings', () => ({ buildSettings: mockBuild }));
jest.mock('@/platform/http', () => jest.requireActual('@/platform/http.web'));
jest.mock('@/platform/keyValueStorage', () => jest.requireActual('@/platform/keyValueStorage.web'));
jest.mock('@/platform/nativeModules', () => ({ nativeModule: () => null }));
jest.mock('@/platform/secureStorage', () => jest.requireActual('@/platform/secureStorage.web'));
jest.mock('expo-crypto', () => ({
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  digestStringAsync: async (algorithm: string, text: string) =>
    jest.requireActual('node:crypto').createHash(algorithm).update(text).digest('hex'),
  randomUUID: () => crypto.randomUUID(),
}));

/** The app's own request road and session, in plain Node, over a sandbox of its own. */
export async function startSandboxedApi() {
  globalThis.localStorage = memoryStorage();
  const sandbox = await Sandbox.start();
  let reached: { path: string; headers: Headers }[] = [];
  const server = serve({
    port: 0,
    fetch: (request: Request, environment: object) => {
      const path = new URL(request.url).pathname.slice('/vizez-api'.length);
      reached.push({ path, headers: request.headers });
      return sandbox.app.fetch(request, environment);
    },
  });
  mockBuild.vizezApiUrl = `http://127.0.0.1:${(server.address() as AddressInfo).port}/vizez-api`;
  const api = await import('.');

  return {
    api,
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
