/*
 * Decides what becomes of a tap on the call card: drop it, keep it for later, or run it. The
 * action name is turned into a Command, and the account and workspace of the first judgement are
 * kept by tap id, so that later judgements of the same tap are held to them. A Ready verdict looks
 * the call up again when it is executed, and a join is checked further through the guard it hands
 * to respondCallJoin. The phone comes in as a getter, so a check sees its state at that moment and
 * not at the tap.
 */
import type { LiveCallRecord } from '@/domain';
import type { CallSurfaceAction } from '@/native';
import { callHasEnded } from '@/presentation';
import type { VizezModel } from '../../phone/vizezModel';
import type { WorkspaceActivation } from '../../session/usePersonalSource';
import {
  deferred,
  discarded,
  dropStale,
  isStale,
  type ActionOutcome,
  type ActionVerdict,
} from './actionOutcome';
import {
  allowsHeldAction,
  allowsJoinResponse,
  callJoinResponse,
  heldCallAction,
} from './actionTargets';

export type ActionPhone = Pick<
  VizezModel,
  | 'callSurfaceScope'
  | 'workspaceActivation'
  | 'connected'
  | 'dataProvenance'
  | 'callParticipantId'
  | 'respondCallJoin'
  | 'requestOwnerTakeover'
  | 'sendAssistantReply'
> & { account: { id: string }; calls: readonly LiveCallRecord[] };

/** Where a tap was first seen. It is never run anywhere else. */
type TapScope = {
  accountId: string;
  workspace: string;
  receivedAt: number;
  /** Bound once the phone has had fresh data. */
  activation?: WorkspaceActivation;
};

type Command = {
  allows(call: LiveCallRecord, phone: ActionPhone): boolean;
  run(call: LiveCallRecord, phone: ActionPhone, guard: Guard): Promise<unknown>;
};

/**
 * Taken from the signature of respondCallJoin, so a change to that parameter shows up here as a
 * type error.
 */
type Guard = NonNullable<Parameters<ActionPhone['respondCallJoin']>[4]>;

/** Judges a tap on the call card against the phone as it is now, and again at each step of its run. */
export function createCallSurfaceActionHandler() {
  // An entry outlives a deferred verdict, which is how a waiting tap keeps its first scope. It is
  // deleted once the outcome is final.
  const scopes = new Map<string, TapScope>();

  return function judge(event: CallSurfaceAction, phone: () => ActionPhone): ActionVerdict {
    const command = commandOf(event);
    if (!command) return discarded;
    dropStale(scopes);
    const scope = scopes.get(event.id) ?? scopeOf(event, phone());
    scopes.set(event.id, scope);

    function over(outcome: ActionOutcome): ActionOutcome {
      scopes.delete(event.id);
      return outcome;
    }
    // Finds nothing once another account or workspace is shown, even if a call there had the same
    // id.
    const callInScope = () =>
      isSameScope(scope, phone()) ? phone().calls.find(({ id }) => id === event.callId) : undefined;
    // The strict check, for as long as nothing has been sent: fresh data, a tap that is not stale,
    // the same scope, and a call that still allows the command.
    const target = () => {
      const call = isFresh(phone()) && !isStale(event) ? callInScope() : undefined;
      return call && command.allows(call, phone()) ? call : undefined;
    };
    // Once the request has left, the answer itself changes the call: only its end stops the rest.
    const goesOn = () => {
      const call = callInScope();
      return call && !callHasEnded(call.status) && phone().workspaceActivation.isCurrent();
    };
    // Throws because respondCallJoin is already running and can only be stopped from inside. If
    // the error comes back out, execute turns it into Unknown.
    const guard: Guard = (stage) => {
      if (!(stage === 'dispatch' ? target() : goesOn()))
        throw new Error('Native call action is no longer available.');
    };

    // Scope comes before freshness, so a tap from another account is dropped at once, even
    // offline, and does not wait for data.
    if (!isSameScope(scope, phone())) return over(discarded);
    if (!isFresh(phone())) return deferred;
    // Bound once, at the first fresh judgement. From then on isSameScope also fails when this
    // activation is no longer current.
    scope.activation ??= phone().workspaceActivation;
    if (!target()) return over(discarded);
    return {
      _tag: 'Ready',
      async execute() {
        // The caller may have awaited something since the verdict, such as the acknowledgement, so
        // the call is looked up anew.
        const call = target();
        if (!call) return over(discarded);
        try {
          await command.run(call, phone(), guard);
          return over({ _tag: 'Handled' });
        } catch (cause) {
          // The request may have left before the failure, so the outcome is neither Handled nor
          // discarded.
          return over({ _tag: 'Unknown', cause });
        }
      },
    };
  };
}

function commandOf({ action, requestId }: CallSurfaceAction): Command | undefined {
  const response = callJoinResponse(action);
  // A join answer without a request id has nothing to answer and falls through to the held
  // actions.
  if (response && requestId) {
    return {
      allows: (call, phone) => allowsJoinResponse(call, requestId, phone.callParticipantId),
      run: ({ id, assistance }, phone, guard) =>
        phone.respondCallJoin(id, requestId, response, assistance?.revision ?? 0, guard),
    };
  }
  const held = heldCallAction(action);
  return (
    held && {
      // These two commands take no guard, so the check at the start of execute is the last one
      // made here.
      allows: (call) => allowsHeldAction(call, held),
      run: ({ id }, phone) =>
        held.kind === 'reply'
          ? phone.sendAssistantReply(id, held.text)
          : phone.requestOwnerTakeover(id),
    }
  );
}

function scopeOf({ receivedAt }: CallSurfaceAction, phone: ActionPhone): TapScope {
  return { accountId: phone.account.id, workspace: phone.callSurfaceScope, receivedAt };
}

function isSameScope({ accountId, workspace, activation }: TapScope, phone: ActionPhone): boolean {
  const isThere = phone.account.id === accountId && phone.callSurfaceScope === workspace;
  return isThere && (activation?.isCurrent() ?? true);
}

/**
 * Cached data does not count: with 'cache' a tap in the right scope is deferred until the network
 * has answered.
 */
function isFresh({ connected, dataProvenance, workspaceActivation }: ActionPhone): boolean {
  return connected && dataProvenance === 'network' && workspaceActivation.isCurrent();
}
