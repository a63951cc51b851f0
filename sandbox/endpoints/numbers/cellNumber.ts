/*
 * Keeps the owner's cell number for each account: the codes requested for it, the proofs that it
 * is theirs, and the saved choice of lines that ring it. A confirmed code or the sign-in number
 * yields a proof, and saving turns a proof into settings. Settings change through one function
 * that compares revisions first, so a stale page can't overwrite a newer choice. The rules come
 * from the domain code; the state they work on lives here in memory.
 */
import { createHash, randomInt } from 'node:crypto';
import {
  type CellularForwardingSettings,
  type CellularForwardingStatus,
  defaultCellularForwarding,
  type VerifiedCellularDestination,
} from '@/domain/numbers/cell/cellularForwarding';
import { selectCellularForwarding } from '@/domain/numbers/cell/cellularForwardingChoice';
import { CellularCodeDeliveryFailed } from '@/domain/numbers/cell/cellularForwardingRejected';
import {
  type CellularVerification,
  makeCellularVerification,
} from '@/domain/numbers/cell/cellularVerification';
import {
  type CellularVerificationRequest,
  cellularVerificationView,
} from '@/domain/numbers/cell/cellularVerificationRequest';
import { adoptSignInCell } from '@/domain/numbers/cell/signInCell';
import { type Account, perAccount } from '../../account';
import { type Call, post, type Service } from '../../endpoint';
import { phoneOf } from '../../phone';
import { requireRevision } from '../settingRevision';

type Delivery = 'sent' | 'uncertain' | 'rejected';

/**
 * Settings and revision change together. Requests and proofs are both kept by request id, so a
 * proof can be traced to the request it came from.
 */
type CellNumber = {
  settings: CellularForwardingSettings;
  revision: number;
  requests: Map<string, CellularVerificationRequest>;
  latestRequest: string;
  /**
   * The order of insertion matters: the status shows the last proof that hasn't been revoked.
   */
  proofs: Map<string, VerifiedCellularDestination>;
  /** What becomes of the codes texted from now on. */
  delivery: Delivery;
  verification?: CellularVerification;
};

const cellNumberOf = perAccount((): CellNumber => ({
  settings: defaultCellularForwarding,
  revision: 0,
  requests: new Map(),
  latestRequest: '',
  proofs: new Map(),
  delivery: 'sent',
}));

/** The cell that the owner saved, as long as it counts. */
export function savedCellOf(account: Account): VerifiedCellularDestination | null {
  return cellNumberOf(account).settings.destination;
}

/** What ringing the owner's cell rests on. */
export function cellForwardingOf(account: Account) {
  const { settings, revision, proofs } = cellNumberOf(account);
  // The proof is handed over as it stands: it may carry a revokedAt, and it is undefined if none
  // belongs to the saved cell.
  const proof = proofs.get(settings.destination?.id ?? '');
  return { settings, settingsRevision: revision, proof };
}

export const cellNumberEndpoints = [
  post('/v1/cellular-forwarding/status', ({ account }) => statusOf(account)),

  post('/v1/cellular-forwarding/request-code', ({ account, body, sandbox }) =>
    verificationOf(account, sandbox).begin(body),
  ),
  post('/v1/cellular-forwarding/verify-code', ({ account, body, sandbox }) =>
    verificationOf(account, sandbox).confirm(body),
  ),
  post('/v1/cellular-forwarding/use-sign-in-number', ({ account, body }) =>
    adoptSignInCell(body, account.vizezNumber, proofsOf(account)),
  ),

  post('/v1/cellular-forwarding/save', async ({ account, body }) => {
    const ownedLines = [...phoneOf(account).lines.values()];
    const { proof } = proofsOf(account);
    // The choice is awaited before the revision is compared. Comparing and storing then happen
    // without a pause, so of two saves with the same expected revision one is refused.
    const settings = await selectCellularForwarding(body, { proof, ownedLines });
    return store(account, body, settings);
  }),
  post('/v1/cellular-forwarding/remove', ({ account, body }) => {
    // Taken before the settings are replaced, because the loop below still needs the number that
    // is being removed.
    const { settings, proofs } = cellNumberOf(account);
    // A stale revision throws here, before any proof is revoked.
    store(account, body, defaultCellularForwarding);
    // Whoever removes a cell has to prove it again before calls may ring it.
    for (const proof of proofs.values()) {
      // Compares numbers and not ids: if request-0 and request-1 both proved the same cell, both
      // proofs have to go, or the older one could bring it back.
      if (proof.number !== settings.destination?.number) continue;
      // An earlier time of revocation is kept. Writing to a key that exists adds no entry, so the
      // loop over the same map still ends.
      proofs.set(proof.id, { ...proof, revokedAt: proof.revokedAt ?? Date.now() });
    }
    return statusOf(account);
  }),
];

export const cellNumberSwitches = [
  /** `{ delivery: 'sent' | 'uncertain' | 'rejected' }` */
  post('/cell-codes', ({ account, body }: Call) => {
    // Read when a code is sent, so it also applies to a verification that was made earlier.
    cellNumberOf(account).delivery = (body as { delivery: Delivery }).delivery;
  }),
];

function statusOf(account: Account): CellularForwardingStatus {
  const { settings, revision, requests, latestRequest, proofs } = cellNumberOf(account);
  const latest = requests.get(latestRequest);
  // Revoked proofs stay in the map but are no longer shown as verified.
  const proven = [...proofs.values()].filter(({ revokedAt }) => revokedAt === undefined);
  return {
    value: settings,
    revision,
    verification: latest ? cellularVerificationView(latest) : null,
    verifiedDestination: proven.at(-1) ?? null,
  };
}

function store(
  account: Account,
  body: unknown,
  settings: CellularForwardingSettings,
): CellularForwardingStatus {
  const cell = cellNumberOf(account);
  // Object() turns a missing body into an empty object, so the revision check gets undefined
  // instead of this line throwing.
  const { expectedRevision } = Object(body) as { expectedRevision?: unknown };
  // Throws before anything is written. With revision 0 stored, a save that expects 0 makes it 1,
  // and repeating that save is refused.
  requireRevision(expectedRevision, cell.revision);
  cell.settings = settings;
  cell.revision += 1;
  return statusOf(account);
}

/**
 * Confirmed codes and the adopted sign-in number write to the same map, so saving needn't know
 * which way a proof came about.
 */
function proofsOf(account: Account) {
  const { proofs } = cellNumberOf(account);
  return {
    proof: async (requestId: string) => proofs.get(requestId),
    saveProof: async (proof: VerifiedCellularDestination) => void proofs.set(proof.id, proof),
    now: () => Date.now(),
  };
}

/** One for each account, which is what makes its steps take turns. */
function verificationOf(account: Account, sandbox: Service): CellularVerification {
  const cell = cellNumberOf(account);
  const digest = (...parts: string[]) => createHash('sha256').update(parts.join(' ')).digest('hex');
  cell.verification ??= makeCellularVerification({
    ...proofsOf(account),
    read: async (requestId) => cell.requests.get(requestId),
    write: async (request) => void cell.requests.set(request.id, request),
    latest: async () => cell.requests.get(cell.latestRequest),
    setLatest: async (requestId) => void (cell.latestRequest = requestId),
    // Draws from 0 to 999999 and pads to six digits, so 42 becomes 000042.
    generateCode: () => String(randomInt(1_000_000)).padStart(6, '0'),
    digest,
    // The code is hashed with the same parts again and compared, so the request needn't keep the
    // code itself.
    matches: (kept, ...given) => kept === digest(...given),
    async sendCode(number, code) {
      // A rejected text fails before the sandbox gets the code, an uncertain one after it. In the
      // second case the owner may hold a working code, so the two errors have to differ.
      if (cell.delivery === 'rejected') {
        throw new CellularCodeDeliveryFailed({ definitelyRejected: true });
      }
      sandbox.textCode(number, code);
      if (cell.delivery === 'uncertain') throw new CellularCodeDeliveryFailed({});
      return { id: `text to ${number}` };
    },
  });
  return cell.verification;
}
