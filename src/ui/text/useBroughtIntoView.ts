import { createContext, useContext, useEffect, useRef, type RefObject } from 'react';
import type { HostInstance, ScrollView } from 'react-native';
import { useLatest } from '@/state';
import { useReducedMotion } from '../theme';

/** The room that is left between a text and the edge of what scrolls it. */
const margin = 16;

/** By then a keyboard that the press has closed, or a row that it has opened, has moved the page. */
const SETTLED_MS = 600;

/** True within a list that looks after its place itself, and holds alerts of long ago. */
export const KeepsItsPlace = createContext(false);

/** How much of a scroller's foot lies beneath a bar. */
export const CoveredFoot = createContext(0);

/** What a view is on the phone and in the browser alike. */
type Place = {
  parentElement: Place | null;
  getBoundingClientRect(): { top: number; bottom: number; height: number };
  /** Only a scroller has them. */
  getScrollResponder?: unknown;
  scrollTo?: ScrollView['scrollTo'];
};

/**
 * Scrolls to a view when it appears and whenever it says something else: whoever pressed a button
 * must see what came of it, wherever on the page that is told.
 */
export function useBroughtIntoView<View extends HostInstance>(
  said: string | false | null | undefined,
): RefObject<View | null> {
  const view = useRef<View>(null);
  const animated = !useReducedMotion();
  const stays = useContext(KeepsItsPlace) || !said;
  const covered = useLatest(useContext(CoveredFoot));
  useEffect(() => {
    if (stays) return undefined;
    const look = () => {
      if (view.current) bringIntoView(view.current as unknown as Place, covered.current, animated);
    };
    // The phone lays the page out anew before the next frame, and can't scroll beyond it earlier.
    const frame = requestAnimationFrame(look);
    const settled = setTimeout(look, SETTLED_MS);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(settled);
    };
  }, [animated, covered, said, stays]);
  return view;
}

function bringIntoView(view: Place, covered: number, animated: boolean): void {
  let content = view;
  for (let around = view.parentElement; around; around = around.parentElement) {
    if (around.getScrollResponder) {
      const port = around.getBoundingClientRect();
      const page = content.getBoundingClientRect();
      const { top, bottom } = view.getBoundingClientRect();
      const above = top - margin - port.top;
      const below = bottom + margin + covered - port.bottom;
      const way = above < 0 ? above : Math.min(above, Math.max(0, below));
      if (page.height > port.height) {
        if (way !== 0) around.scrollTo?.({ y: Math.max(0, port.top - page.top + way), animated });
        return;
      }
    }
    content = around;
  }
}
