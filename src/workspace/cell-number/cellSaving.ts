/*
 * Sends the owner's cell setting to the service and settles what became of it when no answer
 * arrives. Both writes take the same path: an answer is adopted into the form, while a throw leads
 * to a reread of the status, and the outcome is judged from that instead of repeating the write.
 * If the reread gives no status either, the outcome stays open and the function ends there. A
 * newly proven cell is saved through the same path, with no lines chosen.
 */
import type { CellularForwardingStatus, VerifiedCellularDestination } from '@/domain';
import type { CellForm } from './cellForm';
import { cellService } from './cellService';

type CellChoice = Parameters<typeof cellService.save>[0];

/** Tells whether the choice is saved. A lost answer is looked up, never sent again. */
export async function saveChoice(form: CellForm, choice: CellChoice): Promise<boolean> {
  try {
    form.adopt(await cellService.save(choice), { fill: true });
    form.change({ message: 'Cell setting saved.' });
    return true;
  } catch {
    const status = await form.reread({
      fill: true,
      failure: 'Saving is not confirmed. Return to this screen before saving again.',
    });
    // Without a status there is nothing to compare, so the caller hears false although the save
    // may have reached the service.
    if (!status) return false;
    const saved = holdsChoice(status, choice);
    form.change(
      saved
        ? { message: 'Saved choice confirmed.' }
        : {
            error:
              'The setting changed or could not be saved. Review the current number and lines.',
          },
    );
    return saved;
  }
}

/**
 * Line order doesn't matter: a and b match b and a, while a alone fails on the length. The
 * revision is not compared, so the same choice saved from another place also counts as saved.
 */
function holdsChoice({ value }: CellularForwardingStatus, choice: CellChoice): boolean {
  return (
    value.destination?.id === choice.verificationId &&
    value.lineIds.length === choice.lineIds.length &&
    value.lineIds.every((id) => choice.lineIds.includes(id))
  );
}

/** A cell that was just proven is saved at once, and no line may ring it yet. */
export async function saveVerifiedCell(
  form: CellForm,
  { id }: VerifiedCellularDestination,
  { revision }: CellularForwardingStatus,
): Promise<void> {
  // Once the screen is gone, another account may be signed in.
  if (!form.flags.mounted) return;
  // Lines picked for an earlier cell and the used code are dropped first, whatever then comes of
  // the save.
  form.change({ lineIds: [], code: '' });
  // Replaces the general message of saveChoice only after true, so that an error it has shown
  // stays visible.
  if (await saveChoice(form, { verificationId: id, lineIds: [], expectedRevision: revision })) {
    form.change({
      message: 'Cell verified and saved. Set up missed calls or choose your hotline PIN.',
    });
  }
}

export async function removeCell(form: CellForm, expectedRevision: number): Promise<void> {
  try {
    form.adopt(await cellService.remove({ expectedRevision }), { fill: true });
    form.change({ message: 'Cell number removed.' });
  } catch {
    const status = await form.reread({
      fill: true,
      failure: 'Couldn’t confirm removal. Return to this screen before trying again.',
    });
    if (!status) return;
    // A destination that is still there can't prove what became of the request, so only its
    // absence confirms the removal.
    form.change(
      status.value.destination
        ? { error: 'Removal is not confirmed. Review the current setting before trying again.' }
        : { message: 'Removal confirmed.' },
    );
  }
}
