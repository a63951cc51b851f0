/*
 * Reads a block list from unknown input and tests calls and texts against it. Both readers share
 * one decoding step that sorts the numbers and drops duplicates; they differ in what a failed
 * decode means, an error for one and the empty list for the other. The two checks compare exact
 * strings, so a number matches only when it is written as the list has it.
 */
import { z } from 'zod';

import { NumberList } from '../base/numberList';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import type { CallerTrustDecision } from '../calls/caller/callerTrust';
import { vizezNumberCountry } from '../calls/numberFormatting';
import type { MessageRecord } from '../messaging/messageRecord';
import { resolveCallerNumber } from './numberResolution';

/** The numbers whose calls are declined and whose texts are hidden. */
export const CallerBlockList = z.object({ numbers: NumberList });
export type CallerBlockList = z.infer<typeof CallerBlockList>;

export const defaultCallerBlockList: CallerBlockList = { numbers: [] };

export class InvalidCallerBlockList extends taggedError('InvalidCallerBlockList')<{
  message: string;
}> {}

export function acceptCallerBlockList(value: unknown): CallerBlockList {
  const blockList = readCallerBlockList(value);
  if (!blockList) {
    throw new InvalidCallerBlockList({
      message: 'Use international phone numbers in the caller block list.',
    });
  }
  return blockList;
}

export function storedCallerBlockList(value: unknown): CallerBlockList {
  // A stored value that fails to decode gives the empty list instead of an error, so a reader of
  // saved data need not catch anything.
  return readCallerBlockList(value) ?? defaultCallerBlockList;
}

function readCallerBlockList(value: unknown): CallerBlockList | undefined {
  const blockList = decode(CallerBlockList, value);
  // Two lists with the same numbers come out equal, whatever order or repeats they were entered
  // with.
  return blockList && { numbers: [...new Set(blockList.numbers)].sort() };
}

export function callerIsBlocked({
  trust,
  callerNumber,
  blockList,
}: {
  trust: Pick<CallerTrustDecision, 'trust' | 'incoming'>;
  callerNumber?: string;
  blockList: CallerBlockList;
}): boolean {
  // Without a caller number the list can't match, but a blocked trust decision still blocks the
  // call.
  return (
    trust.trust === 'blocked' ||
    trust.incoming === 'blocked' ||
    (callerNumber !== undefined && blockList.numbers.includes(callerNumber))
  );
}

/** A sender's national number is read in the country of the line that received the text. */
export function blockedIncomingText(
  message: Pick<MessageRecord, 'incoming' | 'from' | 'to'>,
  blockList: CallerBlockList,
): boolean {
  // The empty list returns early, which spares reading the sender's number for each text.
  if (!message.incoming || blockList.numbers.length === 0) return false;
  const sender = resolveCallerNumber(message.from, vizezNumberCountry(message.to));
  return sender !== undefined && blockList.numbers.includes(sender);
}
