import { randomUUID } from 'expo-crypto';
import { askedAgainWhenLost, connectionLost, failureStatus } from '@/api';
import {
  isPlainObject,
  presentFields,
  redirectTestDurationMs,
  type RedirectedNumber,
  type RedirectTestView,
} from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import { createStore, patchStore, shareStructure } from '@/state';
import type { VizezActions } from '@/workspace';
import { couldntStart, testRunning } from './testDiagnosis';

const pollPauseMs = 1500;

type TestKind = Pick<RedirectTestView, 'condition' | 'purpose'>;
type ByNumber<Value> = Readonly<Record<string, Value | undefined>>;

export type SeenTests = {
  /** The latest word on each number's test. */
  views: ByNumber<RedirectTestView>;
  /** The id of the last test started from here. */
  issued: ByNumber<string>;
  /** Tests that are known to be no newer than `views`. */
  passedBy: readonly string[];
};

export type RunningTest = readonly [number: string, id: string];

type TestedLine = {
  /** Whose line it is: what was seen under one key is never shown under another. */
  scopeKey: string;
  lineId: string;
  actions: Pick<VizezActions, 'startRedirectTest' | 'getRedirectTest' | 'cancelRedirectTest'>;
};

/** By number: what was seen here, unless the line tells of a test that was made elsewhere since. */
export function currentTests(
  sources: readonly RedirectedNumber[],
  { views, passedBy }: SeenTests,
): ByNumber<RedirectTestView> {
  const stored = sources.flatMap(({ number, test }) => {
    const view = views[number];
    const madeSince = test && test.id !== view?.id && !passedBy.includes(test.id);
    return test && (!view || (madeSince && !testRunning(view))) ? [[number, test] as const] : [];
  });
  return { ...views, ...Object.fromEntries(stored) };
}

/** The test calls of one line's forwarded numbers, as one page starts, follows and stops them. */
export function createRedirectTests({ lineId, actions }: TestedLine) {
  const store = createStore<SeenTests>({ views: {}, issued: {}, passedBy: [] });
  /** By id, the placeholders of starts that failed without telling whether the test began. */
  const inDoubt = new Map<string, RedirectTestView>();
  const viewOf = (number: string) => store.get().views[number];

  function show(number: string, view: RedirectTestView) {
    const replacedId = viewOf(number)?.id;
    patchStore(store, ({ views, passedBy }) => ({
      views: shareStructure(views, { ...views, [number]: view }),
      passedBy: replacedId && replacedId !== view.id ? [...passedBy, replacedId] : passedBy,
    }));
  }

  /** Answers overtake each other: none takes back a test's end, or pushes a newer test aside. */
  function answered(number: string, answer: RedirectTestView) {
    const shown = viewOf(number);
    if (shown?.id !== answer.id) {
      if (!testRunning(shown) && !store.get().passedBy.includes(answer.id)) show(number, answer);
    } else if (testRunning(shown) || !testRunning(answer)) {
      show(number, { ...presentFields(shown, ['condition', 'purpose']), ...answer });
    }
  }

  /** Unless the service has told of the test meanwhile. */
  function neverStarted(number: string, placeholder: RedirectTestView) {
    if (viewOf(number) !== placeholder) return;
    const ending = { status: 'failed', reason: 'transport', finishedAt: serviceNow() } as const;
    show(number, { ...placeholder, ...ending, message: couldntStart });
  }

  async function start(number: string, kind: TestKind, sources: readonly RedirectedNumber[]) {
    if (Object.values(store.get().views).some(testRunning)) return;
    const asked = presentFields(kind, ['condition', 'purpose']);
    const placeholder = startingTest(asked);
    const { id } = placeholder;
    const earlier = [viewOf(number), sources.find((source) => source.number === number)?.test];
    patchStore(store, ({ views, issued, passedBy }) => ({
      views: { ...views, [number]: placeholder },
      issued: { ...issued, [number]: id },
      passedBy: [...passedBy, ...earlier.flatMap((test) => test?.id ?? [])],
    }));
    try {
      const send = () => actions.startRedirectTest(lineId, number, id, asked);
      answered(number, await askedAgainWhenLost(send));
    } catch (failure) {
      if (wasRefused(failure)) {
        neverStarted(number, placeholder);
      } else {
        inDoubt.set(id, placeholder);
        // With the connection gone nothing has failed yet: the next read tells.
        if (connectionLost(failure)) return;
      }
      throw failure;
    }
  }

  /** Asks about these tests, one at a time, again and again. Gives what ends it. */
  function poll(tests: readonly RunningTest[]): () => void {
    let stopped = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    async function read([number, id]: RunningTest) {
      // Taken before asking: a read can overtake a start that is still under way.
      const doubted = inDoubt.get(id);
      try {
        const answer = await actions.getRedirectTest(lineId, id);
        if (!stopped) answered(number, answer);
      } catch (failure) {
        if (!stopped && doubted && failureStatus(failure) === 404) neverStarted(number, doubted);
      }
    }
    async function pass() {
      for (const test of tests) if (!stopped) await read(test);
      if (!stopped) timer = setTimeout(() => void pass(), pollPauseMs);
    }
    if (tests.length > 0) void pass();
    return () => {
      stopped = true;
      clearTimeout(timer);
    };
  }

  async function cancel(number: string | undefined, id: string) {
    const answer = await askedAgainWhenLost(() => actions.cancelRedirectTest(lineId, id));
    if (number !== undefined) answered(number, answer);
  }

  return { store, start, poll, cancel };
}

function startingTest(kind: TestKind): RedirectTestView {
  const startedAt = serviceNow();
  return {
    id: randomUUID(),
    status: 'running',
    startedAt,
    deadlineAt: startedAt + redirectTestDurationMs,
    message: 'Starting the test…',
    ...kind,
  };
}

function wasRefused(failure: unknown): boolean {
  const status = failureStatus(failure) ?? 0;
  return (status >= 400 && status <= 499) || (isPlainObject(failure) && failure.unsent === true);
}
