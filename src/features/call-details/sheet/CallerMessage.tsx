/*
 * Shows the details taken down from a caller, together with a warning about anything the assistant
 * may have given away.
 */
import type { LiveCallRecord } from '@/domain';
import { intakeRows, intakeStatusLine } from '@/presentation';
import { Section } from '../kit/Section';
import { CallNote, Detail, Note } from '../kit/sheetTexts';

/** What the caller told the assistant, and what the assistant may have told them in turn. */
export function CallerMessage({ call }: { call: LiveCallRecord }) {
  const { intake, suspectedDisclosures = [] } = call;
  // Without an intake there are no rows, yet the section still appears when there are suspected
  // disclosures.
  const rows = intake ? intakeRows(intake) : [];
  const disclosed = suspectedDisclosures.length > 0;
  // The status line needs rows as well as an intake, so a warning alone comes without it.
  if (rows.length === 0 && !disclosed) return null;
  return (
    <Section title="Message from the caller">
      {intake && rows.length > 0 && <Note>{intakeStatusLine(intake, call)}</Note>}
      {rows.map(({ field, label, value, declined }) => (
        <Detail key={field} label={label} quiet={declined}>
          {value}
        </Detail>
      ))}
      {disclosed && (
        <CallNote alert>
          {`Your assistant may have mentioned ${suspectedDisclosures.join(', ')}, which this caller wasn't allowed to hear. Check the transcript.`}
        </CallNote>
      )}
    </Section>
  );
}
