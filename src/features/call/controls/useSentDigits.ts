/*
 * Keeps the list of digits pressed during a call and the message of the latest failure. Each press
 * is added at once, then marked as sent or taken out when its own send settles.
 */
import { useCallback, useRef, useState } from 'react';
import { failureMessage } from '@/domain';
import { joinPresent } from '@/presentation';
import { useLatestHandler } from '@/state';

export type DigitPress = { id: number; digit: string; sent: boolean };

export type SentDigits = ReturnType<typeof useSentDigits>;

/** Sends each digit as it is pressed, without waiting for the ones before. */
export function useSentDigits(send: (digit: string) => Promise<unknown>) {
  // The same digit can be pressed twice, so presses are told apart by number. A ref counts them
  // without a redraw.
  const nextId = useRef(0);
  const [presses, setPresses] = useState<readonly DigitPress[]>([]);
  const [failure, setFailure] = useState<string>();

  const press = useLatestHandler(async (digit: string) => {
    const id = nextId.current++;
    setPresses((all) => [...all, { id, digit, sent: false }]);
    setFailure(undefined);
    try {
      await send(digit);
      // Updates work on the current list, because other presses may have come or gone during the
      // wait.
      setPresses((all) => all.map((one) => (one.id === id ? { ...one, sent: true } : one)));
    } catch (error) {
      setPresses((all) => all.filter((one) => one.id !== id));
      setFailure(joinPresent([`${digit} was not sent.`, failureMessage(error, '')], ' '));
    }
  });
  // The count runs on, so a send from before can't mark a press made after clearing.
  const clear = useCallback(() => {
    setPresses([]);
    setFailure(undefined);
  }, []);
  return { presses, failure, press, clear };
}
