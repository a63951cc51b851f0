/*
 * Makes trace functions that write one line of JSON for a stage of the native directory.
 * `createTrace` takes the stage and a function that picks the fields, then the options, and gives
 * back the function to call. The two ready-made traces at the end are switched off.
 */
import type { DirectorySnapshot } from '@/workspace';
import { transportFailures } from '../transport/rowRecords';

type TraceOptions = { enabled: boolean; write(line: string): void; now(): number };

function createTrace<Given extends unknown[]>(
  stage: string,
  fieldsOf: (...given: Given) => object,
) {
  return ({ enabled, write, now }: TraceOptions) =>
    (...given: Given): void => {
      // Comes before `fieldsOf`, so a switched-off trace does no work on its arguments.
      if (!enabled) return;
      try {
        // The fields are spread last, so a given record with its own `stage` or `timestamp`
        // replaces the one set here.
        const record = { schema: 1, timestamp: now(), stage, ...fieldsOf(...given) };
        write(`VIZEZ_NATIVE_DIRECTORY_ROW_TRACE ${JSON.stringify(record)}`);
      } catch {
        // A trace never disturbs what it watches.
      }
    };
}

/**
 * The first text found in the message wins, so the transport's failures go before the two added
 * here.
 */
const reasons = Object.entries({
  ...transportFailures,
  'native-owner-unavailable': 'The native Contacts owner is unavailable',
  'stale-native-context': 'Stale Contacts upload context',
});

/** A code stands for the failure, whose own message might name a contact. */
export const createQaNativeDirectoryRowTrace = createTrace(
  'fallback',
  (cause: unknown, { acceptedSequence, rows }: DirectorySnapshot) => {
    // `Object` turns null and undefined into an empty object, so a cause of any kind can be read.
    // Without a message the text is "undefined".
    const message = String(Object(cause).message);
    const [reason = 'native-operation-rejected'] =
      reasons.find(([, text]) => message.includes(text)) ?? [];
    return { reason, acceptedSequence, rowCount: rows.length };
  },
);

const asGiven = (record: object) => record;

export const createQaNativeDirectoryPresentationTrace = createTrace('presentation', asGiven);
export const createQaNativeDirectoryOperationTrace = createTrace('operation', asGiven);

const switchedOff: TraceOptions = { enabled: false, write: console.info, now: Date.now };

export const qaNativeDirectoryRowTrace = createQaNativeDirectoryRowTrace(switchedOff);
export const qaNativeDirectoryPresentationTrace =
  createQaNativeDirectoryPresentationTrace(switchedOff);
