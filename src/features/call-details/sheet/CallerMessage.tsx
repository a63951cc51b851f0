import { intakeRows, intakeStatusLine, type CallIntake } from '@/presentation';
import { Section } from '../kit/Section';
import { CallNote, Detail, Note } from '../kit/sheetTexts';

type CallerMessageProps = {
  intake?: CallIntake;
  suspectedDisclosures?: readonly string[];
  callEnded: boolean;
};

/** What the caller told the assistant, and what the assistant may have told them in turn. */
export function CallerMessage({
  intake,
  suspectedDisclosures = [],
  callEnded,
}: CallerMessageProps) {
  const rows = intake ? intakeRows(intake) : [];
  const disclosed = suspectedDisclosures.length > 0;
  if (rows.length === 0 && !disclosed) return null;
  return (
    <Section title="Message from the caller">
      {intake && rows.length > 0 && <Note>{intakeStatusLine(intake, callEnded)}</Note>}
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
