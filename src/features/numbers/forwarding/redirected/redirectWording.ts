/*
 * Turns the record of a redirected number into the words on its card. The domain is asked for the
 * standing once, and both the status and the evidence under it are built from that answer, so they
 * can't contradict each other.
 */
import { redirectedNumberStatus, type RedirectedNumber } from '@/domain';
import { dateFormatter, nameOverNumber } from '@/presentation';

export const redirectExplanation =
  'Calls forwarded from these numbers ring here and follow your rules. Zandle never changes your carrier settings.';

export const removeRedirectExplanation =
  'Removing a number here won’t stop your carrier forwarding calls. Turn off forwarding first.';

/**
 * A label without an entry, such as "Turned off", is shown as the domain gives it.
 */
const statusWords: Record<string, string> = {
  Working: 'Works',
  'Not verified yet': 'Not tested yet',
  'Not reaching Zandle': 'Needs attention',
};

const typeWords: Record<RedirectedNumber['forwardTypes'][number], string> = {
  'no-answer': 'No answer',
  unavailable: 'Vuvov off',
  busy: 'Declined or busy',
  unconditional: 'Every call',
  unknown: 'Unknown',
};

export function sourceTexts(source: RedirectedNumber) {
  const standing = redirectedNumberStatus(source);
  return {
    ...nameOverNumber(source),
    status: statusWords[standing.label] ?? standing.label,
    evidence: evidenceOf(source, standing),
    types: source.forwardTypes.map((type) => typeWords[type]).join(' · '),
    testLabel: testLabelOf(source),
  };
}

/**
 * `at` is the time behind the standing. If it equals lastReceivedAt, a forwarded call set it,
 * otherwise a test did; "Turned off" takes precedence over both and reads, say, "Confirmed off
 * Tue, Mar 4".
 */
function evidenceOf(source: RedirectedNumber, { label, at }: { label: string; at?: number }) {
  if (at === undefined) return 'No forwarded call or passed test yet.';
  const day = dateFormatter({ weekday: 'short', month: 'short', day: 'numeric' }, 'en-US');
  const heard = at === source.lastReceivedAt ? 'Last forwarded call' : 'Tested';
  return `${label === 'Turned off' ? 'Confirmed off' : heard} ${day.format(at)}`;
}

function testLabelOf({ test }: RedirectedNumber): string {
  if (test?.status === 'stopping') return 'Stopping…';
  return test?.status === 'running' ? 'Stop test' : 'Test forwarding';
}
