/*
 * The first two screens of a transfer: one takes the number to check, the other shows that number
 * with the preparation card and asks for a line name. Both edit the flow directly through its
 * setters, so what is typed outlasts the screen that took it.
 */
import { lineNameLimit } from '../../claim/lineName';
import type { PortFlow } from '../flow/usePortFlow';
import { PortField } from './PortField';
import { PortHero } from './PortHero';
import { PortPreparation } from './PortPreparation';
import { KeepService, Secondary, Title } from './portTexts';

export function PortCheck({ flow }: { flow: PortFlow }) {
  return (
    <>
      <Title>Bring your number with you</Title>
      <Secondary>
        Check whether your existing US number can move to Zandle. Checking won't start a transfer.
      </Secondary>
      <PortField
        label="Number to bring"
        keyboardType="phone-pad"
        value={flow.number}
        onChange={flow.setNumber}
        disabled={flow.busy}
      />
    </>
  );
}

/**
 * The line name passes its own limit, which replaces the 200 characters PortField would otherwise
 * allow.
 */
export function PortNumberReview({ flow }: { flow: PortFlow }) {
  return (
    <>
      <PortHero flow={flow} />
      <Title>Keep your number. Move to Zandle.</Title>
      <Secondary>
        Next, add your current carrier's account details and signed authorization. Nothing moves
        until your carrier approves the transfer.
      </Secondary>
      <PortPreparation flow={flow} />
      <PortField
        label="Line name"
        maxLength={lineNameLimit}
        value={flow.label}
        onChange={flow.setLabel}
        disabled={flow.busy}
      />
      <KeepService />
    </>
  );
}
