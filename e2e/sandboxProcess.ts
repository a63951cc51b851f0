import { type ChildProcess, spawn } from 'node:child_process';

/** A sandbox of one's own on a free port, so that nobody else's switches are felt. */
export type RunningSandbox = {
  url: string;
  /** Turns one of its switches: `turn('/faults', { path: '/v1/calls', lose: 'after' })`. */
  turn(path: string, body?: unknown): Promise<unknown>;
  /** The last code texted to a number. */
  code(to: string): Promise<string>;
  stop(): void;
};

export async function startSandbox(
  options: string[] = [],
  timeZone = process.env.TZ,
): Promise<RunningSandbox> {
  const child = spawn('node', ['--import', 'tsx', 'sandbox/start.ts', '--port', '0', ...options], {
    env: { ...process.env, TZ: timeZone },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  const url = await printedAddress(child);
  const ask = async (path: string, init?: RequestInit) =>
    (await fetch(`${url}/sandbox${path}`, init)).json();
  return {
    url,
    turn: (path, body = {}) => ask(path, { method: 'POST', body: JSON.stringify(body) }),
    code: async (to) => {
      const { code } = (await ask(`/codes?to=${encodeURIComponent(to)}`)) as { code: string };
      return code;
    },
    stop: () => child.kill(),
  };
}

function printedAddress(child: ChildProcess): Promise<string> {
  return new Promise((resolve, reject) => {
    let printed = '';
    child.stdout?.on('data', (text: Buffer) => {
      printed += text;
      const address = /http:\/\/127\.0\.0\.1:\d+/.exec(printed);
      if (address) resolve(address[0]);
    });
    child.on('exit', (code) => reject(new Error(`The sandbox ended with ${code}.\n${printed}`)));
  });
}
