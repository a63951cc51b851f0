import { useEffect, useRef } from 'react';
import { announce } from '@/platform/announce';
import { joinPresent } from '@/presentation';
import type { CallView } from '../model/callView';

/** Has a screen reader say once who calls, or why the owner is needed, wherever its cursor is. */
export function useCallNews(view: CallView) {
  const news = callNews(view);
  const said = useRef<string>(undefined);
  useEffect(() => {
    // A call that is being joined can look for a moment as if it still had to be.
    if (news === undefined || news === said.current) return;
    said.current = news;
    announce(news);
  }, [news]);
}

function callNews({ stage, identity, request }: CallView): string | undefined {
  if (stage === 'ringing') return `${identity.title} is calling`;
  if (stage !== 'request') return undefined;
  return joinPresent([`${identity.title} needs you`, request?.reason], ': ');
}
