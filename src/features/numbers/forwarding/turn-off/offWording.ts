/*
 * Decides what the turn-off page says and in which order its codes come, apart from any drawing.
 * offPage builds the page: a carrier with only an app gets a text, others get the steps of
 * offSteps, with the per-condition codes moved behind the check. offCheckStatus puts the outcome
 * of the check call into words. Some texts speak of "step 1", so the reset has to stay first.
 */
import {
  formatVizezNumber,
  redirectOffCheck,
  type ForwardingCondition,
  type ForwardingScope,
  type ForwardingTurnOffPlan,
  type RedirectTestView,
} from '@/domain';
import type { ForwardingPlatform } from '../kit/look';
import { googleVoiceId } from '../setup/setupChoices';
import { answerTime } from '../test-calls/testDiagnosis';

/**
 * A label is given only where one card holds several codes that must be told apart.
 */
export type OffCode = { code: string; label?: string };

/**
 * The id does more than name the step: 'each' is placed after the check, and 'reset' also shows
 * what the phone answers.
 */
export type OffStep = {
  id: 'reset' | 'restore' | 'each';
  title: string;
  detail: string;
  codes: OffCode[];
  optional: boolean;
};

export type OffPage = {
  /** Before the check. */
  steps: OffStep[];
  /** After it. */
  fallback?: OffStep;
  /** In place of codes. */
  appText?: string;
  /**
   * Zero-based place of the check; a fallback takes the one after it.
   */
  confirmIndex: number;
};

type OffContext = {
  platform: ForwardingPlatform;
  carrier?: string;
  verizon: boolean;
  scope: ForwardingScope;
  plan: ForwardingTurnOffPlan;
};

export const offIntro =
  'Your phone will ring normally and missed calls go to your carrier voicemail again.';

export const confirmOffDetail = (_platform: ForwardingPlatform, cell: string) =>
  `We call ${formatVizezNumber(cell)}. It shouldn’t reach Zandle.`;

/** Where no call from the line can tell: it doesn’t list the number, or the calls went elsewhere. */
export const confirmOffYourself = (cell: string) =>
  `Call ${formatVizezNumber(cell)} from another phone and let it ring. Your carrier voicemail should answer.`;

export const resetResult = (verizon: boolean) =>
  verizon
    ? 'You’ll hear a few tones, then the call ends.'
    : 'Vuvov then shows “Erasure was successful.”';

/**
 * Typed as a full record, so a condition added to the domain doesn't compile until it has a label
 * here.
 */
const conditionLabels: Record<ForwardingCondition, string> = {
  all: 'Every call',
  'no-answer': 'No answer',
  busy: 'Declined or busy',
  unreachable: 'Vuvov off',
};

/**
 * The Verizon wording goes before the scope. Elsewhere, scope 'every' without a carrier name makes
 * the detail "Standard code: turns off all call forwarding".
 */
function resetEffect({ verizon, scope }: OffContext): string {
  if (verizon) return 'turns call forwarding off';
  return scope === 'every' ? 'turns off all call forwarding' : 'resets call forwarding to default';
}

/**
 * The order of the pushes is the order on the page. The details of 'restore' and 'each' refer to
 * step 1, which is the reset.
 */
export function offSteps(context: OffContext): OffStep[] {
  const { reset, restore, perCondition } = context.plan;
  const steps: OffStep[] = [];
  if (reset) {
    steps.push({
      id: 'reset',
      title: 'Turn it off',
      detail: `${context.carrier ?? 'Standard code'}: ${resetEffect(context)}`,
      codes: [{ code: reset.code }],
      optional: false,
    });
  }
  if (restore) {
    steps.push({
      id: 'restore',
      title: 'Restore carrier voicemail',
      detail: `Only if missed calls don’t reach your carrier voicemail, ${formatVizezNumber(restore.number)}, after step 1.`,
      codes: [{ code: restore.code }],
      optional: true,
    });
  }
  // Without codes per condition there is no such step, and so no fallback after the check.
  if (perCondition.length > 0) {
    steps.push({
      id: 'each',
      title: 'Turn each one off instead',
      detail: 'If step 1 says it isn’t supported on your plan.',
      codes: perCondition.map(({ id, code }) => ({ code, label: conditionLabels[id] })),
      optional: true,
    });
  }
  return steps;
}

/**
 * With reset, restore and each in the plan, `steps` holds the first two, confirmIndex is 2 and
 * 'each' becomes the fallback. With the reset alone, confirmIndex is 1 and there is no fallback.
 */
export function offPage(
  context: OffContext & { appOnly: boolean; carrierId: string; line: string },
): OffPage {
  // Goes before the plan: such a carrier is shown no codes even if the plan holds some.
  if (context.appOnly) {
    const appText =
      context.carrierId === googleVoiceId
        ? `In Google Voice, remove ${formatVizezNumber(context.line)} from Linked numbers.`
        : 'Turn off call forwarding in your carrier’s app.';
    // The app's text takes the first place without showing a number, so the check still reads as
    // step 2.
    return { steps: [], appText, confirmIndex: 1 };
  }
  const all = offSteps(context);
  const steps = all.filter(({ id }) => id !== 'each');
  return { steps, fallback: all.find(({ id }) => id === 'each'), confirmIndex: steps.length };
}

type OffCheckStatus = { label: string; error: string | null; notice: string | null };

/**
 * Each outcome starts from `blank` and changes only what differs, so the button keeps its label
 * except during the call, and error and notice are never both set.
 */
export function offCheckStatus(test: RedirectTestView | undefined): OffCheckStatus {
  const blank = { label: 'Call my phone', error: null, notice: null };
  if (!test) return blank;
  // There is no default case: with strict null checks, a new outcome in the domain fails to
  // compile until it gets its words.
  switch (redirectOffCheck(test)) {
    case 'running':
      return { ...blank, label: 'Calling…', notice: 'Calling your phone. Let it ring.' };
    case 'on':
      return { ...blank, error: 'Calls still reach Zandle. Dial the code again.' };
    case 'off':
      return { ...blank, notice: 'Forwarding is off' };
    // Someone or something answered before the call could be forwarded, so it shows neither on nor
    // off.
    case 'picked-up':
      return {
        ...blank,
        notice: `Your phone picked up after ${answerTime(test)}, so we couldn’t tell. Let it ring, then call again.`,
      };
    case 'unknown':
      return { ...blank, notice: 'We couldn’t check. Try again.' };
  }
}
