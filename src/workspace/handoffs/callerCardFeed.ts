import { androidModule } from '@/native';
import { callerCards, cardCalls, cardCallsKey, type CallerCardSources } from '@/presentation';
import { memoCell, shallowEqual } from '@/state';

type Sources = Omit<CallerCardSources, 'now'>;

export async function forgetCallerCards(): Promise<void> {
  await androidModule()?.setCallerCards([]);
}

/** Tells the phone who may call, so that it can say so while the app is asleep. */
export function createCallerCardFeed() {
  let sentText: string | undefined;
  let ended: Sources['calls'] = [];
  let endedKey = '';

  const sendIfChanged = memoCell(
    (
      names: Sources['names'],
      favourites: Sources['favourites'],
      groups: Sources['groups'],
      _key: string,
    ) => {
      const cards = callerCards({ names, favourites, groups, calls: ended, now: Date.now() });
      const text = JSON.stringify(cards);
      if (text === sentText) return;
      sentText = text;
      androidModule()
        ?.setCallerCards(cards)
        .catch(() => (sentText = undefined));
    },
  );

  return ({ names, favourites, groups, calls }: Sources): void => {
    // Each word of a live call brings a new list, in which the ended calls are the same objects.
    const now = cardCalls(calls);
    if (!shallowEqual(now, ended)) endedKey = cardCallsKey(now);
    ended = now;
    sendIfChanged(names, favourites, groups, endedKey);
  };
}
