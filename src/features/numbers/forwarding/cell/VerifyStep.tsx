/*
 * Takes the owner's cell from a typed number, through a code, to a verified cell that can be
 * changed or removed. All state and requests belong to the form that is passed in; the parts here
 * only draw it and call its methods, and any busy value disables their buttons. Removal also needs
 * the forwarding state, because its question has to tell what the carrier goes on doing.
 */
import { View } from 'react-native';
import {
  formatVizezNumber,
  vizezAuthenticationContract,
  type CellularForwardingStatus,
  type VerifiedCellularDestination,
} from '@/domain';
import { confirmDestructive } from '@/features/settings-kit';
import { CodeField } from '@/features/sign-in';
import { Button, GroupedRow, GroupedSection, OutlinedTextField, SkeletonRows, T } from '@/ui';
import { codeWaitNotice, type CellNumber } from '@/workspace';
import { openForwardOff } from '../forwardingPages';
import { Card, OptionalText, Row } from '../kit';
import { CellFeedback } from './CellFeedback';
import type { CellForwarding } from './useCellForwarding';

type FormProps = { form: CellNumber };

/** Whether there is a cell isn't known yet, so that none may be asked for. */
export const notLoaded = 'Your cell settings aren’t loaded yet.';

const removalEffect = 'Zandle can no longer reach you there, and your owner hotline ends.';
/**
 * Added to the question only when there may be forwarding to turn off. Removing the cell here
 * doesn't change what its carrier does.
 */
const stillForwards =
  'Your carrier goes on forwarding its calls. To end that too, turn off forwarding first.';

type VerifyStepProps = FormProps & {
  cell: VerifiedCellularDestination | undefined;
  /** Not known before the lines are. */
  forwarding: CellForwarding | undefined;
  /** Whether the form's error and message show in this step. */
  feedback: boolean;
};

export function VerifyStep({ form, cell, forwarding, feedback }: VerifyStepProps) {
  // The order of these cases matters. A known cell comes first, so it stays in view while its
  // settings are read again. Without one, missing settings show as loading or as not loaded, and
  // only settings that were read and hold no cell lead to the number field.
  return (
    <GroupedSection title="1 Verify your cell">
      {cell ? (
        <>
          <GroupedRow first last title={formatVizezNumber(cell.number)} detail="Verified" />
          <Row style={{ flexWrap: 'wrap', columnGap: 8, rowGap: 4, paddingTop: 4 }}>
            <Button
              secondary
              label="Change cell number"
              disabled={!!form.busy}
              onPress={form.replace}
            />
            <CellRemove form={form} forwarding={forwarding} />
          </Row>
        </>
      ) : !form.status && form.busy === 'loading' ? (
        <SkeletonRows count={1} rowHeight={72} label="Loading your cell settings" />
      ) : !form.status ? (
        <GroupedRow first last title={notLoaded} />
      ) : (
        <>
          <CellRequest form={form} />
          <CellCode form={form} />
        </>
      )}
      {form.status && <PendingVerifiedCellBody form={form} status={form.status} />}
      {feedback && <CellFeedback form={form} />}
    </GroupedSection>
  );
}

function CellRequest({ form }: FormProps) {
  // retryWait holds back another code: above zero it disables Send and shows the notice, at zero
  // both end. A number of spaces alone can't be sent either.
  const { busy, number, retryWait } = form;
  return (
    <Card>
      <T variant="headline" role="heading">
        Your cell number
      </T>
      <OutlinedTextField
        aria-label="Cell number with country code"
        placeholder="+1 415 555 0123"
        keyboardType="phone-pad"
        autoComplete="tel"
        value={number}
        onChangeText={form.changeNumber}
        editable={!busy}
      />
      <Button
        fill
        label={busy === 'sending' ? 'Requesting code…' : 'Send code'}
        disabled={!!busy || !number.trim() || retryWait > 0}
        onPress={form.send}
      />
      <CellRetryNotice retryWait={retryWait} />
    </Card>
  );
}

function CellRetryNotice({ retryWait }: { retryWait: number }) {
  if (retryWait <= 0) return null;
  return <OptionalText text={codeWaitNotice(retryWait)} />;
}

function CellCode({ form }: FormProps) {
  const { busy, code, verification } = form;
  // Both are needed: the form must allow a code, and the verification gives the number to name and
  // the id that tells the field which sending it belongs to.
  if (!form.canEnterCode || !verification) return null;
  // One length rules the field and the button, so a code that the field takes as whole is also one
  // that the button accepts.
  const { otpLength } = vizezAuthenticationContract;
  // For the button and the keyboard's submit, which use the code that the form holds. onComplete
  // passes the whole code itself, as the form's own copy may not have its last digit yet at that
  // moment.
  const verify = () => void form.verify();
  return (
    <Card style={{ marginTop: 8 }}>
      <T>{`Enter the code sent to ${formatVizezNumber(verification.number)}.`}</T>
      <CodeField
        sent={verification.id}
        value={code}
        length={otpLength}
        editable={!busy}
        invalid={!!form.error}
        shake={0}
        onChange={form.setCode}
        onComplete={(whole) => void form.verify(whole)}
        onSubmit={verify}
      />
      <Button
        fill
        label={busy === 'verifying' ? 'Verifying…' : 'Verify number'}
        disabled={!!busy || code.length !== otpLength}
        onPress={verify}
      />
    </Card>
  );
}

function CellRemove({ form, forwarding }: Pick<VerifyStepProps, 'form' | 'forwarding'>) {
  // Without a saved cell there is nothing to remove, even if a verified one is on show.
  if (!form.selectedCellId) return null;
  async function remove() {
    // The button is disabled until the lines are read; this check also assures the types below
    // that forwarding is there.
    if (!forwarding) return;
    const { canTurnOff, params } = forwarding;
    // The extra choice leads to turning forwarding off, offered before removal because that page
    // needs the cell's number. The answer counts as consent only when it is truthy.
    const confirmed = await confirmDestructive({
      title: 'Remove cell number?',
      detail: canTurnOff ? `${removalEffect} ${stillForwards}` : removalEffect,
      action: 'Remove',
      first: canTurnOff
        ? { label: 'Turn off forwarding', onPress: () => openForwardOff(params) }
        : undefined,
    });
    // The form is touched only after a yes; until then the cell and its hotline stay as they are.
    if (confirmed) await form.remove();
  }
  return (
    <Button
      secondary
      destructive
      label={form.busy === 'removing' ? 'Removing…' : 'Remove cell number'}
      disabled={!!form.busy || !forwarding}
      onPress={remove}
    />
  );
}

/** A cell that was proven, but whose save didn't happen. */
function PendingVerifiedCellBody(props: FormProps & { status: CellularForwardingStatus }) {
  const { form, status } = props;
  const verified = status.verifiedDestination;
  // Compares the proven cell with the saved one. Verified b beside saved a shows the offer, as
  // does no saved cell at all; when both are a, the save has happened and nothing shows.
  if (!verified || verified.id === status.value.destination?.id) return null;
  return (
    <View style={{ gap: 4, paddingHorizontal: 16, paddingTop: 8, alignItems: 'flex-start' }}>
      <T color="labelSecondary">
        {`Verified ${formatVizezNumber(verified.number)}. Save this number to use it for your hotline.`}
      </T>
      <Button label="Save verified cell" disabled={!!form.busy} onPress={form.saveVerified} />
    </View>
  );
}
