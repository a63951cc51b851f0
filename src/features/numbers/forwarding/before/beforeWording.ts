import { formatVizezNumber, numberText, resolveContactNumber, vizezNumberCountry } from '@/domain';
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

/** In E.164, as a phone in the cell's country means it; the service judges any other as typed. */
export function voicemailInput(typed: string, cell: string): string {
  const number = resolveContactNumber(typed, vizezNumberCountry(cell));
  if (number) return number;
  // A carrier's voicemail may have a number that the numbering plan doesn't list.
  const text = numberText(typed);
  const digits = digitsOf(text);
  if (text.startsWith('+')) return `+${digits}`;
  const [, northAmerican] = (cell.startsWith('+1') && /^1?(\d{10})$/.exec(digits)) || [];
  return northAmerican ? `+1${northAmerican}` : text;
}
