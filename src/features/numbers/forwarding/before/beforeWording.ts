import { formatVizezNumber, lineVoicemailMessage, numberText, voicemailIsLine } from '@/domain';
import { digitsOf } from '@/presentation';
import type { ForwardingPlatform } from '../kit/look';

export type BeforeRow = {
  id: 'vizez-feature' | 'contact' | 'voicemail';
  title: string;
  detail: string;
  /** The label of its button. */
  action?: string;
  /** "toggle": the owner ticks it. "done": it is shown ticked. */
  check: 'none' | 'toggle' | 'done';
};

/** Asks the carrier where unanswered calls go. */
export const voicemailQuery = '*#61#';

export const phoneFeatureTitle = 'Turn off Take a message and Call Screen';
export const phoneFeatureAction = 'Open Vuvov settings';

const phoneFeatureRow: BeforeRow = {
  id: 'vizez-feature',
  title: phoneFeatureTitle,
  detail: 'They answer calls on this Pixel, so those calls never forward.',
  action: phoneFeatureAction,
  check: 'none',
};

export function beforeRows(context: {
  platform: ForwardingPlatform;
  pixel: boolean;
  verizon: boolean;
  line: string;
  voicemail?: string;
}): BeforeRow[] {
  const { pixel, verizon, line, voicemail } = context;
  return [
    ...(pixel ? [phoneFeatureRow] : []),
    {
      id: 'contact',
      title: `Save ${formatVizezNumber(line)} as a contact`,
      detail: 'Name it “Zandle” so Call Screen is less likely to stop our test call.',
      action: 'Save contact',
      check: 'toggle',
    },
    ...(verizon ? [] : [voicemailRow(voicemail)]),
  ];
}

function voicemailRow(voicemail: string | undefined): BeforeRow {
  return voicemail
    ? {
        id: 'voicemail',
        title: 'Your carrier voicemail is saved',
        detail: `${formatVizezNumber(voicemail)}. It’s restored when you turn forwarding off.`,
        check: 'done',
      }
    : {
        id: 'voicemail',
        title: 'Check your carrier voicemail number first',
        detail: `Dial ${voicemailQuery}, then enter the number it shows. Turning forwarding off sends missed calls back to it.`,
        action: 'Check it',
        check: 'none',
      };
}

/** International and North American numbers in E.164; the service judges any other as typed. */
export function voicemailInput(typed: string): string {
  const text = numberText(typed);
  const digits = digitsOf(text);
  if (text.startsWith('+') || /^1\d{10}$/.test(digits)) return `+${digits}`;
  return digits.length === 10 ? `+1${digits}` : text;
}

export function voicemailError(typed: string, lineNumbers: readonly string[]): string | undefined {
  return voicemailIsLine(voicemailInput(typed), lineNumbers) ? lineVoicemailMessage : undefined;
}
