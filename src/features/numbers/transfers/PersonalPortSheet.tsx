/*
 * Draws the steps of a number transfer around one flow object, which holds the step, the order,
 * the busy state and the error. Content picks what to show for the step, and the buttons at the
 * foot are worked out from the same flow, so both follow one state. Transfers that are already
 * known are listed only at the check step.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, T } from '@/ui';
import { useWorkspaceSelector } from '@/workspace';
import { primaryButton, secondaryButton } from './flow/portButtons';
import { usePortFlow, type PortFlow } from './flow/usePortFlow';
import { portListLabel } from './portWording';
import { PortCancelStep, PortConfirmStep } from './steps/confirmSteps';
import { InlineButton } from './steps/InlineButton';
import { PortAuthorizationStep } from './steps/PortAuthorizationStep';
import { PortDetailsStep } from './steps/PortDetailsStep';
import { PortCheck, PortNumberReview } from './steps/startSteps';
import { PortHelp } from './tracking/PortHelp';
import { PortTracking } from './tracking/PortTracking';

export function PersonalPortSheet() {
  const flow = usePortFlow();
  const { step, order, busy, error } = flow;
  const sheetScroll = useWorkspaceSelector((workspace) => workspace.sheetScroll);
  // The steps share the sheet's scroll view, which would otherwise keep the offset of the step
  // before and open the next one halfway down.
  useEffect(
    () => void sheetScroll.current?.scrollTo({ y: 0, animated: false }),
    [sheetScroll, step],
  );
  return (
    <View style={styles.flow}>
      {step === 'check' && <KnownTransfers flow={flow} />}
      {step === 'number' && (
        <InlineButton label="Choose another number" disabled={busy} onPress={flow.another} />
      )}
      <Content flow={flow} />
      {order && step !== 'tracking' && <PortHelp order={order} />}
      {error && (
        <T variant="subheadline" color="destructive" role="alert">
          {error}
        </T>
      )}
      <View style={styles.foot}>
        <PortPrimary flow={flow} />
        <PortSecondary flow={flow} />
      </View>
    </View>
  );
}

/**
 * Gives one button for each known order, and nothing for an empty list. A press goes through
 * flow.select, as does continuing a draft from the tracking step.
 */
function KnownTransfers({ flow }: { flow: PortFlow }) {
  const { portOrders, lines } = flow.vizez;
  return portOrders.map((order) => (
    <Button
      key={order.id}
      quiet
      fill
      label={portListLabel(order, lines)}
      disabled={flow.busy}
      onPress={() => flow.select(order)}
    />
  ));
}

function Content({ flow }: { flow: PortFlow }) {
  const { step, order } = flow;
  // Has to stand before the test for a missing order, or a number under review without an order
  // would show the check instead.
  if (step === 'number') return <PortNumberReview flow={flow} />;
  // Any later step without an order falls back to the check. primaryButton has the same fallback,
  // so that the button fits what is shown; below this line the order is known to be set.
  if (step === 'check' || !order) return <PortCheck flow={flow} />;
  switch (step) {
    case 'details':
      return <PortDetailsStep flow={flow} />;
    case 'authorization':
      return <PortAuthorizationStep flow={flow} order={order} />;
    case 'confirm':
      return <PortConfirmStep flow={flow} />;
    case 'tracking':
      return <PortTracking flow={flow} order={order} />;
    case 'cancel':
      return <PortCancelStep />;
  }
}

function PortPrimary({ flow }: { flow: PortFlow }) {
  // The label and disabled are taken out so that the busy state and the connection can overrule
  // them. The other fields go to Button as they are.
  const { label, disabled, ...button } = primaryButton(flow);
  return (
    <Button
      {...button}
      fill
      label={flow.busy ? 'Please wait…' : label}
      disabled={flow.busy || disabled || !flow.vizez.connected}
    />
  );
}

function PortSecondary({ flow }: { flow: PortFlow }) {
  const secondary = secondaryButton(flow);
  if (!secondary) return null;
  // `apart` is meant for the margin here, not for Button. Unlike the primary button, this one
  // doesn't wait for a connection.
  const { apart, ...button } = secondary;
  return (
    <View style={{ marginTop: apart ? 24 : 4 }}>
      <Button {...button} quiet fill />
    </View>
  );
}

/**
 * The automatic margin pushes the foot to the bottom when a step is shorter than the sheet.
 */
const styles = StyleSheet.create({
  flow: { flexGrow: 1, gap: 16 },
  foot: { marginTop: 'auto' },
});
