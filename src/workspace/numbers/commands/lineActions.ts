/*
 * Builds the line commands of an account from the three functions that the caller supplies. A
 * command that changes a line runs through `carryOut`, with a fingerprint and a test that can find
 * its effect in the workspace, and then waits for a refresh. Portability questions and redirect
 * tests go straight to `send`, and their answers are parsed against a schema.
 */
import { z } from 'zod';
import {
  RedirectTestView,
  type ForwardingRingSeconds,
  type ForwardingScope,
  type WorkspaceLine,
} from '@/domain';
import { deepEqual } from '@/state';
import type { AccountCommands } from '../../phone/accountCommands';

/** How one account's commands reach the service, and how its workspace is read again. */
export type CommandRoad = {
  send(path: string, body: object): Promise<unknown>;
  /** Never fails. */
  refresh(): Promise<unknown>;
  carryOut: AccountCommands['carryOut'];
};

type LineCommand = { lineId: string } & Record<string, unknown>;

/** Whether a line is as a command wanted it. There may be none any more. */
type CameTrue = (line: WorkspaceLine | undefined) => boolean;

export type RedirectOptions = { ringSeconds?: ForwardingRingSeconds; scope?: ForwardingScope };
export type RedirectTestOptions = Pick<RedirectTestView, 'condition' | 'purpose'>;

const Portability = z.object({ portable: z.boolean(), carrier: z.string().optional() });

const redirects = '/v1/lines/redirected-numbers';
const release = '/v1/numbers/release';

/**
 * Key order counts in the fingerprint: the same fields written in another order give another
 * string.
 */
const lineCommand = (path: string, body: LineCommand) =>
  ({ kind: 'line', fingerprint: JSON.stringify([path, body]) }) as const;

/**
 * Path and key order match those in `releaseNumber`, so both give the same fingerprint for the
 * same line and number.
 */
export const releaseCommand = (lineId: string, confirmNumber: string) =>
  lineCommand(release, { lineId, confirmNumber });

const redirectedFrom = (line: WorkspaceLine | undefined, number: string) =>
  line?.redirectedNumbers?.find((redirected) => redirected.number === number);

/** The commands about lines and the numbers forwarded into them: the same in every account. */
export function lineActions({ send, refresh, carryOut }: CommandRoad) {
  /** Was its answer lost, the line tells whether it took effect. */
  async function change(path: string, body: LineCommand, cameTrue: CameTrue): Promise<void> {
    await carryOut<unknown>(lineCommand(path, body), {
      send: () => send(path, body),
      // Gives true or undefined, never false: a line that isn't as wanted counts as nothing found.
      foundIn: ({ lines }) => cameTrue(lines.find(({ id }) => id === body.lineId)) || undefined,
    });
    // Reached only once `carryOut` has resolved; the caller waits for this read too.
    await refresh();
  }

  // An answer that doesn't fit the schema rejects here, before a caller sees it.
  async function test(path: string, body: object): Promise<RedirectTestView> {
    return RedirectTestView.parse(await send(path, body));
  }

  return {
    enableIncoming: (lineId: string) =>
      change('/v1/numbers/incoming', { lineId }, (line) => line?.inbound === true),
    renameLine: (lineId: string, label: string) =>
      change('/v1/lines/label', { lineId, label }, (line) => line?.label === label),
    // The one change for which a missing line means that it took effect.
    releaseNumber: (lineId: string, confirmNumber: string) =>
      change(release, { lineId, confirmNumber }, (line) => line === undefined),
    portability: async (number: string) =>
      Portability.parse(await send('/v1/numbers/portability', { number })),

    addRedirectedNumber: (
      lineId: string,
      number: string,
      label: string,
      options?: RedirectOptions,
    ) =>
      change(redirects, { lineId, number, label, ...options }, (line) => {
        const saved = redirectedFrom(line, number);
        // Spreading `saved` first lets fields that weren't asked for match themselves. A request
        // for the label 'Shop' without options matches a saved 'Shop' whatever its `ringSeconds`
        // and `scope`.
        return saved !== undefined && deepEqual(saved, { ...saved, label, ...options });
      }),
    // A line that is gone proves nothing here: it has to exist and no longer list the number.
    removeRedirectedNumber: (lineId: string, number: string) =>
      change(
        `${redirects}/remove`,
        { lineId, number },
        (line) => line !== undefined && !redirectedFrom(line, number),
      ),

    startRedirectTest: (
      lineId: string,
      number: string,
      requestId: string,
      options?: RedirectTestOptions,
    ) => test(`${redirects}/test`, { lineId, number, requestId, ...options }),
    // The view comes back without waiting for the refresh, which can be left unawaited because it
    // never fails. Each further call on a finished test refreshes again.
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
