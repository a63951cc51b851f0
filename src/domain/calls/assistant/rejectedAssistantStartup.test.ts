/*
 * Starts from one hold and one set of evidence that together prove a refused, unused startup, then
 * breaks the proof one fact at a time. Every broken variant must throw, which keeps the
 * reservation.
 */
import { reconcileRejectedAssistantStartup } from './rejectedAssistantStartup';

/**
 * The times run in the order the proof needs: hold and bridge at 10, session start sent at 20,
 * rejection and stop request at 30.
 */
const start = { type: 'bridge_start', at: 10, generation: 1, resumed: false };
const code = 'insufficient_quota';
const rejection = { type: 'live_start_rejected', at: 30, generation: 1, providerId: 'p', code };

const reconcile = (hold: object, evidence: object, status = 'failed') =>
  reconcileRejectedAssistantStartup({
    hold: { at: 10, providers: [{ id: 'p' }], stopRequestedAt: 30, ...hold },
    evidence: {
      ledgerDropped: 0,
      events: [start, rejection],
      sessionStartSentAt: 20,
      workerStopped: true,
      ...evidence,
    },
    call: { status },
  });

test('a start that was refused for lack of credit, and used nothing, is proven', () => {
  expect(reconcile({}, {})).toEqual({ providerId: 'p', code, rejectedAt: 30 });
  expect(() => reconcile({}, {}, 'in-progress')).toThrow('It was retained.');
});

// A charge of 0 still counts as a charge, and a stop at 29 comes before the rejection at 30. The
// code must match in exact case.
test.each([
  [{ chargedMs: 0 }, {}],
  [{ stopRequestedAt: 29 }, {}],
  [{ providers: [{ id: 'p', closed: true }] }, {}],
  [{ providers: [{ id: 'p' }, { id: 'q' }] }, {}],
  [{}, { ledgerDropped: 1 }],
  [{}, { workerStopped: false }],
  [{}, { everJoined: true }],
  [{}, { sessionStartSentAt: undefined }],
  [{}, { events: [rejection, start] }],
  [{}, { events: [{ ...start, resumed: true }, rejection] }],
  [{}, { events: [start, rejection, { type: 'live_started', at: 31 }] }],
  [{}, { events: [start, { ...rejection, code: 'INSUFFICIENT_QUOTA' }] }],
])('the reservation is kept with %j and %j', (hold, evidence) => {
  expect(() => reconcile(hold, evidence)).toThrow('It was retained.');
});
