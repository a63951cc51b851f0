import {
  blockedIncomingText,
  resolveCallerNumber,
  type CallerBlockList,
  type MessageRecord,
} from '@/domain';
import { perObject } from '@/presentation';

export function isBlockedNumber(
  number: string,
  country: string | undefined,
  blockedNumbers: readonly string[],
): boolean {
  const caller = resolveCallerNumber(number, country);
  return caller !== undefined && blockedNumbers.includes(caller);
}

/** Each text is judged once under a block list, so a new text doesn't read every number again. */
const filterFor = perObject((blockList: CallerBlockList) => {
  const isVisible = perObject((text: MessageRecord) => !blockedIncomingText(text, blockList));
  return perObject((texts: readonly MessageRecord[]) => texts.filter((text) => isVisible(text)));
});

/** The texts without those received from blocked callers. The same inputs give the same list. */
export function visibleMessages(
  texts: readonly MessageRecord[],
  blockList: CallerBlockList,
): readonly MessageRecord[] {
  return blockList.numbers.length === 0 ? texts : filterFor(blockList)(texts);
}
