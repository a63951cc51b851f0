/*
 * Holds taps on the call card and on alerts in two queues, filled by the controls and read and
 * emptied by the app through the module's methods. Each tap is queued before its event goes out,
 * so a listener that asks at once finds it. Reading removes nothing; a tap leaves only when it is
 * acknowledged by its id.
 */
import type { Events } from './events';
import type { Records } from './records';
import type { System } from './system';

type CardAction = {
  id: string;
  action: string;
  callId: string;
  requestId?: string;
  receivedAt: number;
};

/** What the phone shows outside the app: the call card and alerts. Taps wait until acknowledged. */
export function createNotifications(system: System, { emit }: Events) {
  let actions: CardAction[] = [];
  let alerts: { id: string; url: string }[] = [];
  // Both queues count with it, so a card tap and then an alert tap become `tap-1` and `tap-2`.
  let taps = 0;

  // The app is told "denied" for "blocked"; the other permissions pass as they are.
  const alertPushState = () => ({
    supported: true,
    permission: system.notifications === 'blocked' ? 'denied' : system.notifications,
    enrollmentId: `enrollment-of-${system.deviceId}`,
    token: `alert-token-of-${system.deviceId}`,
  });

  return {
    controls: {
      /** Taps a button of the call card, as it stands or as it would for another call. */
      tapCard(action: string, card = system.callSurface): void {
        if (!card) throw new Error('No call card is shown.');
        const { callId, requestId } = card;
        const tap = { id: `tap-${++taps}`, action, callId, requestId, receivedAt: Date.now() };
        actions.push(tap);
        emit('onCallSurfaceAction', tap);
      },
      tapAlert(url: string): void {
        alerts.push({ id: `tap-${++taps}`, url });
        system.foreground();
        emit('onOwnerAlertOpen');
      },
    },

    methods: {
      setCallSurface: async (card: Records['callSurface']) => void (system.callSurface = card),
      setCallerCards: async (cards: unknown[]) => void (system.callerCards = cards),
      showCallSurfacePreview: async () => false,
      getPendingCallSurfaceActions: async () => [...actions],
      async acknowledgeCallSurfaceAction(id: string) {
        actions = actions.filter((action) => action.id !== id);
      },

      getAlertPushState: async () => alertPushState(),
      async requestAlertPushPermission() {
        // Returns without asking where the permission is granted or blocked; both events go out
        // all the same.
        await system.prompt('notifications');
        emit('onAlertPushState');
        emit('onVoiceState');
        return alertPushState();
      },
      // Oldest first: the second alert shows only once the first is acknowledged.
      getPendingOwnerAlert: async () => alerts[0] ?? null,
      async acknowledgeOwnerAlert(id: string) {
        alerts = alerts.filter((alert) => alert.id !== id);
      },
    },
  };
}
