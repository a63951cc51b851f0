/*
 * Defines the records that pass between the app and the native list about rows, and checks them
 * before use. An admission names the rows a view is ready for, a receipt names rows it holds under
 * a token, and a state says how the transfer stands. Answers from the view come in as unknown and
 * leave as records built here, so unexpected fields are not carried on.
 */
import { isPlainObject } from '@/domain';
import { DIRECTORY_PROTOCOL_VERSION, type DirectorySnapshot } from '@/workspace';

/**
 * Admissions must carry this version, while receipts must carry the one below; the two are
 * compared separately.
 */
export const ROW_TRANSPORT_VERSION = 2;
const RECEIPT_VERSION = 1;

/** How long the native view may take over anything. */
export const NATIVE_LIMIT_MS = 5000;

export const transportFailures = {
  'row-methods-unavailable': 'The mounted Contacts view does not export row methods.',
  'native-admission-timeout': 'The native Contacts props did not acknowledge admission.',
  'row-operation-timeout': 'The native Contacts row operation did not settle.',
  'invalid-receipt': 'The native Contacts upload returned an invalid receipt.',
  'token-refused': 'The native Contacts view refused its row token.',
} as const;

/** A mounted native list. What it really offers is tested before use. */
export type DirectoryViewInstance = Partial<RowMethods> & {
  nativeTag?: unknown;
  getDiagnostics?(): Promise<unknown>;
};

export type RowMethods = {
  uploadRows(snapshot: DirectorySnapshot): Promise<unknown>;
  releaseRows(token: string): Promise<unknown>;
};

/** Says which rows are meant. */
export type RowsStamp = Pick<DirectorySnapshot, 'scope' | 'activationEpoch' | 'acceptedSequence'>;

/** Names rows that the native view holds. */
export type DirectoryRowReceipt = RowsStamp & {
  transportVersion: typeof RECEIPT_VERSION;
  protocolVersion: typeof DIRECTORY_PROTOCOL_VERSION;
  token: string;
  rowCount: number;
};

export type DirectoryRowState =
  | { status: 'pending' }
  | { status: 'ready'; receipt: DirectoryRowReceipt }
  | { status: 'failed'; cause: unknown };

/**
 * One shared object, so publishing pending twice for the same snapshot compares equal and is
 * skipped.
 */
export const pendingRows: DirectoryRowState = { status: 'pending' };

export function failedRows(reason: keyof typeof transportFailures): DirectoryRowState {
  return { status: 'failed', cause: new Error(transportFailures[reason]) };
}

export function hasNativeDirectoryRowMethods<View extends DirectoryViewInstance>(
  view: View | null,
): view is View & RowMethods {
  // A view whose member throws when read is treated as one without row methods.
  try {
    return typeof view?.uploadRows === 'function' && typeof view.releaseRows === 'function';
  } catch {
    return false;
  }
}

/**
 * Without a first stamp the scope is undefined, which equals no string, so the answer is false.
 */
export function sameRows(one: RowsStamp | undefined, other: RowsStamp): boolean {
  return (
    one?.scope === other.scope &&
    one.activationEpoch === other.activationEpoch &&
    one.acceptedSequence === other.acceptedSequence
  );
}

const uuid = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** Also of a receipt that is of no other use: the view holds rows under it. */
export function tokenOf(result: unknown): string | undefined {
  const token = isPlainObject(result) && result.token;
  return typeof token === 'string' && uuid.test(token) ? token : undefined;
}

/**
 * The record must hold each field of the receipt with a strictly equal value; further fields are
 * allowed. The prototype test refuses class instances, even those that carry the right fields.
 */
export function matchesReceipt(record: unknown, receipt: DirectoryRowReceipt): boolean {
  return (
    isPlainObject(record) &&
    [Object.prototype, null].includes(Object.getPrototypeOf(record)) &&
    Object.entries(receipt).every(([field, value]) => record[field] === value)
  );
}

/** The app's own copy of what the view answered for a snapshot. */
export function receiptOf(result: unknown, snapshot: DirectorySnapshot): DirectoryRowReceipt {
  const { scope, activationEpoch, acceptedSequence, rows } = snapshot;
  // Builds the receipt that is expected and compares the answer with it: for a snapshot of no
  // rows, an answer with a rowCount of 1 throws. A missing or malformed token ends in the same
  // error.
  const receipt: DirectoryRowReceipt = {
    transportVersion: RECEIPT_VERSION,
    protocolVersion: DIRECTORY_PROTOCOL_VERSION,
    token: tokenOf(result) ?? '',
    scope,
    activationEpoch,
    acceptedSequence,
    rowCount: rows.length,
  };
  if (receipt.token && matchesReceipt(result, receipt)) return receipt;
  throw new Error(transportFailures['invalid-receipt']);
}

const isWholeFrom = (least: number, value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) >= least;

const isFilledText = (value: unknown): value is string => typeof value === 'string' && value !== '';

/** The rows that a view says it is ready for, if the record is that view's admission. */
export function admissionOf(record: unknown, view: DirectoryViewInstance): RowsStamp | undefined {
  if (!isPlainObject(record)) return undefined;
  const { scope, activationEpoch, acceptedSequence } = record;
  // The view's tag is tested as a number first, because a tag missing on both sides would
  // otherwise count as a match. Whether these are the current rows is not asked here; the caller
  // does that with sameRows.
  const isAdmission =
    record.transportVersion === ROW_TRANSPORT_VERSION &&
    record.protocolVersion === DIRECTORY_PROTOCOL_VERSION &&
    isWholeFrom(1, view.nativeTag) &&
    record.nativeTag === view.nativeTag &&
    isFilledText(scope) &&
    isFilledText(activationEpoch) &&
    isWholeFrom(0, acceptedSequence);
  return isAdmission ? { scope, activationEpoch, acceptedSequence } : undefined;
}
