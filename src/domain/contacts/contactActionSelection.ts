// Only a service runs this, never the app.

import { decodeExact } from '../base/record';
import {
  type ContactActionContext,
  ContactActionFailure,
  type ContactActionOutcome,
  ContactActionReady,
  ContactActionRequest,
} from './contactActionRecords';
import {
  chooseLine,
  chooseNumber,
  noNumber,
  numbersFor,
  personSources,
  sameMembers,
  selectLine,
  selectNumber,
  unavailablePerson,
  usableLines,
  validateContext,
} from './contactActionSteps';
import { projectContactIdentity } from './identity/contactIdentityEngine';
import type { ContactIdentityState } from './identity/records/identityState';

/** Turns the wish to call or text a person into a line and a number, or into a question. */
export function selectContactAction(
  context: ContactActionContext,
  state: ContactIdentityState,
  request: unknown,
): ContactActionOutcome {
  // The request is unknown input, and a field the schema doesn't name makes it invalid.
  const asked = decodeExact(ContactActionRequest, request);
  if (!asked) throw new ContactActionFailure({ reason: 'InvalidInput' });
  validateContext(context);
  const projection = projectContactIdentity(context, state);
  const sources = personSources(projection, state, asked.personId);
  if (!sources) return unavailablePerson(projection, state, asked);
  // Checked before the line, so nobody is asked to pick a line for a person without any phone
  // entry.
  if (!sources.some(({ data }) => data.phones.length > 0))
    return noNumber(asked, 'no-phone-number');
  // The line has to be settled before the number, because its country decides how national numbers
  // are read.
  const line = selectLine(context, asked);
  // Only the question carries a _tag; a line has none, which tells the two apart.
  return '_tag' in line ? line : selectNumber(context, asked, sources, line);
}

/** Gives the settled choice back while it still holds, else asks again. */
export function revalidateContactAction(
  context: ContactActionContext,
  state: ContactIdentityState,
  ready: ContactActionReady,
): ContactActionOutcome {
  if (!decodeExact(ContactActionReady, ready)) {
    throw new ContactActionFailure({ reason: 'InvalidInput' });
  }
  const { target, witness } = ready;
  // Owner and scope are compared before the state is projected, so a choice made for someone else
  // stops here.
  if (witness.ownerId !== context.ownerId) throw new ContactActionFailure({ reason: 'WrongOwner' });
  if (witness.scope !== context.scope) throw new ContactActionFailure({ reason: 'WrongScope' });
  validateContext(context);
  const projection = projectContactIdentity(context, state);

  const { action, lineId, destination } = target;
  // Naming the line keeps the context's default from replacing it.
  const request = { personId: witness.personId, action, lineId };
  const line = selectLine(context, request);
  if ('_tag' in line) return line;
  // A changed country counts as well, since the same stored text could then resolve to another
  // number.
  if (line.number !== witness.lineNumber || line.country !== witness.lineCountry) {
    return chooseLine(request, usableLines(context, action), 'line-changed');
  }
  const sources = personSources(projection, state, witness.personId);
  if (!sources) return unavailablePerson(projection, state, request);
  const numbers = numbersFor(sources, line);
  // The number still being there isn't enough: any added, removed or revised source also calls for
  // a new choice.
  const holds =
    sameMembers(sources, witness.members) && numbers.some(({ number }) => number === destination);
  return holds ? ready : chooseNumber(request, line, numbers, 'contact-changed');
}
