/*
 * Posts one shared account's number choices to its draft path and answers with the stored ones.
 */
import { request } from '@/api';
import { scopedPath } from '@/data';
import { decode, isPlainObject, NumberDiscoveryDraft } from '@/domain';

/** Gives the choices as the service has kept them. */
export async function postSharedDraft(
  workspaceId: string,
  draft: NumberDiscoveryDraft,
  guard: () => void,
  condition?: { expectedMembershipId: string },
): Promise<NumberDiscoveryDraft> {
  const path = scopedPath(workspaceId, '/v1/numbers/draft');
  const answer = await request(path, { ...draft, ...condition }, undefined, guard);
  // An answer without a draft that decodes falls back to the choices as sent.
  return (isPlainObject(answer) && decode(NumberDiscoveryDraft, answer.draft)) || draft;
}
