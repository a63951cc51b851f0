import { useEffect } from 'react';
import { announce } from '@/platform/announce';
import { joinPresent } from '@/presentation';
import { awaitsOwner, type CallView } from '../model/callView';

/** A ring can come before the record that tells more of the call, or that it is being joined. */
const SETTLE_MS = 400;

/** Has a screen reader say who calls, or why the owner is needed, wherever its cursor is. */
export function useCallNews(view: CallView) {
  const news = callNews(view);
  useEffect(() => {
    if (news === undefined) return undefined;
    const telling = setTimeout(announce, SETTLE_MS, news);
    return () => clearTimeout(telling);
  }, [news]);
}

function callNews(view: CallView): string | undefined {
  const { stage, identity, request } = view;
  if (stage === 'ringing') return `${identity.title} is calling`;
  if (!awaitsOwner(view)) return undefined;
  return joinPresent([`${identity.title} needs you`, request?.reason], ': ');
}
