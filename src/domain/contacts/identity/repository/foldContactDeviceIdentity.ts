import type { ContactIdentitySourceRecord, ContactIdentityState } from '../records/identityState';
import { type ContactIdentitySourceReference, referenceKey } from '../records/sourceReference';
import type { DevicePlatform } from '../records/values';

/** The connection that all address-book sources of a platform are to belong to. */
export interface ConnectionTarget {
  platform: DevicePlatform;
  connectionId: string;
  /** When each earlier connection was last read whole, by its id and by its device's id. */
  recency: ReadonlyMap<string, number>;
}

/**
 * Moves the address-book sources of a platform to one connection. Contacts that came in through
 * several become one source: the identity of the one known longest with the content read last.
 */
export function foldContactDeviceIdentity(
  state: ContactIdentityState,
  target: ConnectionTarget,
): ContactIdentityState {
  // No two sources of a state have the same reference, so only those that move can become one.
  const stays = ({ reference }: ContactIdentitySourceRecord) =>
    contactConnectionReference(reference, target) === reference;
  if (state.sources.every(stays)) return state;

  const { sources, canonicalIds } = foldSources(state.sources, target);

  const canonical = (id: string) => canonicalIds.get(id) ?? id;
  const canonicalAll = (ids: readonly string[]) => [...new Set(ids.map(canonical))];
  const areApart = (left: readonly string[], right: readonly string[]) =>
    !left.some((id) => right.includes(id));
  const sourceIds = new Set(sources.map((source) => source.id));
  const anchorIds = new Set(sources.map((source) => source.anchorId));
  const folded = [...canonicalIds].map(([aliasId, sourceId]) => ({ aliasId, sourceId }));
  const decisions = [...state.selfDecisions]
    .sort((a, b) => a.revision - b.revision)
    .map((decision) => ({ ...decision, sourceId: canonical(decision.sourceId) }));

  return {
    ...state,
    sources,
    anchors: state.anchors.filter((anchor) => anchorIds.has(anchor.id)),
    sourceAliases: [
      ...state.sourceAliases.map((alias) => ({ ...alias, sourceId: canonical(alias.sourceId) })),
      ...folded,
    ].filter((alias) => !sourceIds.has(alias.aliasId)),
    assertions: state.assertions
      .map((link) => ({
        ...link,
        leftId: canonical(link.leftId),
        rightId: canonical(link.rightId),
        beforeLeft: canonicalAll(link.beforeLeft),
        beforeRight: canonicalAll(link.beforeRight),
      }))
      .filter(
        (link) => link.leftId !== link.rightId && areApart(link.beforeLeft, link.beforeRight),
      ),
    separations: state.separations
      .map((separation) => ({
        ...separation,
        left: canonicalAll(separation.left),
        right: canonicalAll(separation.right),
      }))
      .filter((separation) => areApart(separation.left, separation.right)),
    selfDecisions: [
      ...new Map(decisions.map((decision) => [decision.sourceId, decision])).values(),
    ],
  };
}

interface FoldedSources {
  sources: ContactIdentitySourceRecord[];
  /** The id of the remaining source for each source that was folded into it. */
  canonicalIds: Map<string, string>;
}

export function foldSources(
  sources: readonly ContactIdentitySourceRecord[],
  target: ConnectionTarget,
): FoldedSources {
  const remaining = new Map<string, { source: ContactIdentitySourceRecord; recency: number }>();
  const canonicalIds = new Map<string, string>();
  // Contacts of one import share their times, and `localeCompare` sets up a collator for each pair.
  const { compare } = new Intl.Collator();
  const oldestFirst = [...sources].sort((a, b) => a.createdAt - b.createdAt || compare(a.id, b.id));
  for (const source of oldestFirst) {
    const reference = contactConnectionReference(source.reference, target);
    const recency = lastRead(source, target);
    const key = referenceKey(reference);
    const canonical = remaining.get(key)?.source;
    if (!canonical) {
      const moved = reference === source.reference ? source : { ...source, reference };
      remaining.set(key, { source: moved, recency });
      continue;
    }
    canonicalIds.set(source.id, canonical.id);
    if (recency < (remaining.get(key)?.recency ?? 0)) continue;
    const { id, anchorId, createdAt } = canonical;
    const revision = Math.max(canonical.revision, source.revision);
    remaining.set(key, {
      source: { ...source, id, anchorId, createdAt, revision, reference },
      recency,
    });
  }
  return { sources: [...remaining.values()].map(({ source }) => source), canonicalIds };
}

export function contactConnectionReference(
  reference: ContactIdentitySourceReference,
  { platform, connectionId }: ConnectionTarget,
): ContactIdentitySourceReference {
  const isMoving =
    reference._tag === 'Device' &&
    reference.platform === platform &&
    reference.deviceId !== connectionId;
  return isMoving ? { ...reference, deviceId: connectionId } : reference;
}

function lastRead(
  { reference, createdAt }: ContactIdentitySourceRecord,
  { recency }: ConnectionTarget,
): number {
  return (reference._tag === 'Device' ? recency.get(reference.deviceId) : undefined) ?? createdAt;
}
