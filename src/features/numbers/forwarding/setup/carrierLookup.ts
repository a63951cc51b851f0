import { requestSchema } from '@/api';
import { scopedPath } from '@/data';
import { NumberCarrierView, type ForwardingRestoreConfirmation } from '@/domain';
import { vizezNative } from '@/native';
import { createStore, patchStore } from '@/state';
import { carrierSeen } from '../progress/codesInPlace';
import { changeCodes } from '../progress/codesOfNumbers';
import { carrierKnown, carrierUnsettled } from './setupChoices';

const askAgainMs = 1200;

/** By whose number it is. Each page asks anew, and one whose request is lost must know what the last knew. */
const lastAnswers = new Map<string, NumberCarrierView>();

export const forgetNumberCarriers = () => lastAnswers.clear();

export type CarrierLookupState = {
  value?: NumberCarrierView;
  error?: string;
  busy: boolean;
  selectionError?: string;
};

/** Whose number it is. Another of any of these is another lookup. */
type LookupKey = { scope: string; workspaceId?: string; number: string };

/** What the service knows of one number's carrier, and the owner's corrections of it. */
export function createCarrierLookup({ scope, workspaceId, number }: LookupKey) {
  const key = JSON.stringify([scope, workspaceId, number]);
  const store = createStore<CarrierLookupState>({ value: lastAnswers.get(key), busy: false });
  let following = false;
  let changesMade = 0;

  function ask(command: string, body: object): Promise<NumberCarrierView> {
    const path = `/v1/number-carrier/${command}`;
    const scoped = workspaceId ? scopedPath(workspaceId, path) : path;
    return requestSchema(scoped, NumberCarrierView, { number, ...body });
  }

  function show(answer: NumberCarrierView | undefined) {
    const last = lastAnswers.get(key);
    // A lookup that fails now doesn't make the carrier that was found another one.
    const foundBefore = last !== undefined && !carrierUnsettled(last);
    const foundNothing = answer?.lookupStatus === 'unavailable' && carrierUnsettled(answer);
    if (carrierKnown(answer) && !(foundBefore && foundNothing)) lastAnswers.set(key, answer);
    const value = lastAnswers.get(key) ?? answer;
    const error = value ? undefined : "Couldn't check the carrier. You can choose it below.";
    patchStore(store, { value, error });
    // Seen here and not where it is chosen: the answer to a choice can be lost.
    if (carrierKnown(value)) void changeCodes(number, (codes) => carrierSeen(codes, value));
  }

  /** Asks until the answer is no longer pending. Gives what ends it. */
  function follow(): () => void {
    let stopped = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    async function read(simMccMnc?: string | null) {
      if (stopped) return;
      const changesBefore = changesMade;
      const value = await ask('status', simMccMnc ? { simMccMnc } : {}).catch(() => undefined);
      if (stopped) return;
      // An answer from before the owner's own choice would take that choice back.
      if (changesMade === changesBefore) show(value);
      if (value?.lookupStatus === 'pending') timer = setTimeout(() => void read(), askAgainMs);
    }
    following = true;
    void vizezNative.getSimMccMnc().then(read, () => read());
    return () => {
      stopped = true;
      following = false;
      clearTimeout(timer);
    };
  }

  async function change(command: string, body: object): Promise<boolean> {
    if (!following || store.get().busy) return false;
    patchStore(store, { busy: true });
    try {
      show(await ask(command, body));
      changesMade += 1;
      return following;
    } finally {
      patchStore(store, { busy: false });
    }
  }

  return {
    store,
    follow,
    select(carrierId: string): Promise<boolean> {
      patchStore(store, { selectionError: undefined });
      return change('select', { carrierId }).catch(() => {
        patchStore(store, { selectionError: "Couldn't save that carrier. Try again." });
        return false;
      });
    },
    /** Fails with the request's error. */
    saveRestore: (restore: ForwardingRestoreConfirmation) => change('restore', { restore }),
  };
}
