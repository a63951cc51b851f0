/*
 * Joins what is known of one cell number: the account's lines, the carrier lookup, the progress on
 * the device and the record of codes dialed. The line is settled first, since its source, saved
 * choices and stored progress hang on it; choices and code plan are then derived anew on each
 * render. Picks live in component state and go before what was saved. `saveWhat` stores the
 * choices and `dial` hands a code to the dialer, and both note it in the record of codes through
 * `changeCodes`.
 */
import { useState } from 'react';
import {
  forwardingCarrier,
  forwardingCodePlan,
  type ForwardingRingSeconds,
  forwardingRingTimes,
  type ForwardingScope,
  forwardingVoicemail,
  plainError,
  verizonFamily,
} from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import { useOneAtATime } from '@/state';
import {
  CHECKING_COMMAND,
  useCommandState,
  usePageError,
  useVizezActions,
  useVizezShallow,
  type VizezActions,
} from '@/workspace';
import type { ForwardParams } from '../forwardingPages';
import { handOffCode } from '../phoneHandOffs';
import { codeDialed, noCodes, scopeChosen } from '../progress/codesInPlace';
import { changeCodes } from '../progress/codesOfNumbers';
import {
  chooseScope,
  finishedSetup,
  type ForwardStage,
  progressKey,
} from '../progress/setupProgress';
import { useCodesInPlace } from '../progress/useCurrentForwarding';
import { forwardSetups, useForwardProgress } from '../progress/useForwardProgress';
import { phoneOf, type ForwardAccount } from './forwardAccount';
import { rememberChoices, savedChoices, type Choices } from './savedChoices';
import {
  carrierKnown,
  forwardedNumber,
  forwardingLine,
  forwardingScope,
  googleVoiceId,
  ringTimeChoice,
  standardCarrierId,
  takesCalls,
} from './setupChoices';
import { useNumberCarrier, type NumberCarrierModel } from './useNumberCarrier';

export type ForwardSetup = ReturnType<typeof useForwardSetup>;

/** Everything the forwarding pages know of one cell number: its line, carrier, choices and codes. */
export function useForwardSetup(params: ForwardParams) {
  // A `lineId` alone means a line of the account that is shown; a number alone means the owner's
  // own lines.
  const { number, account = params.lineId ? 'shown' : 'personal' } = params;
  const { allLines, scope, connected } = useVizezShallow((shown) => {
    const { lines, callSurfaceScope } = phoneOf(shown, account);
    return { allLines: lines, scope: callSurfaceScope, connected: shown.connected };
  });
  // Only the first `params.lineId` counts. Later params leave this state as it is, and
  // `chooseLine` changes it.
  const [chosenLineId, chooseLine] = useState(params.lineId);
  const [pickedRingSeconds, setRingSeconds] = useState<ForwardingRingSeconds>();
  const [pickedScope, pickScope] = useState<ForwardingScope>();

  const lines = allLines.filter(takesCalls);
  const line = forwardingLine(lines, number, chosenLineId);
  const source = forwardedNumber(line, number);
  // Choices just saved go before `source`, which may still tell of the earlier ones.
  const saved = (line && savedChoices(line, number)) ?? source;
  const carrier = carrierOf(useNumberCarrier(number, account));
  const { progress: stored, read: progressRead, update } = useForwardProgress(line?.id, number);
  const codesInPlace = useCodesInPlace(number, allLines);
  const saving = useRedirectSave(account);

  const ringTimes = forwardingRingTimes(carrier.id);
  // A pick is used as it stands. A saved time that this carrier doesn't allow gives way to the
  // default.
  const ringSeconds = pickedRingSeconds ?? ringTimeChoice(ringTimes, saved?.ringSeconds);
  const choices = {
    ringSeconds,
    scope: forwardingScope({ picked: pickedScope, saved: saved?.scope, device: stored.scope }),
  };

  return {
    account,
    number,
    lines,
    line,
    lineId: line?.id,
    source,
    chooseLine,
    scope,
    connected,
    carrier,
    ringTimes,
    ringSeconds,
    setRingSeconds,
    plan:
      line && carrier.known
        ? forwardingCodePlan({ carrierId: carrier.id, destination: line.number, ...choices })
        : undefined,
    codesInPlace,
    progress: { ...stored, scope: choices.scope },
    /** Until then `progress` is that of a setup not yet begun. */
    progressRead,
    setStage: (stage: ForwardStage) => update((progress) => ({ ...progress, stage })),
    // The progress first gets the scope in effect, as the stored one can be older. With 'missed'
    // stored, 'every' saved and 'missed' picked, `chooseScope` would otherwise see no change.
    setScope(picked: ForwardingScope) {
      pickScope(picked);
      update((progress) => chooseScope({ ...progress, scope: choices.scope }, picked));
      const choice = { current: saved?.scope ?? 'missed', picked, at: serviceNow() };
      void changeCodes(number, (codes) => scopeChosen(codes, choice));
    },
    /** Hands the dialer a code that turns forwarding to this line on, or all of it off: did it open? */
    async dial(code: string, turns: 'on' | 'off' = 'on'): Promise<boolean> {
      // Filled inside the change below with the record as it stood at that moment, and put back if
      // the dialer doesn't open.
      let before = noCodes;
      const { scope: dialedScope } = choices;
      const dialed = { code, number, turns, line, lines, carrier: carrier.id, scope: dialedScope };
      // Noted before the dialer opens: the system may close the app while the owner is there.
      await changeCodes(number, (codes) =>
        codeDialed((before = codes), { ...dialed, at: serviceNow() }),
      );
      const opened = await handOffCode(code);
      if (!opened) await changeCodes(number, () => before);
      // The setup to finish is that of the line whose codes were in place, else of this one. A
      // code for line B after those of line A finishes A's; another code for the same line
      // finishes nothing.
      const earlier = before.line?.id ?? line?.id;
      // The codes that were dialed for it are in place no longer.
      if (opened && earlier && (turns === 'off' || earlier !== line?.id)) {
        await forwardSetups.changeLoaded(progressKey(earlier, number), finishedSetup);
      }
      return opened;
    },
    patch: update,
    saving,
    // False without a line, while another save runs and when the save fails. The choices are
    // remembered only after it succeeded.
    async saveWhat(): Promise<boolean> {
      if (!line) return false;
      const label =
        source?.label ?? (carrier.id === googleVoiceId ? 'Google Voice' : 'Cell number');
      const sent: Choices = carrier.appOnly ? { ringSeconds } : choices;
      if (!(await saving.save(line.id, number, label, sent))) return false;
      rememberChoices(line, number, sent);
      // The spread comes last, so a carrier already in the record stays and this one only fills a
      // gap.
      if (carrier.known) void changeCodes(number, (codes) => ({ carrier: carrier.id, ...codes }));
      return true;
    },
  };
}

/**
 * Until there is an answer the standard carrier stands in, with `known` false, so that no plan is
 * made from it.
 */
function carrierOf(model: NumberCarrierModel) {
  const id = model.value?.effectiveCarrierId ?? standardCarrierId;
  const entry = forwardingCarrier(id);
  return {
    model,
    known: carrierKnown(model.value),
    id,
    name: entry.id === standardCarrierId ? undefined : entry.name,
    verizon: verizonFamily(entry),
    appOnly: entry.method === 'app-or-web',
    voicemail: forwardingVoicemail({ carrierId: id, restore: model.value?.restore }),
  };
}

function useRedirectSave(account: ForwardAccount) {
  const { addRedirectedNumber } = useVizezActions(account);
  const { busy, run } = useOneAtATime();
  const [error, setError] = usePageError();
  const checking = useCommandState({ kind: 'line' }, account) === 'checking';

  // A failure becomes false and a sentence for the page instead of a throw. `run` gives undefined
  // when a save is already under way, which counts as false too.
  async function save(...redirect: Parameters<VizezActions['addRedirectedNumber']>) {
    const saved = await run(async () => {
      setError(undefined);
      try {
        await addRedirectedNumber(...redirect);
        return true;
      } catch (failure) {
        const sentence = plainError(failure, 'Couldn’t save this. Try again.');
        setError(sentence, 'Your forwarding couldn’t be saved.');
        return false;
      }
    });
    return saved ?? false;
  }
  // The command state covers line commands of the whole account, so `busy` limits the notice to a
  // save made here.
  return { save, busy, error, notice: busy && checking ? CHECKING_COMMAND : undefined };
}
