import {
  formatVizezNumber,
  intakeValue,
  isWithheldNumber,
  knownName,
  unknownCallerName,
} from '@/domain';
import { initialOf, joinPresent } from '../words/phrases';
import { type CallIntake, statedCallerName } from './intake';

/** Who is on the other side, as the call screen heads it. */
export type CallIdentity = {
  title: string;
  /** The contact's detail with the number. */
  detail: string;
  contactDetail: string;
  /** Absent where the title is the number. */
  number?: string;
  initials?: string;
  subtitle: string;
  caller: 'contact' | 'unknown';
};

type Extras = {
  /** The names of the contact groups that hold the number. */
  groups?: readonly string[];
  intake?: CallIntake;
  /** The task of an outgoing call of the assistant. */
  objective?: string;
};

export function callIdentity(
  callName: string,
  destination: string,
  contactDetail?: string,
  { groups = [], intake, objective = '' }: Extras = {},
): CallIdentity {
  const name = knownName(callName);
  const number = isWithheldNumber(destination) ? '' : formatVizezNumber(destination);
  const task = objective.trim().split('\n', 1)[0]?.trim();

  if (name) {
    return {
      title: name,
      detail: joinPresent([contactDetail, number]),
      contactDetail: contactDetail ?? '',
      number,
      initials: name.split(/\s+/, 2).map(initialOf).join(''),
      subtitle: task || joinPresent([contactDetail, ...groups]) || number,
      caller: 'contact',
    };
  }

  const stated = statedTitle(intake);
  const detail = contactDetail || 'Not in contacts';
  return {
    title: stated || number || unknownCallerName,
    detail,
    contactDetail: detail,
    ...(stated && number ? { number } : undefined),
    subtitle: task || joinPresent([stated && number, detail]),
    caller: 'unknown',
  };
}

/** An organization alone names nobody. */
function statedTitle(intake: CallIntake | undefined): string {
  const name = statedCallerName(intake);
  return name && joinPresent([name, intakeValue(intake, 'organization')?.trim()]);
}
