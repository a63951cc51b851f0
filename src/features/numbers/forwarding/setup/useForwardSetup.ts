import { useEffect, useEffectEvent, useState } from 'react';
import {
  forwardingCarrier,
  forwardingCodePlan,
  type ForwardingRingSeconds,
  forwardingRingTimes,
  type ForwardingScope,
  forwardingTurnedOffAt,
  forwardingVoicemail,
  plainError,
  verizonFamily,
} from '@/domain';
import { useOneAtATime } from '@/state';
import { usePageError, useVizezActions, useVizezShallow, type VizezActions } from '@/workspace';
import type { ForwardParams } from '../forwardingPages';
import { handOffCode } from '../phoneHandOffs';
import {
  chooseCarrier,
  chooseScope,
  evidenceOf,
  type ForwardStage,
} from '../progress/setupProgress';
import { changeForwardProgress, useForwardProgress } from '../progress/useForwardProgress';
import { phoneOf, type ForwardAccount } from './forwardAccount';
import {
  carrierKnown,
  carrierUnsettled,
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

type Choices = { ringSeconds: ForwardingRingSeconds; scope?: ForwardingScope };

/**
 * What was saved while a line still looked as it does: the read after a save can be lost, and the
 * next page must not offer the codes of the earlier choices. News of the line makes a new object.
 */
const savedSince = new WeakMap<object, ReadonlyMap<string, Choices>>();

/** Everything the forwarding pages know of one cell number: its line, carrier, choices and codes. */
export function useForwardSetup(params: ForwardParams) {
  const { number, account = params.lineId ? 'shown' : 'personal' } = params;
  const { allLines, scope, connected } = useVizezShallow((shown) => {
    const { lines, callSurfaceScope } = phoneOf(shown, account);
    return { allLines: lines, scope: callSurfaceScope, connected: shown.connected };
  });
  const [chosenLineId, chooseLine] = useState(params.lineId);
  const [pickedRingSeconds, setRingSeconds] = useState<ForwardingRingSeconds>();
  const [pickedScope, pickScope] = useState<ForwardingScope>();

  const lines = allLines.filter(takesCalls);
  const line = forwardingLine(lines, number, chosenLineId);
  const source = forwardedNumber(line, number);
  const saved = (line && savedSince.get(line)?.get(number)) ?? source;
  const carrier = carrierOf(useNumberCarrier(number, account));
  const { progress: stored, read: progressRead, update } = useForwardProgress(line?.id, number);
  const saving = useRedirectSave(account);

  const ringTimes = forwardingRingTimes(carrier.id);
  const ringSeconds = pickedRingSeconds ?? ringTimeChoice(ringTimes, saved?.ringSeconds);
  const choices = {
    ringSeconds,
    scope: forwardingScope({ picked: pickedScope, saved: saved?.scope, device: stored.scope }),
  };

  const known = source && evidenceOf(source);
  const savedScope = stored.savedScope ?? saved?.scope ?? 'missed';
  // Other calls take other codes, which nothing speaks for while they are only tried out.
  const superseded = (pickedScope ?? savedScope) === savedScope ? stored.superseded : known;

  // Whose codes they were so far, and from then on whose the owner says that they are. Seen here and
  // not where it is chosen: the answer to a choice can be lost.
  const { value } = carrier.model;
  const settled = progressRead && value && !carrierUnsettled(value);
  const carrierId =
    settled && (value.selectedCarrierId || !stored.carrier) ? carrier.id : undefined;
  const noteCarrier = useEffectEvent((id: string) =>
    update((progress) => chooseCarrier(progress, id, known)),
  );
  useEffect(() => {
    if (carrierId) noteCarrier(carrierId);
  }, [carrierId, line?.id]);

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
    progress: { ...stored, scope: choices.scope, superseded },
    /** Until then `progress` is that of a setup not yet begun. */
    progressRead,
    setStage: (stage: ForwardStage) => update((progress) => ({ ...progress, stage })),
    setScope(picked: ForwardingScope) {
      pickScope(picked);
      // Also what it is changed from: the answer to the save can be lost.
      update((progress) => chooseScope({ ...progress, scope: choices.scope, savedScope }, picked));
    },
    /**
     * Hands the dialer a code that turns forwarding to this line on, or all of it off, and tells
     * whether that opened. A carrier forwards to one line at a time.
     */
    async dial(code: string, turns: 'on' | 'off' = 'on'): Promise<boolean> {
      if (!(await handOffCode(code))) return false;
      for (const each of lines) {
        const entry = forwardedNumber(each, number);
        if (!entry) continue;
        const replaced = each.id !== line?.id;
        const stays = turns === (forwardingTurnedOffAt(entry) === undefined ? 'on' : 'off');
        if (stays && !replaced) continue;
        const superseded = evidenceOf(entry);
        void changeForwardProgress(each.id, number, (progress) => ({
          ...progress,
          superseded,
          replaced,
        }));
      }
      update(({ replaced: _replaced, ...progress }) => progress);
      return true;
    },
    patch: update,
    saving,
    async saveWhat(): Promise<boolean> {
      if (!line) return false;
      const label =
        source?.label ?? (carrier.id === googleVoiceId ? 'Google Voice' : 'Cell number');
      const sent: Choices = carrier.appOnly ? { ringSeconds } : choices;
      if (!(await saving.save(line.id, number, label, sent))) return false;
      savedSince.set(line, new Map(savedSince.get(line)).set(number, sent));
      update((progress) => {
        const chosen = carrier.known ? chooseCarrier(progress, carrier.id, known) : progress;
        const { scope: sentScope = savedScope } = sent;
        // From here on the line says it, which another device may change as well.
        const { savedScope: _tried, ...settled } = chosen;
        return sentScope === savedScope ? settled : { ...settled, superseded: known };
      });
      return true;
    },
  };
}

function carrierOf(model: NumberCarrierModel) {
  const id = model.value?.effectiveCarrierId ?? standardCarrierId;
  const entry = forwardingCarrier(id);
  return {
    model,
    known: carrierKnown(model.value),
    id,
    entry,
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
  return { save, busy, error };
}
