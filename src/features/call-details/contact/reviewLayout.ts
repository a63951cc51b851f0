import { createContext, useContext, useEffect, useMemo } from 'react';
import type { View } from 'react-native';
import type { CallerContactReviewSession } from '@/workspace';

/** Scrolls for a growth in height, and may give the means to call that off. */
type Reveal = (growth: number) => (() => void) | void;

export type DetailExpansion = (growth: number, element: View | null) => ReturnType<Reveal>;

/** For a list that keeps a growing review in view. No screen has one: nothing provides this. */
export const DetailExpansionContext = createContext<DetailExpansion | undefined>(undefined);

/** Provided by a screen that makes room while a contact is being reviewed. */
export const ContactReviewLayoutContext = createContext<((open: boolean) => void) | undefined>(
  undefined,
);

export function useContactReviewLayout(open: boolean): void {
  const setOpen = useContext(ContactReviewLayoutContext);
  useEffect(() => {
    if (!open) return;
    setOpen?.(true);
    return () => setOpen?.(false);
  }, [open, setOpen]);
}

export function useCallerContactExpansion(session: CallerContactReviewSession, reveal: Reveal) {
  const expansion = useMemo(
    () => createDetailExpansion((growth) => session.getSnapshot().draft && reveal(growth)),
    [session, reveal],
  );
  useEffect(() => expansion.cancel, [expansion]);
  return expansion;
}

/** Once armed by `reveal`, it asks for the next growth of an element to be scrolled into view. */
export function createDetailExpansion(reveal: Reveal) {
  let armed: object | undefined;
  let knownHeight: number | undefined;
  let callOff: ReturnType<Reveal>;
  return {
    /** Gives the function that withdraws this request. */
    reveal(): () => void {
      const request = (armed = {});
      return () => {
        if (armed === request) armed = undefined;
      };
    },
    laidOut(height: number) {
      const before = knownHeight;
      knownHeight = height;
      if (!armed || (before !== undefined && height <= before)) return;
      armed = undefined;
      if (before !== undefined) callOff = reveal(height - before);
    },
    cancel() {
      const waiting = callOff;
      armed = undefined;
      callOff = undefined;
      waiting?.();
    },
  };
}
