/*
 * Works out the two buttons at the foot of the transfer flow from its step and its order. Nothing
 * is kept here: each call reads the flow and returns a label with the action to run. The busy
 * state and the connection are added to the primary button where it is drawn, while the secondary
 * one sets disabled itself.
 */
import type { PortOrder } from '@/domain';
import { activePortLine, finishedPort } from '../portStanding';
import type { PortFlow } from './usePortFlow';

export type PortButton = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  destructive?: boolean;
  onceSeen?: boolean;
};

/** The one way on from where the flow stands. While an outcome is unknown, that is to find it out. */
export function primaryButton(flow: PortFlow): PortButton {
  const { order } = flow;
  if (flow.uncertain) return checkStatus(flow);
  if (flow.step === 'number') {
    return { label: 'Continue', onPress: flow.start, disabled: flow.label.trim() === '' };
  }
  // Mirrors the fallback in Content, which shows the number check when there is no order; change
  // both together.
  if (flow.step === 'check' || !order) {
    return { label: 'Check number', onPress: flow.check, disabled: flow.number.trim() === '' };
  }
  switch (flow.step) {
    case 'details':
      return {
        label: 'Save carrier details',
        onPress: flow.saveDetails,
        disabled: !flow.detailsReady,
      };
    case 'authorization':
      return documentsButton(flow, order);
    case 'confirm':
      return {
        label: 'Submit transfer',
        onPress: flow.submit,
        disabled: !order.requirementsMet,
        onceSeen: true,
      };
    case 'cancel':
      return {
        label: 'Confirm cancellation',
        onPress: flow.cancel,
        destructive: true,
        onceSeen: true,
      };
    case 'tracking':
      return trackingButton(flow, order);
  }
}

const checkStatus = (flow: PortFlow) => ({ label: 'Check transfer status', onPress: flow.refresh });

/**
 * Asks for one thing at a time. The signed authorization comes first, and the bill only if the
 * requirements still aren't met with it. When both are there and that isn't enough, all that is
 * left is to ask for the status.
 */
function documentsButton(flow: PortFlow, { documents, requirementsMet }: PortOrder): PortButton {
  if (!documents.loa) {
    return { label: 'Upload signed authorization', onPress: () => flow.upload('loa') };
  }
  if (requirementsMet) return { label: 'Review transfer', onPress: () => flow.setStep('confirm') };
  return documents.invoice
    ? { label: 'Check document status', onPress: flow.refresh }
    : { label: 'Add recent carrier bill', onPress: () => flow.upload('invoice') };
}

function trackingButton(flow: PortFlow, order: PortOrder): PortButton {
  // Comes before the status, so that no further step is offered while a command is pending.
  if (order.pendingCommandId) return checkStatus(flow);
  if (order.status === 'exception') {
    // One matching code is enough, even among others: a code with INVOICE in it leads to the
    // documents. With no match, or no reasons at all, the account details are offered.
    return order.reasons.some(({ code }) => /LOA|DOCUMENT|INVOICE|BILL/.test(code))
      ? { label: 'Review authorization', onPress: () => flow.setStep('authorization') }
      : { label: 'Fix account details', onPress: () => flow.setStep('details') };
  }
  if (order.status === 'draft') {
    return { label: 'Continue transfer', onPress: () => flow.select(order) };
  }
  // An order that is neither finished nor has its active line keeps the status check.
  const over = finishedPort(order) || activePortLine(order, flow.vizez.lines);
  return over ? { label: 'Done', onPress: flow.close } : checkStatus(flow);
}

/** `apart`: it keeps its distance from the primary button, so that it isn't pressed by mistake. */
export function secondaryButton(flow: PortFlow): (PortButton & { apart?: true }) | undefined {
  const { order, busy } = flow;
  if (!order) return undefined;
  // Tested before the pending command, so that there is a way back out of the cancel step even
  // then.
  if (flow.step === 'cancel') {
    return { label: 'Keep transfer', onPress: flow.keepTransfer, disabled: busy };
  }
  // A ported order gets this without waiting for the active line that trackingButton looks for.
  if (finishedPort(order) || order.status === 'ported') {
    return { label: 'Bring another number', onPress: flow.another };
  }
  if (order.pendingCommandId) return undefined;
  return { label: 'Cancel transfer', onPress: flow.requestCancel, disabled: busy, apart: true };
}
