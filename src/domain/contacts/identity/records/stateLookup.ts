import { reject } from './reject';
import type { ContactIdentitySourceRecord, ContactIdentityState } from './identityState';
import type { SelfValue } from './values';

/** The source that an id stands for, be it the source's own id or another one it came under. */
export function sourceId(state: ContactIdentityState, id: string): string {
  return state.sourceAliases.find((alias) => alias.aliasId === id)?.sourceId ?? id;
}

export function record(state: ContactIdentityState, id: string): ContactIdentitySourceRecord {
  const wanted = sourceId(state, id);
  return state.sources.find((source) => source.id === wanted) ?? reject('NotFound');
}

export function selfValue(state: ContactIdentityState, id: string): SelfValue | undefined {
  return state.selfDecisions.find((decision) => decision.sourceId === id)?.value;
}

/** Whether a source describes somebody else: it is there, and it isn't and needn't be the owner. */
export function isPerson(
  state: ContactIdentityState,
  source: ContactIdentitySourceRecord,
): boolean {
  if (source.availability !== 'active') return false;
  const self = selfValue(state, source.id);
  return self === 'not-me' || (self === undefined && !source.selfHint);
}
