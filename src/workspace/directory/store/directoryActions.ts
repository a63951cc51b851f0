/*
 * Decides whether an action still applies to what is shown, and runs its callback if so. The three
 * dispatch functions compare an event with the current state, each as strictly as its kind of
 * event allows, and then meet in `act`. There the publication must exist, be ready and come from a
 * current source before an effect is chosen. State is fetched anew on each call, so callbacks come
 * from the latest publication.
 */
import { isPlainObject } from '@/domain';
import {
  DIRECTORY_PROTOCOL_VERSION,
  isSourceCurrent,
  type ControlAction,
  type DirectoryControls,
  type DirectoryPublication,
  type DirectorySnapshot,
  type RowAction,
} from './directoryRecords';

/** What the store holds at one moment. */
export type DirectoryState = {
  rows: DirectorySnapshot;
  controls: DirectoryControls;
  publication: DirectoryPublication | null;
  /** The contacts behind the controls' `legacyNames`: what the owner saw is what is restored. */
  reviewedIds: readonly string[];
};

type ScopedEvent = { scope: string; action: RowAction | ControlAction; id?: string };
type ScriptEvent = ScopedEvent & { activationEpoch: string; controlsSequence?: number };

const rowActions: readonly unknown[] = ['select', 'call', 'message', 'ask', 'favorite'];
const isRowAction = (action: unknown): action is RowAction => rowActions.includes(action);

export type DirectoryActions = ReturnType<typeof createDirectoryActions>;

/** Each dispatch tells whether it acted. One that was drawn from anything but what is shown doesn't. */
export function createDirectoryActions(state: () => DirectoryState) {
  // An empty scope means no directory. Without the first check, an event with an empty scope would
  // match that state.
  const namesScope = (scope: unknown) => scope !== '' && scope === state().rows.scope;
  const namesActivation = (event: { scope?: unknown; activationEpoch?: unknown }) =>
    namesScope(event.scope) && event.activationEpoch === state().rows.activationEpoch;
  const namesControls = (sequence: unknown) => sequence === state().controls.controlsSequence;

  // An unknown action name falls through to `controlEffect`, which has no effect for it, so the
  // result is false.
  function act(action: unknown, id: unknown): boolean {
    const { publication, controls, reviewedIds } = state();
    if (!publication || !controls.ready || !isSourceCurrent(publication)) return false;
    const effect = isRowAction(action)
      ? rowEffect(publication, action, id)
      : controlEffect(publication, action, reviewedIds);
    if (effect) effect();
    return Boolean(effect);
  }

  return {
    /** Takes a `DirectoryActionEvent`, which comes from outside and is not trusted to be one. */
    dispatchNative(event: unknown): boolean {
      if (!isPlainObject(event)) return false;
      const { rows } = state();
      const { action, id, queryGeneration } = event;
      // An event drawn from list 4 is refused once list 5 is shown. Beyond that, a row action must
      // name a shown row, and a control action the current `controlsSequence`.
      const isCurrent =
        event.protocolVersion === DIRECTORY_PROTOCOL_VERSION &&
        namesActivation(event) &&
        event.acceptedSequence === rows.acceptedSequence &&
        Number.isSafeInteger(queryGeneration) &&
        Number(queryGeneration) >= 0 &&
        (isRowAction(action)
          ? rows.rows.some((row) => row.id === id)
          : namesControls(event.controlsSequence));
      return isCurrent && act(action, id);
    },

    // The sequence may be left out, but a key that is present is compared, even if its value is
    // undefined.
    dispatch: (event: ScriptEvent): boolean =>
      namesActivation(event) &&
      (!('controlsSequence' in event) || namesControls(event.controlsSequence)) &&
      act(event.action, event.id),

    dispatchLegacy: (event: ScopedEvent): boolean =>
      namesScope(event.scope) && act(event.action, event.id),

    // Goes around `act`, which refuses everything until the controls are ready. They are not ready
    // while favorites have no value, and that is when a retry is needed.
    retryFavorites: (): void => state().publication?.actions.retryFavorites(),
  };
}

type Effect = (() => void) | false | undefined;

/**
 * The contact is looked up in the publication, and its callback gets the whole contact. If either
 * is missing, nothing runs and the dispatch returns false.
 */
function rowEffect({ contacts, actions }: DirectoryPublication, action: RowAction, id: unknown) {
  const callback = actions[action];
  const contact = contacts.find((listed) => listed.id === id);
  return callback && contact && (() => callback(contact));
}

/**
 * Returns the effect without running it. A condition that fails gives false and a missing callback
 * undefined, and `act` treats both as a refusal: "import" during a running import does nothing.
 */
function controlEffect(
  { actions, personal, importing }: DirectoryPublication,
  action: unknown,
  reviewedIds: readonly string[],
): Effect {
  switch (action) {
    case 'new':
    case 'duplicates':
      return actions[action];
    case 'import':
      return personal && !importing && actions.import;
    case 'restore':
      return personal && reviewedIds.length > 0 && (() => actions.restore(reviewedIds));
    case 'settings':
      return personal && actions.settings;
    default:
      return undefined;
  }
}
