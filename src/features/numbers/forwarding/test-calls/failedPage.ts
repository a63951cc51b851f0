/*
 * Turns a failed test into the content of its page: a banner, rows of advice, a code to dial and
 * whether to offer a move. The diagnosis decides which fixes apply, and the other results and code
 * cards fill in the details. Nothing is stored; the page is worked out anew from the context.
 */
import type { ForwardingCodeCard, ForwardingScope } from '@/domain';
import { phoneFeatureTitle } from '../before/beforeWording';
import { carrierWords, lastFour } from '../formats';
import { conditionOf, conditionTitle, type TestResults } from './testConditions';
import {
  diagnosisBanner,
  diagnosisFixes,
  testPassed,
  type BannerContext,
  type Diagnosis,
  type Fix,
} from './testDiagnosis';

type FailureContext = Omit<BannerContext, 'works' | 'condition'> & {
  diagnosis: Diagnosis;
  pixel: boolean;
  /** The line's number. */
  line: string;
  carrier?: string;
  scope: ForwardingScope;
  results: TestResults;
  cards: readonly ForwardingCodeCard[];
};

export type FixCopy = { title: string; detail?: string };

/** What the owner is told and offered after a test that failed. */
export function failedPage(context: FailureContext) {
  const { diagnosis, test, scope, results, cards } = context;
  const condition = conditionOf(test);
  const fixes = diagnosisFixes(diagnosis, context);
  // Leaves the failed test out by id, so the banner can set what works against what didn't.
  const works = Object.values(results)
    .filter((other) => testPassed(other) && other.id !== test.id)
    .map((other) => conditionTitle(conditionOf(other), scope));
  // A card for the very condition comes first. Failing that, a 'busy' test takes the first card
  // that is 'no-answer-busy' or 'all'. With no match, or a card without a code, the page gets no
  // code.
  const card =
    cards.find(({ id }) => id === condition) ??
    cards.find(({ id }) => id === 'no-answer-busy' || id === 'all');
  return {
    banner: diagnosisBanner(diagnosis, {
      ...context,
      works,
      condition: conditionTitle(condition, scope),
    }),
    rows: fixes
      .filter((fix) => fix !== 'code' && fix !== 'move')
      .map((fix) => ({ fix, ...fixCopy(fix, context) })),
    code:
      fixes.includes('code') && card && 'code' in card
        ? { code: card.code, title: fixCopy('code', context).title }
        : undefined,
    move: fixes.includes('move'),
    condition,
  };
}

/**
 * Has no words for 'move', which failedPage returns as a flag instead of a row.
 */
function fixCopy(fix: Exclude<Fix, 'move'>, { diagnosis, carrier, line }: FailureContext): FixCopy {
  switch (fix) {
    case 'vizez-feature':
      return {
        title: phoneFeatureTitle,
        detail: `They answer on your Pixel before ${carrier ?? 'your carrier'} can forward.`,
      };
    case 'mobile-data':
      return {
        title: 'Turn on mobile data',
        detail: `${carrierWords(carrier)} needs it to change forwarding.`,
      };
    case 'code':
      // A call that never arrived may have been forwarded to a wrong number, so the owner compares
      // the last digits with the line's. Other diagnoses just ask to dial again.
      return diagnosis === 'not-reaching'
        ? { title: `Check the code ends in ${lastFour(line)}` }
        : { title: 'Dial the code again' };
  }
}
