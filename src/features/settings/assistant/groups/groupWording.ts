import type { ContactGroup, GroupRule } from '@/domain';
import { joinPresent } from '@/presentation';
import { peopleCount } from '../summaries/settingSummaries';

export const awayHandlingChoices = [
  {
    id: 'handle',
    label: 'Handle it',
    detail: 'The assistant helps them, and may share the brief items you allow.',
  },
  { id: 'intake', label: 'Take a message', detail: 'The assistant takes a message.' },
] as const;

export const awayHandlingOptions = awayHandlingChoices.map(({ id, label }) => ({
  value: id,
  label,
}));

const handlingWords = {
  ring: 'Rings you',
  screen: 'Screened first',
  assistant_only: 'Assistant answers',
  blocked: 'Declined',
};

const awayWords = { handle: "handled while you're away", intake: "message while you're away" };

export function groupSummary({ rule }: ContactGroup, people: number): string {
  return joinPresent([
    peopleCount(people),
    handlingWords[rule.incoming],
    rule.incoming !== 'blocked' && awayWords[rule.whenAway],
  ]);
}

export function groupMayRingThrough({ incoming }: GroupRule): boolean {
  return incoming === 'ring' || incoming === 'screen';
}
