/*
 * Starts calls from the sheets, from a contact and from the details of an earlier call. The sheets
 * go through `placeDrafted`, which takes the number from the shared draft and answers null once it
 * has told a failure; `submitCall` and `startCallFromSheet` differ in what they then do with the
 * draft and the sheet. `callContact` passes the draft by and names the line itself. `askAssistant`
 * and `composeFromCall` place nothing: they choose a line, fill in the draft and open a sheet.
 */
import { isSystemDialerNumber, tellsOnlyWhy } from '@/domain';
import { callSummary, recentConversationLine } from '@/presentation';
import { DEFAULT_CALL_CAPTURE, type PlacedCall } from '@/voice';
import type { ComposeDraft } from '../compose/composeDrafts';
import { openInSystemDialer } from '../calls/openInSystemDialer';
import { destinationResult } from '../compose/dialInput';
import { visibleMessages } from '../inbox/visibleMessages';
import { selectActiveLine } from '../phone/phoneSelectors';
import type { VizezModel } from '../phone/vizezModel';
import type { SheetActions } from './sheetActions';
import { placedCallNotices } from './usePlacedCallNotice';
import type { ViewContext } from './viewState';

/**
 * The sixth parameter of `placeCall`: a parameter put in before it would change this type.
 */
type OwnerDelivery = Parameters<VizezModel['placeCall']>[5];

const STILL_STARTING = 'Your call is being started. This can take a moment.';
const NO_VOICE_LINE = 'Choose an active voice line assigned to you.';

export type CallingActions = ReturnType<typeof callingActions>;

/** The ways in which screens start a call. Failures show as a notice or as the form's error. */
export function callingActions(context: ViewContext, { open, close }: SheetActions) {
  const { vizez, state, change, drafts } = context;

  // A country chosen by hand goes before the active line's.
  const readDestination = ({ destination, dialCountry }: ComposeDraft) =>
    destinationResult(destination, dialCountry ?? selectActiveLine(vizez)?.country ?? '');

  async function placeDrafted(objective?: string, ownerDelivery?: OwnerDelivery) {
    // One that needs no phone keeps nobody from calling, and placed twice it is still one call.
    const onPhone = !objective && ownerDelivery !== 'cellular';
    // With an objective, `onPhone` is false, so `busy` is neither read here nor set below. A plain
    // call is turned away while another is being started.
    if (context.confirmingNumber || (onPhone && state.get().busy)) return null;
    change({ formError: null, ...(onPhone && { busy: true }) });
    vizez.clearError();
    // Read once, before the wait, because the draft can be edited while the call is being placed.
    const sent = drafts.store.get();
    const { number, error: refusal } = readDestination(sent);
    const isOpen = context.formTest();
    // Another line's country writes the number out.
    const isSame = () =>
      onPhone || [sent.destination, number].includes(drafts.store.get().destination);
    // A number that can't be read throws in here as well, so it is told like a failed call and
    // `busy` is released.
    try {
      const { capture, recordAudio } = sent;
      if (!number) throw new Error(refusal ?? 'Enter a phone number to call.');
      const audio = recordAudio ?? undefined;
      const placed = await vizez.placeCall(
        number,
        objective,
        capture,
        audio,
        undefined,
        ownerDelivery,
      );
      // A call on this phone brings itself to the front.
      return placed && { ...placed, inFront: onPhone || (isOpen() && isSame()) };
    } catch (error) {
      const inForm = isOpen() && isSame();
      // With the form gone, a bare reason would hang in the air: if "No network." only tells why,
      // the notice reads "Your call was not placed. No network."
      const word = (reason: string) =>
        !inForm && tellsOnlyWhy(reason) ? `Your call was not placed. ${reason}` : reason;
      context.tellFailure(error, 'Could not prepare this call.', { inForm, word });
      return null;
    } finally {
      // Only a call that set the flag clears it, or an assistant's call would free the phone while
      // another is starting.
      if (onPhone) change({ busy: false });
    }
  }

  function compose(sheet: 'dial' | 'assistant' | 'message', number: string, lineId: string) {
    // Comes before the selection moves, since it is given the country of the line being left.
    drafts.leaveLine(selectActiveLine(vizez)?.country ?? '');
    vizez.setSelectedLineId(lineId);
    drafts.setDestination(number);
    open(sheet);
  }

  return {
    compose,
    /**
     * The number stays in the draft. The answer may come when the owner has gone on to something else:
     * `inFront` tells whether the form is still the one that was sent.
     */
    async submitCall(objective?: string, ownerDelivery?: OwnerDelivery) {
      const sent = drafts.store.get();
      const placed = await placeDrafted(objective, ownerDelivery);
      if (placed) drafts.endChoices(sent);
      return placed;
    },

    async startCallFromSheet(objective?: string, ownerDelivery?: OwnerDelivery) {
      const sent = drafts.store.get();
      const placed = await placeDrafted(objective, ownerDelivery);
      if (!placed) return null;
      const notice = placedNotice(placed, objective, ownerDelivery);
      drafts.placed(sent.destination, readDestination(sent).number);
      drafts.endChoices(sent);
      // When the owner has gone on to something else, the sheet now open stays open, and only the
      // notice tells of the call.
      if (placed.inFront) {
        close();
        change({ minimizedCallKey: null });
      }
      change({ notice });
      return placed;
    },

    /** A line that was asked for is never exchanged for another. */
    async callContact(number: string, lineId?: string) {
      // Such a number never reaches `placeCall` and needs no voice line.
      if (isSystemDialerNumber(number)) {
        const refusal = await openInSystemDialer(number);
        return change({ notice: refusal ?? null });
      }
      // A second press gets a notice instead of a second call. Setting `busy` as well holds back
      // plain calls from the sheets.
      if (state.get().startingContactCall) return change({ notice: STILL_STARTING });
      change({ startingContactCall: true, busy: true, notice: null });
      try {
        const line = lineId ? voiceLine(vizez, lineId) : usualVoiceLine(vizez);
        if (!line) throw new Error(NO_VOICE_LINE);
        await vizez.placeCall(number, undefined, DEFAULT_CALL_CAPTURE, undefined, line.id);
        close();
      } catch (error) {
        context.tellFailure(error, 'Could not start the call.');
      } finally {
        // Looks at the notice as it is by now: the one about starting goes, while a failure told
        // just before stays.
        change(({ notice }) => ({
          startingContactCall: false,
          busy: false,
          notice: notice === STILL_STARTING ? null : notice,
        }));
      }
    },

    askAssistant(number: string, lineId?: string) {
      // A line that was asked for but has no voice gives way to the usual one, without a look at
      // the newest conversation. `callContact` would refuse instead.
      const line =
        voiceLine(vizez, lineId ?? newestLineWith(vizez, number)) ?? usualVoiceLine(vizez);
      if (line) compose('assistant', number, line.id);
      else change({ notice: NO_VOICE_LINE });
    },

    /** From a call's details: to the same number, on the same line. */
    composeFromCall(callId: string, sheet: 'dial' | 'assistant' | 'message') {
      const call = vizez.calls.find(({ id }) => id === callId);
      if (!call || !voiceLine(vizez, call.lineId)) {
        const notice =
          "This call's line is no longer available. Choose an active line to call again.";
        return change({ notice });
      }
      compose(sheet, call.destination, call.lineId);
      // Only now: opening the assistant's page clears the context.
      if (sheet === 'assistant') drafts.setFollowUpContext(callSummary(call) ?? null);
    },
  };
}

function placedNotice(
  { over }: PlacedCall,
  objective: string | undefined,
  ownerDelivery: OwnerDelivery,
): string | null {
  // The order decides: a call that is already over says so even if it was cellular, and cellular
  // goes before the assistant's notice. A plain call gets null, which clears an older notice.
  if (over) return placedCallNotices.over;
  if (ownerDelivery === 'cellular') return placedCallNotices.cellular;
  return objective ? placedCallNotices.assistant : null;
}

/**
 * Undefined for an unknown line and for one without voice alike, so it also serves as the test of
 * whether a line can call.
 */
export function voiceLine({ lines }: VizezModel, lineId: string | undefined) {
  return lines.find(({ id, voice }) => voice && id === lineId);
}

function usualVoiceLine(vizez: VizezModel) {
  return voiceLine(vizez, vizez.selectedLineId) ?? vizez.lines.find(({ voice }) => voice);
}

/** The line of the newest text or call with a number. */
export function newestLineWith(vizez: VizezModel, number: string): string | undefined {
  // Texts are filtered with the block list first; calls go in as they are.
  const texts = visibleMessages(vizez.messages, vizez.callerBlockList);
  return recentConversationLine(number, vizez.lines, texts, vizez.calls, undefined);
}
