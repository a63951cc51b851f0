/*
 * The screen of a transfer that already has an order. The order, the workspace's lines and the
 * connection decide which parts appear: news, the carrier's reasons, readiness, preparation and
 * progress. A release matters most, since it drops the news and swaps the progress for a bare help
 * link. Both the readiness text and the progress get the same line, so they agree on whether the
 * transfer has become one.
 */
import type { PortOrder, WorkspaceLine } from '@/domain';
import { T } from '@/ui';
import type { PortFlow } from '../flow/usePortFlow';
import { activePortLine, editablePort, finishedPort } from '../portStanding';
import { portDate, portReason, portTitle } from '../portWording';
import { PortHero } from '../steps/PortHero';
import { PortPreparation } from '../steps/PortPreparation';
import { Headline, KeepService, Secondary, Title } from '../steps/portTexts';
import { PortHelp } from './PortHelp';
import { PortProgress } from './PortProgress';
import { PortUpdates } from './PortUpdates';

export function PortTracking({ flow, order }: { flow: PortFlow; order: PortOrder }) {
  const { lines, connected } = flow.vizez;
  const line = activePortLine(order, lines);
  const date = portDate(order);
  // A set release time is the test, whatever the order's status says.
  const released = order.releasedAt !== undefined;
  return (
    <>
      <PortHero flow={flow} />
      <Title>{portTitle(order, lines)}</Title>
      {date && <Headline>Transfer date: {date}</Headline>}
      {!released && <PortUpdates order={order} connected={connected} />}
      {order.pendingCommandId ? (
        <Secondary>
          We're checking the last request with your carrier. Check the status before making another
          change.
        </Secondary>
      ) : null}
      {order.reasons.map((reason, place) => (
        <T key={place}>{portReason(reason)}</T>
      ))}
      <PortReadiness order={order} line={line} />
      {!line && !finishedPort(order) && <PortPreparation flow={flow} compact />}
      {released ? <PortHelp order={order} /> : <PortProgress order={order} ready={Boolean(line)} />}
      {order.status === 'cancelled' && (
        <Secondary>This transfer has ended. Your number hasn't been released by Zandle.</Secondary>
      )}
      {editablePort(order) && order.status === 'draft' && (
        <Secondary>Your draft is saved. Finish it whenever you're ready.</Secondary>
      )}
    </>
  );
}

/**
 * Exactly one of three comes out: the readiness sentence, nothing for a finished transfer, or the
 * reminder to keep the old plan.
 */
function PortReadiness({ order, line }: { order: PortOrder; line: WorkspaceLine | undefined }) {
  const sentence = readiness(order, line);
  if (sentence) return <Secondary>{sentence}</Secondary>;
  return finishedPort(order) ? null : <KeepService />;
}

/**
 * The order of the checks matters. Release comes first, so a removed line is never called ready.
 * An existing line comes before the status, so 'ported' without a line means calling is still
 * being set up.
 */
function readiness(order: PortOrder, line: WorkspaceLine | undefined): string | undefined {
  if (order.releasedAt !== undefined) {
    return 'This line was removed from Zandle. This completed transfer is saved in your history.';
  }
  if (line) {
    // Texts need both signs. A line with sms whose messagingStatus isn't 'ported' yet still reads
    // as calls only.
    return line.sms && order.messagingStatus === 'ported'
      ? 'Calls and texts are ready on this line.'
      : 'Calls are ready. Texts are still being prepared.';
  }
  if (order.status !== 'ported') return undefined;
  return 'The carrier transfer is complete. Zandle is finishing calling setup before this becomes an active line.';
}
