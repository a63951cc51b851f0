/*
 * Works out what went wrong in a test call and the words and fixes that go with it. testDiagnosis
 * reduces a test's status and reason to one diagnosis, failedTest decides whether it deserves the
 * failure page, and the diagnosis then selects a label, fixes and a banner. All of it is computed
 * from the arguments, so the same test gives the same result each time.
 */
import { formatVizezNumber, type RedirectTestView } from '@/domain';
import { joinPresent } from '@/presentation';
import { secondsLabel } from '../formats';
import type { ForwardingPlatform } from '../kit/look';

/**
 * The names come from the table below. A new entry there also needs a case in diagnosisBanner,
 * whose switch has no default.
 */
export type Diagnosis = keyof typeof diagnoses;
export type Fix = 'vizez-feature' | 'code' | 'mobile-data' | 'move';

/** "vizez-feature" is a fix only on the phones that have the feature. */
const diagnoses = {
  voicemail: { label: 'Voicemail answered', fixes: ['vizez-feature', 'code', 'move'] },
  'picked-up': { label: 'Picked up', fixes: ['vizez-feature'] },
  'other-condition': { label: 'Rang through', fixes: [] },
  'not-reaching': { label: 'Didn’t forward', fixes: ['code', 'mobile-data', 'move'] },
  loop: { label: 'Calls loop back', fixes: ['code'] },
  interrupted: { label: 'A call came in', fixes: [] },
  'couldnt-start': { label: 'Couldn’t start', fixes: [] },
  failed: { label: 'Couldn’t finish', fixes: [] },
} satisfies Record<string, { label: string; fixes: Fix[] }>;

export const failTitle: Record<ForwardingPlatform, string> = {
  android: 'We couldn’t reach Zandle',
};

export const couldntStart = 'We couldn’t start the test. Try again.';

/**
 * A test that is being stopped still counts as running until its end is known.
 */
export const testRunning = (test: RedirectTestView | undefined) =>
  test?.status === 'running' || test?.status === 'stopping';

/**
 * A call that was forwarded for another reason than the one tested has status 'working' too, but
 * proves nothing about the tested condition.
 */
export const testPassed = (test: RedirectTestView | undefined) =>
  test?.status === 'working' && test.reason !== 'other-condition';

/** The check that forwarding is off says nothing of a setup. */
export const setupTest = (test: RedirectTestView | undefined) =>
  test?.purpose === 'off-check' ? undefined : test;

/**
 * Knows only the two refusals that the owner can wait out; for other statuses, or none, the caller
 * gets undefined.
 */
export function startErrorText(status: number | undefined): string | undefined {
  if (status === 409) return 'Finish your call, then test.';
  if (status === 503) return 'Your Zandle line is still getting ready. Try again in a minute.';
  return undefined;
}

/** What went wrong. Nothing for a test that runs, passed or was stopped. */
export function testDiagnosis(test: RedirectTestView | undefined): Diagnosis | undefined {
  // Checked before the status, so a test the owner stopped gives no diagnosis whatever status it
  // ended with.
  if (!test || test.reason === 'canceled') return undefined;
  const { status, reason } = test;
  switch (status) {
    case 'running':
    case 'stopping':
      return undefined;
    case 'working':
      return reason === 'other-condition' ? reason : undefined;
    case 'answered':
      // Any answer not marked 'picked-up' is taken for voicemail, including one that has no
      // reason.
      return reason === 'picked-up' ? reason : 'voicemail';
    case 'not-reaching':
    case 'interrupted':
      return status;
    case 'failed':
      if (reason === 'loop') return reason;
      // 'transport' is the reason that redirectTests sets when a test never began. Other failures
      // happened to a test that may have been under way.
      return reason === 'transport' ? 'couldnt-start' : 'failed';
  }
}

export type FailedTest = { diagnosis: Diagnosis; test: RedirectTestView };

/** Only a test that was started in this visit opens the failure page, and only until dismissed. */
export function failedTest(tests: {
  latest?: RedirectTestView;
  issued?: string;
  dismissed?: string;
}): FailedTest | undefined {
  const { latest, issued, dismissed } = tests;
  // Dismissal goes by id, so closing one failure doesn't hide the next: a new test has a new id.
  if (!latest || latest.id !== issued || latest.id === dismissed) return undefined;
  const diagnosis = testDiagnosis(latest);
  return diagnosis && { diagnosis, test: latest };
}

export const diagnosisLabel = (diagnosis: Diagnosis) => diagnoses[diagnosis].label;

export function diagnosisFixes(
  diagnosis: Diagnosis,
  { pixel }: { platform: ForwardingPlatform; pixel: boolean },
): Fix[] {
  // On a phone that is not a Pixel, 'voicemail' keeps 'code' and 'move', and 'picked-up' is left
  // with no fixes.
  return diagnoses[diagnosis].fixes.filter((fix) => pixel || fix !== 'vizez-feature');
}

/** "9 sec": how long the cell rang before something answered. */
export function answerTime({ answeredAt, dialedAt, startedAt }: RedirectTestView): string {
  // Times are in milliseconds: dialed at 5000 and answered at 14000 gives 9 seconds. Without a
  // dial time the count runs from the start of the test, and without an answer it is 0.
  return secondsLabel(answeredAt === undefined ? 0 : (answeredAt - (dialedAt ?? startedAt)) / 1000);
}

export type Banner = { title: string; detail?: string; footnote?: string };

export type BannerContext = {
  platform: ForwardingPlatform;
  cell: string;
  test: RedirectTestView;
  voicemail?: string;
  /** The titles of the conditions that passed in this visit. */
  works: readonly string[];
  /** The title of the one that failed. */
  condition?: string;
};

/**
 * Only some cases need more than the diagnosis: the answer time, the cell number or the conditions
 * that passed.
 */
export function diagnosisBanner(diagnosis: Diagnosis, context: BannerContext): Banner {
  const { cell, test, works, condition } = context;
  switch (diagnosis) {
    case 'voicemail':
      return {
        title: 'Your carrier voicemail answered',
        detail: 'Forwarding isn’t on yet, or your phone answered it first.',
        footnote: voicemailFootnote(context),
      };
    case 'picked-up':
      return {
        title: `Your phone picked up after ${answerTime(test)}`,
        detail:
          'If you didn’t answer, something on your phone did. Turn off Live Voicemail and carrier voicemail, then test again.',
      };
    case 'other-condition':
      return {
        title:
          'It forwarded after the full ring time, so your carrier treated it as a missed call. Decline sooner, or turn off Wi-Fi calling for the Vuvov off test.',
      };
    case 'not-reaching':
      // With 'No answer' passed and 'Declined' failed this reads "No answer works. Declined didn’t
      // forward." With no pass to compare, the plain title is used.
      return {
        title:
          works.length > 0 && condition
            ? `${works.join(' and ')} works. ${condition} didn’t forward.`
            : 'The call wasn’t forwarded',
        detail: 'No forwarded call reached Zandle within 45 sec.',
      };
    case 'loop':
      return { title: `Calls loop back to ${formatVizezNumber(cell)}. Check the code.` };
    case 'interrupted':
      return { title: 'A call came in, so we stopped the test.' };
    case 'couldnt-start':
      return { title: couldntStart };
    case 'failed':
      return { title: 'We couldn’t finish the test. Try again.' };
  }
}

/**
 * Either fact may be missing. When both are, the empty text becomes undefined and the banner has
 * no footnote.
 */
function voicemailFootnote({ test, voicemail }: BannerContext): string | undefined {
  // Compared with undefined, so a time of 0 would still count as an answer.
  const facts = [
    test.answeredAt !== undefined && `Answered after ${answerTime(test)}`,
    voicemail && formatVizezNumber(voicemail),
  ];
  return joinPresent(facts) || undefined;
}
