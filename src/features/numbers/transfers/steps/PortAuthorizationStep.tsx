/*
 * Shows the authorization step of a draft: getting the form, whether the signed copy is there, and
 * replacing documents that were already added. What appears follows the order's documents, so the
 * view changes when an upload or a sync brings a new order and keeps no state of its own. Its
 * actions go through the flow, which runs them one at a time.
 */
import type { PortOrder } from '@/domain';
import { Button } from '@/ui';
import type { PortFlow } from '../flow/usePortFlow';
import { InlineButton } from './InlineButton';
import { Headline, Secondary, Title } from './portTexts';

/** The first of each document is added by the sheet's primary button. */
export function PortAuthorizationStep({ flow, order }: { flow: PortFlow; order: PortOrder }) {
  // An absent document is falsy, which hides its replace button. A missing bill isn't mentioned
  // here, since not every carrier asks for one.
  const { loa, invoice } = order.documents;
  // One flag for all the buttons, so none can be pressed while any action of the flow is running.
  const disabled = flow.busy;
  return (
    <>
      <Title>Authorize your transfer</Title>
      <Secondary>
        Save the form, sign it in a PDF app or print and sign it, then upload the signed copy.
        Zandle doesn't sign it for you.
      </Secondary>
      <Button
        quiet
        fill
        disabled={disabled}
        label="Get authorization form"
        onPress={flow.download}
      />
      <Headline>{loa ? 'Signed authorization added' : 'Signed authorization needed'}</Headline>
      <Secondary>Use a clear PDF, PNG or JPEG, up to 512 KB.</Secondary>
      {loa ? (
        <InlineButton
          disabled={disabled}
          label="Replace signed authorization"
          onPress={() => flow.upload('loa')}
        />
      ) : null}
      {invoice ? (
        <>
          <Secondary>Recent carrier bill added</Secondary>
          <InlineButton
            disabled={disabled}
            label="Replace carrier bill"
            onPress={() => flow.upload('invoice')}
          />
        </>
      ) : null}
      {loa && invoice && !order.requirementsMet ? (
        <Secondary>
          Your carrier is still checking the documents or needs another requirement. Check the
          status, or contact support for help.
        </Secondary>
      ) : null}
    </>
  );
}
