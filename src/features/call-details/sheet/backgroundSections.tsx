/*
 * Gives the background of a call in two sections: the rule that applied when it came in, and the
 * task or contact note behind it. Either returns nothing when it has nothing to tell.
 */
import { assistantTaskLength, savedIncomingRuleLabel, type PresentedCall } from '@/presentation';
import type { CallReview } from '@/workspace';
import { Section } from '../kit/Section';
import { BodyText, Note } from '../kit/sheetTexts';

export function IncomingRuleSection({ call }: { call: PresentedCall }) {
  // Falsy for a call that wasn't incoming, whatever rule it carries.
  const label = call.incoming && savedIncomingRuleLabel(call.incomingRule);
  if (!label) return null;
  return (
    <Section title="Rule when the call arrived">
      <BodyText>{label}</BodyText>
    </Section>
  );
}

/** What the assistant was asked to do, or else what the owner has noted about the person. */
export function ContextSection({ call, contact }: Pick<CallReview, 'call' | 'contact'>) {
  // The task comes first: a call with an objective doesn't show the contact's note, even if there
  // is one.
  if (call.objective) {
    return (
      <Section title="Approved task">
        <BodyText>{call.objective}</BodyText>
        <Note>Information only · up to {assistantTaskLength(call.maxDurationSeconds)}</Note>
      </Section>
    );
  }
  if (!contact?.note) return null;
  return (
    <Section title="Things to remember">
      <BodyText>{contact.note}</BodyText>
    </Section>
  );
}
