import { formatVizezNumber } from '@/domain';
import { firstName, numberEnding } from '@/presentation';
import { avatarIdentity } from '@/ui';

export type SuggestedPerson = ReturnType<typeof suggestedPerson>;

/** Somebody known only by a number is captioned by its end, and spoken by all of it. */
export function suggestedPerson(key: string, name: string, number: string) {
  const named = Boolean(avatarIdentity(name).initials);
  return {
    key,
    name,
    number,
    named,
    caption: named ? firstName(name) : numberEnding(number),
    spoken: named ? name : formatVizezNumber(number),
  };
}
