/*
 * Turns changes of the session and the visible account into resets of account-bound state and into
 * telemetry. The resets are layout effects, so they run before the telemetry effects of the same
 * commit.
 */
import { useEffect, useLayoutEffect, useRef } from 'react';
import { identifyTelemetry, track } from '@/telemetry';
import { invalidateCallCapability } from '@/api/callCapability';
import { resetChannelUpdateState } from '@/api/channelUpdateState';
import type { GateEvaluation, SessionCheck } from './gateEvaluation';
import type { SessionUser } from '@/api/auth/sessionRules';

/** Tells the request road and telemetry whose account it is from now on. */
export function useAccountReports(
  check: SessionCheck,
  { account, awaitingSignIn }: GateEvaluation,
  user: SessionUser | undefined,
): void {
  const sessionAccountId = check.sessionAccount?.id;
  const left = check.ended || check.rejected;

  const resetFor = useRef<string>(undefined);
  useLayoutEffect(() => {
    if (left) {
      // Forgotten, so that the same account causes a reset again when it returns.
      resetFor.current = undefined;
      resetChannelUpdateState();
    } else if (sessionAccountId && sessionAccountId !== resetFor.current) {
      resetFor.current = sessionAccountId;
      resetChannelUpdateState();
    }
  }, [sessionAccountId, left]);
  // Returns the reset itself as the cleanup, so it runs on unmount.
  useLayoutEffect(() => resetChannelUpdateState, []);

  // The first check confirms the account that is shown already, whose call may be under way.
  const callerId = sessionAccountId ?? account?.id;
  useLayoutEffect(() => invalidateCallCapability(), [callerId]);

  // Nobody is named while a sign-in is unconfirmed.
  const person = awaitingSignIn ? null : (account?.id ?? null);
  useEffect(() => identifyTelemetry(person, user?.qaAccount === true), [person, user]);

  // Undefined until the check has settled, so a remembered account alone doesn't send the event.
  const validatedId = check.settled ? sessionAccountId : undefined;
  useEffect(() => {
    if (validatedId) track('vizez_account_ready', { authenticated: true });
  }, [validatedId]);
}
