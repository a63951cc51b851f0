/*
 * Applies the owner's answers to questions about whether several people are the same. An answer is
 * first held against the people derived from the current state, then becomes a separation or a
 * chain of confirmed links. Links are tried out by deriving the people again, and are kept only if
 * they bring all the named sources together. The state is handed from one answer to the next, so
 * order matters.
 */
import { deriveContactIdentity } from '../people/deriveContactIdentity';
import { reject } from '../records/reject';
import type { ContactIdentityReviewItem } from '../records/identityCommand';
import type {
  ContactIdentityAssertion,
  ContactIdentityReceiptItem,
  ContactIdentityState,
} from '../records/identityState';
import { sameSet, sorted } from '../records/idLists';
import { record, sourceId } from '../records/stateLookup';
import { makeSeparation } from './separations';

interface Reviewed {
  state: ContactIdentityState;
  items: ContactIdentityReceiptItem[];
}

/** Answers review entries one after another. An entry that can't be applied changes nothing. */
export function reviewSelections(
  state: ContactIdentityState,
  commandId: string,
  items: readonly ContactIdentityReviewItem[],
): Reviewed {
  // An item's id goes into the ids of the links and separations made from it, so two items with
  // one id would collide.
  if (new Set(items.map((item) => item.id)).size < items.length) reject('InvalidInput');
  return items.reduce<Reviewed>(
    (before, item) => {
      const { status, state: after } = reviewOne(before.state, commandId, item);
      return { state: after, items: [...before.items, { id: item.id, status }] };
    },
    { state, items: [] },
  );
}

export function reviewOne(
  state: ContactIdentityState,
  commandId: string,
  item: ContactIdentityReviewItem,
): { state: ContactIdentityState; status: ContactIdentityReceiptItem['status'] } {
  // Ids are resolved before anything is compared, so that an alias and the id it stands for count
  // as the same source.
  const components = item.components.map((ids) => sorted(ids.map((id) => sourceId(state, id))));
  const union = sorted(components.flat());
  if (!isUpToDate(state, item, components, union)) return { state, status: 'needs-review' };
  // The union holds a source once, so it is shorter than the flat list when a source is in two
  // components: ['a'] and ['a'] give 2 against 1.
  if (components.flat().length > union.length) return { state, status: 'blocked' };

  const id = `${commandId}:${item.id}`;
  if (item.decision === 'different') {
    // A separation has two sides, so an answer of 'different' on three or more people can't be
    // expressed as one.
    const [left = [], right = [], ...others] = components;
    if (others.length > 0) return { state, status: 'blocked' };
    const separation = { id: `review:${id}`, left, right, origin: 'not-same' } as const;
    return { state: makeSeparation(state, separation), status: 'applied' };
  }

  const links = chainComponents(state, `confirmed:${id}`, components);
  const joined = deriveContactIdentity(
    { ...state, assertions: [...state.assertions, ...links] },
    false,
  );
  // Links alone don't settle it, as a separation can still hold the sources apart. In that case
  // the old state is returned and the tried links are dropped.
  const isOnePerson = joined.projection.people.some((person) =>
    union.every((source) => person.sourceIds.includes(source)),
  );
  return isOnePerson ? { state: joined.state, status: 'applied' } : { state, status: 'blocked' };
}

/** Whether the owner saw the people and their sources as they are now. */
function isUpToDate(
  state: ContactIdentityState,
  item: ContactIdentityReviewItem,
  components: readonly string[][],
  union: readonly string[],
): boolean {
  const { people } = deriveContactIdentity(state, false).projection;
  const seen = new Map(
    item.sources.map((source) => [sourceId(state, source.sourceId), source.revision]),
  );
  // The order of these conditions matters: `record` refuses an unknown id, so revisions are read
  // last, after every id was found among the people. A component must be a whole person, not a
  // part of one, and the owner must have seen exactly the sources in question at their present
  // revisions.
  return (
    components.length > 1 &&
    components.every(([first, ...others]) =>
      people.some(
        (person) =>
          first !== undefined &&
          person.sourceIds.includes(first) &&
          sameSet(person.sourceIds, [first, ...others]),
      ),
    ) &&
    sameSet([...seen.keys()], union) &&
    union.every((id) => record(state, id).revision === seen.get(id))
  );
}

/** Links the first component with the second, both with the third, and so on. */
function chainComponents(
  state: ContactIdentityState,
  id: string,
  [first = [], ...others]: readonly string[][],
): ContactIdentityAssertion[] {
  const links: ContactIdentityAssertion[] = [];
  let joined = first;
  // For ['b'], ['a'], ['d'] the first link runs from b to a. `joined` then becomes ['a', 'b'], so
  // the second runs from a to d and has both as its left side.
  for (const component of others) {
    const left = record(state, joined[0] ?? '');
    const right = record(state, component[0] ?? '');
    links.push({
      id: `${id}:${links.length}`,
      leftId: left.id,
      rightId: right.id,
      origin: 'confirmed',
      withdrawn: false,
      createdAt: state.revision,
      policyVersion: 1,
      leftRevision: left.revision,
      rightRevision: right.revision,
      evidence: [],
      beforeLeft: joined,
      beforeRight: component,
    });
    joined = sorted([...joined, ...component]);
  }
  return links;
}
