import { z } from 'zod';
import { RedirectTestView, type ForwardingRingSeconds, type ForwardingScope } from '@/domain';

/** How one account's commands reach the service, and how its workspace is read again. */
export type CommandRoad = {
  send(path: string, body: object): Promise<unknown>;
  /** Never fails. */
  refresh(): Promise<unknown>;
};

export type RedirectOptions = { ringSeconds?: ForwardingRingSeconds; scope?: ForwardingScope };
export type RedirectTestOptions = Pick<RedirectTestView, 'condition' | 'purpose'>;

const Portability = z.object({ portable: z.boolean(), carrier: z.string().optional() });

const redirects = '/v1/lines/redirected-numbers';

/** The commands about lines and the numbers forwarded into them: the same in every account. */
export function lineActions({ send, refresh }: CommandRoad) {
  async function change(path: string, body: object): Promise<void> {
    await send(path, body);
    await refresh();
  }

  async function test(path: string, body: object): Promise<RedirectTestView> {
    return RedirectTestView.parse(await send(path, body));
  }

  return {
    enableIncoming: (lineId: string) => change('/v1/numbers/incoming', { lineId }),
    renameLine: (lineId: string, label: string) => change('/v1/lines/label', { lineId, label }),
    releaseNumber: (lineId: string, confirmNumber: string) =>
      change('/v1/numbers/release', { lineId, confirmNumber }),
    portability: async (number: string) =>
      Portability.parse(await send('/v1/numbers/portability', { number })),

    addRedirectedNumber: (
      lineId: string,
      number: string,
      label: string,
      options?: RedirectOptions,
    ) => change(redirects, { lineId, number, label, ...options }),
    removeRedirectedNumber: (lineId: string, number: string) =>
      change(`${redirects}/remove`, { lineId, number }),

    startRedirectTest: (
      lineId: string,
      number: string,
      requestId: string,
      options?: RedirectTestOptions,
    ) => test(`${redirects}/test`, { lineId, number, requestId, ...options }),
    async getRedirectTest(lineId: string, requestId: string) {
      const view = await test(`${redirects}/test/status`, { lineId, requestId });
      // The result of a test that is over stands on the line as well.
      if (view.status !== 'running' && view.status !== 'stopping') void refresh();
      return view;
    },
    cancelRedirectTest: (lineId: string, requestId: string) =>
      test(`${redirects}/test/cancel`, { lineId, requestId }),
  };
}
