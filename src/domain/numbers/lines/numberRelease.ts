import { z } from 'zod';
import { decode } from '../../base/record';
import { type LiveError, refused } from '../../calls/liveError';

type ReleasedLine = { readonly id: string; readonly number: string };

/** What is kept of a release, so that it can be asked about after the line is gone. */
export type NumberReleaseReceipt = {
  readonly status: string;
  readonly line: ReleasedLine;
};

export type NumberReleaseStore = {
  readonly receipt: (lineId: string) => Promise<NumberReleaseReceipt | undefined>;
  readonly ownedLine: (lineId: string) => Promise<ReleasedLine | undefined>;
  /** `fresh` when this call made the receipt. */
  readonly claim: (
    line: ReleasedLine,
  ) => Promise<{ receipt: NumberReleaseReceipt; fresh: boolean }>;
  readonly dispatch: (line: ReleasedLine) => Promise<void>;
  /** Whether the carrier still lists the number. */
  readonly exists: (line: ReleasedLine) => Promise<boolean>;
  readonly save: (line: ReleasedLine, status: 'released' | 'uncertain') => Promise<void>;
  /** Completes the removal on the service's side. */
  readonly confirm: (line: ReleasedLine) => Promise<void>;
};

const ReleaseRequest = z.object({ lineId: z.string(), confirmNumber: z.string() });

/**
 * Gives a number back to the carrier once its owner has typed it exactly. Only the first attempt
 * asks the carrier to; later ones look whether it has. Throws `LiveError`.
 */
export async function releaseNumber(
  store: NumberReleaseStore,
  request: unknown,
): Promise<{ ok: true }> {
  const given = decode(ReleaseRequest, request);
  if (!given) throw mistyped();
  const { lineId, confirmNumber } = given;
  const earlier = await store.receipt(lineId);
  const line = earlier?.line ?? (await store.ownedLine(lineId).catch(failUnconfirmed));
  if (line?.id !== lineId || line.number !== confirmNumber) throw mistyped();

  const { receipt, fresh } = await store.claim(line);
  if (receipt.status !== 'released') {
    if (fresh) await dispatchRelease(store, line);
    else if (await store.exists(line).catch(failUnconfirmed)) {
      throw refused(409, 'The carrier still lists this number. Its release remains unconfirmed.');
    }
    await store.save(line, 'released');
  }
  await store.confirm(line);
  return { ok: true };
}

async function dispatchRelease(store: NumberReleaseStore, line: ReleasedLine): Promise<void> {
  try {
    await store.dispatch(line);
  } catch {
    // Another attempt may have found the number gone meanwhile.
    if ((await store.receipt(line.id))?.status === 'released') return;
    await store.save(line, 'uncertain');
    failUnconfirmed();
  }
}

function failUnconfirmed(): never {
  throw refused(
    503,
    'The number release is unconfirmed. Check its status before taking further action.',
  );
}

function mistyped(): LiveError {
  return refused(400, 'Confirm the exact number to remove.');
}
