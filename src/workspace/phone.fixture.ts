import { createElement, type PropsWithChildren } from 'react';
import type { AuthenticatedAccount } from '@/api';
import { answered } from '@/api/auth/answered';
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { plugInSimulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { signedIn, type Person } from '../../sandbox/client';
import { people } from '../../sandbox/people';

/** Waits until a check stops throwing, while the app and the sandbox run by themselves. */
export async function eventually(check: () => unknown, withinMs = 8000): Promise<void> {
  const deadline = performance.now() + withinMs;
  for (;;) {
    try {
      await check();
      return;
    } catch (failure) {
      if (performance.now() > deadline) throw failure;
      await new Promise((resolve) => setTimeout(resolve, 10));
    }
  }
}

export type Phones = Awaited<ReturnType<typeof startPhones>>;
export type OpenPhone = Awaited<ReturnType<Phones['open']>>;

/**
 * The app's real providers over a sandbox of their own, in plain Node. The app finds its service
 * when it loads, so a test imports only types from it and takes the rest from `app`.
 */
export async function startPhones() {
  const service = await startSandboxedApi();
  plugInSimulatedPhone();
  const app = await import('.');
  const { SharedWorkspacesProvider, useSharedWorkspaces, workspaceCacheStore } =
    await import('@/data');
  const { disposeVoice } = await import('@/voice');
  const { AuthenticatedAccountContext } = await import('@/api/auth/authenticatedAccount');
  const running = new Set<() => void>();

  async function signIn(person: Person, byNumber: boolean): Promise<AuthenticatedAccount> {
    const place = people.findIndex(({ id }) => id === `account-${person}`);
    const { id, name, vizezNumber } = people[place]!;
    await service.enter(place);
    return {
      account: { id, name, ...(byNumber && { vizezNumber }) },
      serverAuthorized: true,
      personalDisplayPermit: { ownerAccountId: id, epoch: 1, isCurrent: () => true },
      signOut: async () => void answered(await service.api.authClient.signOut()),
      signOutOtherDevices: async () => {},
    };
  }

  /**
   * Starts the app, and waits for nothing. Closing it and launching again is a restart. Who hasn't
   * signed in by number, but with Google, say, has an account without one.
   */
  async function launch<Seen>(person: Person = 'maya', useView?: () => Seen, byNumber = true) {
    const account = await signIn(person, byNumber);
    const bridge = { navigate: jest.fn(), contact: jest.fn(), conversation: jest.fn() };
    const wrapper = ({ children }: PropsWithChildren) =>
      createElement(
        AuthenticatedAccountContext,
        { value: account },
        createElement(
          SharedWorkspacesProvider,
          null,
          createElement(app.WorkspaceProvider, { bridge }, createElement(Probe), children),
        ),
      );
    let probed!: ReturnType<typeof useProbe>;
    const useProbe = () => ({
      workspace: app.useWorkspaceStore(),
      workspaces: useSharedWorkspaces(),
      inbox: app.useInboxState(),
    });
    function Probe() {
      probed = useProbe();
      return null;
    }
    const view = renderHook(useView ?? (() => undefined as Seen), { wrapper });
    const close = () => running.delete(close) && view.unmount();
    running.add(close);

    return {
      bridge,
      /** What `useView` gives, and how often it was drawn. */
      view,
      close,
      actions: probed.workspace.actions,
      get workspace() {
        return probed.workspace.store.get();
      },
      get vizez() {
        return probed.workspace.store.get().vizez;
      },
      get workspaces() {
        return probed.workspaces;
      },
      get inbox() {
        return probed.inbox;
      },
    };
  }

  /** Starts the app, and waits until it is in step with the service. */
  async function open<Seen>(person?: Person, useView?: () => Seen) {
    const phone = await launch(person, useView);
    await eventually(() =>
      expect(phone.vizez).toMatchObject({ connected: true, hydrationState: 'fresh' }),
    );
    return phone;
  }

  /** Between tests: every app is closed, and planned faults are dropped. The data stays. */
  function reset() {
    for (const close of running) close();
    void disposeVoice();
    for (const { id } of people) app.forgetComposeDrafts(id);
    service.begin();
  }

  return {
    ...service,
    app,
    launch,
    open,
    reset,
    /** Or a purchase that one test left in doubt would still be so in the next. */
    async forgetPurchases() {
      const keys = await workspaceCacheStore.getAllKeys();
      const kept = keys.filter((key) => key.startsWith('vizez_sent_purchases_'));
      await Promise.all(kept.map((key) => workspaceCacheStore.removeItem(key)));
    },
    /** The same account, used from somewhere else. */
    elsewhere: (person?: Person) => signedIn(service.sandbox, person),
    /** From somewhere else. */
    async verifyCell(person: Person, number: string) {
      const owner = await signedIn(service.sandbox, person);
      const post = async (command: string, body: object) =>
        (await owner.post(`/v1/cellular-forwarding/${command}`, body)).body;
      const { revision } = await post('status', {});
      const { id } = await post('request-code', {
        requestId: `code-for-${number.slice(1)}`,
        number,
      });
      await post('verify-code', { verificationId: id, code: service.code(number) });
      await post('save', { verificationId: id, lineIds: [], expectedRevision: revision });
    },
    /** Until `begin`, nothing of the sync gets through. */
    async cutOff() {
      for (const path of ['/v1/sync', '/v1/sync/events']) {
        await service.fault({ path, lose: 'before', times: 1000 });
      }
      await service.turn('/streams/cut', {});
    },
    async close() {
      reset();
      await service.close();
    },
  };
}
