// Only a service runs this, never the app.

import { cutText } from '../../base/texts';
import { resolveCallerNumber } from '../../contacts/numberResolution';

/** Who the assistant is speaking to, as far as the number tells. */
export type AssistantCallerContext = {
  number?: string;
  known: boolean;
  contact?: { id: string; name: string };
  groups: { id: string; name: string }[];
};

export function assistantCallerContext(input: {
  /** As received. */
  number: string;
  lineCountry?: string;
  contacts: readonly { id: string; name?: string; vizezNumber?: string }[];
  /** Somebody may be using this number who it does not belong to. */
  disputed: boolean;
  known: boolean;
  groups: readonly { id: string; name: string }[];
}): AssistantCallerContext {
  const { lineCountry, contacts, disputed, known, groups } = input;
  const number = resolveCallerNumber(input.number, lineCountry);
  if (!number) return { known: false, groups: [] };

  const [contact, ...others] = contacts.filter(
    ({ vizezNumber }) =>
      vizezNumber !== undefined && resolveCallerNumber(vizezNumber, lineCountry) === number,
  );
  if (disputed || others.length > 0) return { number, known: false, groups: [] };
  return {
    number,
    known: known || contact !== undefined,
    ...(contact?.name?.trim() && {
      contact: { id: contact.id, name: cutText(contact.name, 100) },
    }),
    groups: groups.map(({ id, name }) => ({ id, name: cutText(name, 60) })),
  };
}
