/*
 * Draws the form for the current carrier's account details and the service address. Two fixed
 * tables describe the inputs, and one helper turns each entry into a PortField. Values come from
 * flow.details and edits go back through flow.change under the same key, so the text lives in the
 * flow and not here. While flow.busy is set, the inputs are locked.
 */
import { useState } from 'react';
import { usePreservedForm } from '@/workspace';
import type { PortDetailKey } from '../flow/portDetails';
import type { PortFlow } from '../flow/usePortFlow';
import { PortField, type PortFieldLook } from './PortField';
import { PortPreparation } from './PortPreparation';
import { Headline, KeepService, Secondary, Title } from './portTexts';

type Field = PortFieldLook & { key: PortDetailKey };

const accountFields: readonly Field[] = [
  { key: 'entityName', label: 'Account holder name' },
  { key: 'authorizedPerson', label: 'Person authorizing the transfer' },
  { key: 'billingNumber', label: 'Billing phone number', keyboardType: 'phone-pad' },
  { key: 'accountNumber', label: 'Current carrier account number' },
  { key: 'pin', label: 'Transfer PIN (if required)', secure: true },
];

const addressFields: readonly Field[] = [
  { key: 'street', label: 'Service street address' },
  { key: 'extendedAddress', label: 'Apartment or suite (optional)' },
  { key: 'city', label: 'City' },
  { key: 'state', label: 'State (two letters)', autoCapitalize: 'characters', maxLength: 2 },
  { key: 'zip', label: 'ZIP code', keyboardType: 'numbers-and-punctuation', maxLength: 10 },
];

export function PortDetailsStep({ flow }: { flow: PortFlow }) {
  // Holds the details object of the first render; the setter is dropped, so it stays the baseline
  // for as long as the step is mounted.
  const [given] = useState(flow.details);
  // Compared by identity, not by content: a new details object counts as a change even if the text
  // was typed back to what it was.
  usePreservedForm(flow.details !== given);
  return (
    <>
      <Title>Your current carrier details</Title>
      <Secondary>
        Enter these exactly as your current carrier shows them. Use a transfer PIN, if required,
        rather than your phone's unlock code.
      </Secondary>
      <PortPreparation flow={flow} compact />
      <PortDetailsFields details={flow.details} change={flow.change} disabled={flow.busy} />
      <KeepService />
    </>
  );
}

type FieldsProps = Pick<PortFlow, 'details' | 'change'> & { disabled: boolean };

function PortDetailsFields({ details, change, disabled }: FieldsProps) {
  // The key is taken out of the spread because React wants it given on its own; it also picks the
  // value and names the detail to change.
  const field = ({ key, ...look }: Field) => (
    <PortField
      key={key}
      {...look}
      value={details[key]}
      onChange={(value) => change(key, value)}
      disabled={disabled}
    />
  );
  return (
    <>
      {accountFields.map(field)}
      <Headline>Service address</Headline>
      <Secondary>Use the address your current carrier has on file, even if you've moved.</Secondary>
      {addressFields.map(field)}
    </>
  );
}
