/*
 * Joins the cell form to the screen, the signed-in phone and the app's life cycle. The form and
 * its actions are made once, and effects then show what was saved and reread the status on focus.
 * What the hook returns is the form's state and actions, together with values derived from the
 * verification and its remaining time.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { vizezNumberCountry } from '@/domain';
import { onForeground } from '@/platform/foreground';
import { contactFormCountry, useSecondsLeft } from '@/presentation';
import { useStore } from '@/state';
import { personalOf, useVizezState, useVizezStore } from '../phone/VizezStateProvider';
import type { VizezModel } from '../phone/vizezModel';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { cellActions } from './cellActions';
import { canonicalCellNumber, createCellForm } from './cellForm';

export type CellNumber = ReturnType<typeof useCellNumber>;

const lateFailure =
  'The change to your cell number could not be confirmed. Open its page again to check it.';

/** Where the cell is when its number doesn't say: with the number that the owner signed in with. */
export const cellCountry = (vizez: VizezModel) =>
  vizezNumberCountry(vizez.account.vizezNumber ?? '') ?? contactFormCountry(personalOf(vizez));

/** Under whom it is kept on the device. */
const cellOwner = (vizez: VizezModel) => personalOf(vizez).workspaceIdentity;

/** The owner's cell as one screen sees and changes it. It is read anew whenever the owner returns. */
export function useCellNumber() {
  const { setNotice } = useWorkspaceActions();
  const phone = useVizezStore();
  const country = useVizezState(cellCountry);
  // Built once for the life of the screen. The getters ask the phone at the time of use, so a
  // change of owner or country reaches actions that were made earlier.
  const [{ store, mount, ...actions }] = useState(() => {
    const form = createCellForm(
      () => setNotice(lateFailure),
      () => cellOwner(phone.get()),
    );
    return { store: form.store, ...cellActions(form, () => cellCountry(phone.get())) };
  });
  const { refresh, showSaved } = actions;
  const owner = useVizezState(cellOwner);
  useEffect(mount, [mount]);
  // The owner is not passed on, but has to be a dependency: when it changes, the saved cell must
  // be shown anew.
  useEffect(() => void showSaved(), [showSaved, owner]);
  useFocusEffect(
    useCallback(() => {
      void refresh();
      // Focus alone misses a return from another app while this screen stays open. Handing back
      // the unsubscriber ends the listening when the screen loses focus.
      return onForeground(() => void refresh());
    }, [refresh]),
  );

  const state = useStore(store);
  const { status, verification, number } = state;
  const expired = useSecondsLeft(verification?.expiresAt ?? 0) === 0;
  // Codes are matched to the field by canonical number: with a country of US, both 415 555 0123
  // and +1 (415) 555-0123 fit a code sent to +14155550123. Editing the field to another number
  // closes the entry.
  return {
    ...state,
    ...actions,
    selectedCellId: status?.value.destination?.id,
    retryWait: useSecondsLeft(verification?.retryAt ?? 0),
    canEnterCode:
      verification?.number === canonicalCellNumber(number, country) &&
      verification.verifiedAt === undefined &&
      !expired,
  };
}
