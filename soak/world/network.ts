import { createTurns } from '@/domain';
import type { Sandbox } from '../../sandbox/sandbox';
import type { Chance } from './chance';
import type { Diary } from './diary';
import { inNoTime } from './time';

const API = '/vizez-api';
/** Longer than any deadline of the app. */
const SILENCE_MS = 60_000;

/** What comes back in place of the answer, and whether the request had its effect. */
type Fault = { instead: 'lost' | 'silence' | number; effect: 'before' | 'after' };

const faults: readonly Fault[] = [
  ...(['lost', 'lost', 'lost', 'silence', 408, 500, 502, 503] as const).flatMap((instead) =>
    (['before', 'after'] as const).map((effect) => ({ instead, effect })),
  ),
  { instead: 429, effect: 'before' },
  { instead: 429, effect: 'before' },
];

const deadNetwork = () => new TypeError('Network request failed');

export type Network = ReturnType<typeof createNetwork>;

/** Stands for `fetch`: the way to the sandbox without a port, slow and unreliable by chance. */
export function createNetwork(sandbox: Sandbox, chance: Chance, diary: Diary) {
  // One request at a time, or their order would depend on the machine's threads.
  const inTurn = createTurns();
  let silent = 0;
  let connections = new AbortController();

  const network = {
    /** The share of commands that go wrong. Reads fail half as often, or nothing would be tried. */
    faultRate: 0,
    down: false,
    /** The calls of whose end the app has heard from the service. */
    endsAnswered: new Set<string>(),
    /** No request is waiting for an answer that will never come. */
    isQuiet: () => silent === 0,
    /** What is on its way gets no further. */
    dropConnections() {
      connections.abort(deadNetwork());
      connections = new AbortController();
    },
    async fetch(address: RequestInfo | URL, { signal, ...init }: RequestInit = {}) {
      const request = new Request(address, init);
      request.headers.set('Sec-Fetch-Mode', 'cors');
      const { pathname } = new URL(request.url);
      // The voice line is the simulated phone's own, and has faults of its own.
      if (!pathname.startsWith(API)) return endingWith([signal], await deliver(request));
      return travel(request, pathname.slice(API.length), [signal, connections.signal]);
    },
  };

  const deliver = (request: Request) => inNoTime(inTurn(async () => sandbox.app.fetch(request)));

  async function travel(request: Request, path: string, signals: Signals): Promise<Response> {
    const rate = request.method === 'POST' ? network.faultRate : network.faultRate / 2;
    const fault = chance.happens(rate) ? chance.pick(faults) : undefined;
    const silence = fault?.instead === 'silence';
    if (silence) silent += 1;
    try {
      return await journey(request, path, signals, fault);
    } finally {
      if (silence) silent -= 1;
    }
  }

  async function journey(request: Request, path: string, signals: Signals, fault?: Fault) {
    const slow = network.faultRate > 0 && chance.happens(0.1);
    const latency = () => wait(chance.upTo(slow ? 2000 : 100), signals);

    await latency();
    if (network.down) throw deadNetwork();
    const sent = path.endsWith('/calls/end') && (await inNoTime(request.clone().json()));
    const answer = fault?.effect === 'before' ? undefined : await deliver(request);
    const response = answer && endingWith(signals, answer);
    if (fault) {
      diary.note(`  ${path}: ${fault.instead} ${fault.effect} its effect`);
      void response?.body?.cancel();
    } else if (/\/(calls|messages|settings|sign-out)/.test(path) && request.method === 'POST') {
      diary.note(`  ${path}: answered ${answer?.status}`);
    }
    await latency();
    if (sent && !fault && response?.ok) network.endsAnswered.add(sent.id);
    return fault ? failure(fault, signals) : response!;
  }

  async function failure({ instead }: Fault, signals: Signals): Promise<Response> {
    if (instead === 'silence') await wait(SILENCE_MS, signals);
    if (typeof instead !== 'number') throw deadNetwork();
    const namesAWait = (instead === 429 || instead === 503) && chance.happens(0.5);
    const headers = namesAWait ? { 'Retry-After': `${chance.upTo(10)}` } : undefined;
    return Response.json({}, { status: instead, headers });
  }

  return network;
}

type Signals = readonly (AbortSignal | null | undefined)[];

/** Gives the way to stop listening. */
function onAbort(signals: Signals, stop: (reason: unknown) => void): () => void {
  const forget = () => signals.forEach((signal) => signal?.removeEventListener('abort', listener));
  const listener = () => {
    forget();
    stop(signals.find((signal) => signal?.aborted)?.reason);
  };
  for (const signal of signals) signal?.addEventListener('abort', listener);
  if (signals.some((signal) => signal?.aborted)) listener();
  return forget;
}

function wait(ms: number, signals: Signals): Promise<void> {
  return new Promise((resolve, reject) => {
    const forget = onAbort(signals, reject);
    setTimeout(() => resolve(forget()), ms);
  });
}

/** As over a socket, a stream ends on both sides when its request is given up. */
function endingWith(signals: Signals, response: Response): Response {
  if (response.headers.get('Content-Type') !== 'text/event-stream') return response;
  const source = response.body!.getReader();
  const body = new ReadableStream<Uint8Array>({
    start(stream) {
      onAbort(signals, (reason) => {
        stream.error(reason);
        void source.cancel();
      });
    },
    async pull(stream) {
      const { done, value } = await source.read();
      if (done) stream.close();
      else stream.enqueue(value);
    },
    cancel: () => source.cancel(),
  });
  return new Response(body, response);
}
