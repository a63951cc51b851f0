import type { PersonalDisplayPermit } from '@/api';
import { isPlainObject } from '@/domain';
import { createClientPublication } from '@/state';
import {
  emptyContactsInputState,
  isPositiveInteger,
  reportedInputState,
  type ContactsInputNativeBinding,
  type ContactsInputRenderer,
} from './contactsInputRecords';

type OwnerOptions = {
  permit: Pick<PersonalDisplayPermit, 'ownerAccountId' | 'isCurrent'>;
  accountId: string;
  scope: string;
  isSelected(): boolean;
  createTicket(): string;
};

/** For the whole app, so that no two attachments stamp their events alike. */
let generations = 0;

export type ContactsInputOwner = ReturnType<typeof createContactsInputOwner>;

/**
 * Takes the events of the native search field: only from the view attached now, and only in rising
 * order. Once it is no longer selected or permitted, it is dead for good.
 */
export function createContactsInputOwner(options: OwnerOptions) {
  const { permit, accountId, scope, isSelected } = options;
  const inputTicket = options.createTicket();
  const state = createClientPublication(emptyContactsInputState);
  let inputGeneration = (generations += 1);
  let live = true;
  let wasAttached = false;
  /** The tag is pinned as soon as the view has one: another tag would be another view. */
  let attached: (ContactsInputRenderer & { tag?: number }) | null = null;

  function isCurrent(): boolean {
    live &&= isSelected() && permit.ownerAccountId === accountId && permit.isCurrent();
    if (!live) attached = null;
    return live;
  }

  function isAttached({ view, ticket }: ContactsInputRenderer): boolean {
    return isCurrent() && attached?.view === view && attached.ticket === ticket;
  }

  function binding(): ContactsInputNativeBinding | undefined {
    if (!isCurrent() || !attached) return undefined;
    const { nativeTag } = attached.view;
    if (!isPositiveInteger(nativeTag) || (attached.tag ?? nativeTag) !== nativeTag)
      return undefined;
    return { scope, inputTicket, inputGeneration, rendererTicket: attached.ticket, nativeTag };
  }

  function pin(tag: unknown): void {
    if (attached && isPositiveInteger(tag)) attached.tag = tag;
  }

  /** Takes a `ContactsInputEvent`, which comes from outside and is not trusted to be one. */
  function accept(renderer: ContactsInputRenderer, event: unknown): void {
    const stamp = isAttached(renderer) && binding();
    if (!stamp || !isPlainObject(event)) return;
    if (Object.entries(stamp).some(([name, value]) => event[name] !== value)) return;
    const reported = reportedInputState(event);
    if (!reported || reported.eventSequence <= state.getSnapshot().eventSequence) return;
    pin(stamp.nativeTag);
    state.publish(reported);
  }

  return {
    inputTicket,
    get inputGeneration() {
      return inputGeneration;
    },
    scope,
    isCurrent,
    subscribe: state.subscribe,
    getSnapshot: () => (isCurrent() ? state.getSnapshot() : emptyContactsInputState),
    getServerSnapshot: state.getServerSnapshot,

    getNativeBinding(): ContactsInputNativeBinding | undefined {
      const stamp = binding();
      pin(stamp?.nativeTag);
      return stamp;
    },

    attach(renderer: ContactsInputRenderer): void {
      if (!isCurrent() || isAttached(renderer)) return;
      if (wasAttached) inputGeneration = generations += 1;
      wasAttached = true;
      attached = { view: renderer.view, ticket: renderer.ticket };
      pin(renderer.view.nativeTag);
      state.publish({ ...emptyContactsInputState, managed: true });
    },

    detach(renderer: ContactsInputRenderer): void {
      if (!isAttached(renderer)) return;
      attached = null;
      state.publish(emptyContactsInputState);
    },

    accept,

    /** For events that another view sends on behalf of the attached one. */
    reconcile(event: unknown): void {
      if (attached) accept(attached, event);
    },
  };
}
