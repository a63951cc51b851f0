/*
 * Builds a function that reduces each typed input to booleans and hands them to a sink with a
 * running sequence number. The count lives in the closure, so each trace made has its own limit.
 */
import { normalizeLoginVizezNumber } from '@/api';

const MOST_EVENTS = 64;
const fixtureNumber = '+14155550123';

type Sink = { enabled: boolean; emit(event: object): void; now(): number };

/** Tells automated checks what became of a typed number, without the number. */
export function createQaVizezSignInTrace(sink: Sink) {
  let sequence = 0;
  return (stage: string, input: string, busy: boolean | null): void => {
    if (!sink.enabled || sequence >= MOST_EVENTS) return;
    sequence += 1;
    const facts = {
      empty: input === '',
      fixtureNumber: input === fixtureNumber,
      validInternationalNumber: passes(() => normalizeLoginVizezNumber(input)),
    };
    // An exception from `emit` or `now` is swallowed here, so tracing can't break the sign-in; the
    // sequence number stays spent.
    passes(() => sink.emit({ schema: 1, sequence, stage, timestamp: sink.now(), ...facts, busy }));
  };
}

/**
 * Only a throw counts as failure; the value a step returns is dropped.
 */
function passes(step: () => unknown): boolean {
  try {
    step();
    return true;
  } catch {
    return false;
  }
}

/** Off in every build that ships. */
export const createLocalQaVizezSignInTrace = () =>
  createQaVizezSignInTrace({
    enabled: false,
    emit: (event) => console.log(`VIZEZ_NATIVE_SIGN_IN_TRACE ${JSON.stringify(event)}`),
    now: Date.now,
  });
