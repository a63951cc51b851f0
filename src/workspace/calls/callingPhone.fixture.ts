import type { SyncedCall } from '@/domain';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones } from '../phone.fixture';

export type CallingPhones = Awaited<ReturnType<typeof startCallingPhones>>;

/** The whole phone over the demo, with what the tests of its calls need. */
export async function startCallingPhones() {
  const phones = await startPhones();
  await phones.turn('/demo', {});
  const { CallSurfacesHost } = await import('../handoffs/CallSurfacesHost');
  const { OwnerAlertHandoff } = await import('../handoffs/OwnerAlertHandoff');
  const live: { callId: string; account?: string }[] = [];
  let ahead = 0;

  return {
    ...phones,
    /** Opens the app with its hand-offs, and waits until the service can ring it. */
    async openForCalls(useView = () => {}) {
      const phone = await phones.open('maya', () => [
        CallSurfacesHost(),
        OwnerAlertHandoff(),
        useView(),
      ]);
      await eventually(() => {
        expect(simulatedPhone.voiceState().registered).toBe(true);
        expect(phones.times('/v1/devices/presence')).toBeGreaterThan(1);
        expect(phone.workspaces.settled).toBe(true);
      });
      return phone;
    },
    async ring(plan: Record<string, unknown> & { account?: string }): Promise<string> {
      const { id } = (await phones.turn('/calls/ring', { hold: true, ...plan })) as SyncedCall;
      live.push({ callId: id, account: plan.account });
      return id;
    },
    /** Plays the calls' steps of the next milliseconds. */
    pass: (ms: number) => phones.turn('/clock', { ms: (ahead += ms) }),
    async hangUpAndReset() {
      for (const call of live.splice(0)) await phones.turn('/calls/hang-up', call);
      // The next call's steps count from its own beginning.
      ahead = 0;
      simulatedPhone.offline = false;
      await eventually(() =>
        expect(simulatedPhone.voiceState()).not.toMatchObject({ systemCallId: expect.any(String) }),
      );
      phones.reset();
    },
  };
}
