import { authorizeRecordAction } from '@/domain/accounts/workspaces/workspaceVizezRequest';
import type { Call, Endpoint } from '../../endpoint';
import { phoneOf } from '../../phone';
import { activityLookup } from './activities';
import { sharedStateOf } from './document';

/**
 * Some personal paths name a call or text by `:id` and are used for those of shared accounts too.
 * The endpoint then runs on the account that has the record, if the member is entitled to it.
 */
export function alsoForMembers(kind: 'call' | 'message', endpoint: Endpoint): Endpoint {
  const answer = (call: Call) => {
    const { account, actor, sandbox, method, path } = call;
    const id = call.params.id ?? '';
    const holder = [account, ...sandbox.accounts.values()].find((one) =>
      phoneOf(one)[`${kind}s`].has(id),
    );
    const state = holder && holder !== account && sharedStateOf(holder);
    if (!state) return endpoint.answer(call);
    authorizeRecordAction(
      { state, actor: actor.id, method, path, body: {}, record: activityLookup(holder, state) },
      { kind, id, readable: true, changeable: true },
    );
    return endpoint.answer({ ...call, account: holder });
  };
  return { ...endpoint, answer };
}
