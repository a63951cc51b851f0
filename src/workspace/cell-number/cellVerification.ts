/*
 * Takes a cell number through its proof: a code is requested for it, the typed code is checked,
 * and a proven cell goes straight on to be saved. Neither request is repeated when its answer is
 * lost. The status is reread instead, and for a typed code it can still show that the proof
 * succeeded.
 */
import { cellularNumberInput, failureMessage, type CellularVerificationStatus } from '@/domain';
import type { CellForm } from './cellForm';
import { saveVerifiedCell } from './cellSaving';
import { cellService } from './cellService';

export type CodeRequest = Parameters<typeof cellService.requestCode>[0];

const unconfirmedDelivery = 'Delivery isn’t confirmed. If the code arrives, you can enter it here.';

export const deliveryMessages: Record<CellularVerificationStatus['delivery'], string> = {
  sent: 'Code sent. Enter the six digits from your text.',
  rejected: 'The code could not be sent. Check the number before trying again.',
  pending: unconfirmedDelivery,
  uncertain: unconfirmedDelivery,
};

export const codeWaitNotice = (seconds: number) =>
  `Another code is available in ${seconds}s. An arriving code still works until it expires.`;

export async function sendCode(form: CellForm, request: CodeRequest): Promise<void> {
  try {
    // Throws for a number that it refuses, so the reason is shown before anything is sent.
    cellularNumberInput(request);
  } catch (refusal) {
    return form.change({ error: failureMessage(refusal, '') });
  }
  try {
    const verification = await cellService.requestCode(request);
    // The field is emptied because a code typed earlier belongs to an earlier request.
    form.change({ verification, code: '', message: deliveryMessages[verification.delivery] });
  } catch {
    const status = await form.reread({
      fill: false,
      failure:
        'Couldn’t confirm the request. Return to this screen before requesting another code.',
    });
    if (!status) return;
    form.change({
      error: 'The request could not be confirmed. Return to this screen before trying again.',
    });
  }
}

export async function verifyCode(form: CellForm, verificationId: string, code: string) {
  try {
    const proof = await cellService.verifyCode({ verificationId, code });
    // Saving needs the current revision, so the status is read after the proof. If that read
    // fails, the catch below can still find the proof and go on to save it.
    if (form.flags.mounted) await saveVerifiedCell(form, proof, await cellService.status());
  } catch {
    const status = await form.reread({
      fill: false,
      failure: 'Verification is not confirmed. Return to this screen before trying again.',
    });
    if (!status) return;
    const proof = status.verifiedDestination;
    // Only the proof of this very attempt is saved. One with another id belongs to a different
    // verification, and the typed code then counts as not verified.
    if (proof?.id === verificationId) return saveVerifiedCell(form, proof, status);
    form.change({
      code: '',
      error: 'Couldn’t verify that code. Check the code, or return to this screen.',
    });
  }
}
