/*
 * Sets lines up for calls and releases their numbers by running the domain's flows against maps
 * kept for each account. Each flow gets a set of callbacks: some read and save its progress, and
 * one asks the carrier through `askCarrier`. What the carrier did is recorded apart from that
 * progress, so a flow can look it up when run again. A released line moves from the phone's lines
 * to the map that `releasedLinesOf` gives out.
 */
import { refused } from '@/domain/calls/liveError';
import { type NumberReleaseReceipt, releaseNumber } from '@/domain/numbers/lines/numberRelease';
import {
  provisionSipLine,
  SipLineNotDispatched,
  type SipLineState,
  type SipLineStep,
} from '@/domain/numbers/lines/sipLine';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { askCarrier, CarrierRefusal } from './carrier';

/** What the carrier does for lines: it sets them up for calls, and takes their numbers back. */

type ReleasedLine = { id: string; number: string; label: string; releasedAt: number };

const releasesOf = perAccount(() => ({
  receipts: new Map<string, NumberReleaseReceipt>(),
  /** The lines whose numbers the carrier took back. */
  unlisted: new Set<string>(),
  lines: new Map<string, ReleasedLine>(),
}));

export function releasedLinesOf(account: Account): Map<string, ReleasedLine> {
  // This is the live map, not a copy: a change made by the caller changes the account's record.
  return releasesOf(account).lines;
}

/**
 * By line id: `state` is what the flow last saved, `held` the steps that the carrier has carried
 * out. The two can differ, which is why `inspect` reads `held`.
 */
const sipLinesOf = perAccount(
  () => new Map<string, { state: SipLineState; held: Set<SipLineStep> }>(),
);

export const lineServiceEndpoints = [
  post('/v1/numbers/incoming', async ({ account, body }) => {
    const { lineId = '' } = Object(body) as { lineId?: string };
    const { lines } = phoneOf(account);
    if (!lines.has(lineId)) throw refused(404, 'This line is no longer available.');
    await setUpCalls(account, lineId).catch((error: Error) => {
      throw refused(503, error.message);
    });
    // Reads the line again, since it may have been released or relabelled during the wait. Writing
    // back an earlier copy would undo that.
    const line = lines.get(lineId);
    if (line) lines.set(lineId, { ...line, inbound: true });
  }),

  post('/v1/numbers/release', ({ account, body }) => {
    const { lines } = phoneOf(account);
    const released = releasesOf(account);
    return releaseNumber(
      {
        receipt: async (lineId) => released.receipts.get(lineId),
        ownedLine: async (lineId) => lines.get(lineId),
        // The first receipt stays, and a repeated release gets it with `fresh` false. Nothing is
        // awaited between the look and the write, so two requests at once can't both be fresh.
        async claim(line) {
          const known = released.receipts.get(line.id);
          const receipt = known ?? { status: 'dispatching', line };
          released.receipts.set(line.id, receipt);
          return { receipt, fresh: !known };
        },
        dispatch: ({ id }) => askCarrier(account, () => released.unlisted.add(id)),
        exists: async ({ id }) => !released.unlisted.has(id),
        save: async (line, status) => void released.receipts.set(line.id, { status, line }),
        async confirm({ id }) {
          const line = lines.get(id);
          // A second confirmation finds no line and stops here, which keeps the first
          // `releasedAt`.
          if (!line) return;
          const { number, label } = line;
          released.lines.set(id, { id, number, label, releasedAt: Date.now() });
          lines.delete(id);
        },
      },
      body,
    );
  }),
];

/** Fails while the carrier doesn't show the line set up. */
export async function setUpCalls(account: Account, lineId: string): Promise<void> {
  const sipLines = sipLinesOf(account);
  const line = sipLines.get(lineId) ?? { state: { sent: [], ready: false }, held: new Set() };
  // Stored before the flow starts, and changed in place by the callbacks, so that steps done
  // before a failure still count at the next try.
  sipLines.set(lineId, line);
  await provisionSipLine({
    load: () => line.state,
    save: (state) => void (line.state = state),
    commit: async () => {},
    authorized: async () => true,
    publish: async () => {},
    inspect: async (step) => line.held.has(step),
    prepare: async () => {},
    async dispatch(step) {
      try {
        await askCarrier(account, () => line.held.add(step));
      } catch (error) {
        // Just a refusal becomes `SipLineNotDispatched`. Other errors go through as they are, so
        // the flow can tell the two apart.
        throw error instanceof CarrierRefusal ? new SipLineNotDispatched({}) : error;
      }
    },
  });
}
