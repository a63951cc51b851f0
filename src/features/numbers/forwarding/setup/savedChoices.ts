import type { ForwardingRingSeconds, ForwardingScope } from '@/domain';

export type Choices = { ringSeconds: ForwardingRingSeconds; scope?: ForwardingScope };

/** By line, as it looked when they were saved. News of the line makes a new object. */
const saved = new WeakMap<object, ReadonlyMap<string, Choices>>();

/**
 * What was saved for a number and not read back yet. That read can be lost, and the next page must
 * not offer the codes of the earlier choices.
 */
export const savedChoices = (line: object, number: string) => saved.get(line)?.get(number);

export function rememberChoices(line: object, number: string, choices: Choices): void {
  saved.set(line, new Map(saved.get(line)).set(number, choices));
}
