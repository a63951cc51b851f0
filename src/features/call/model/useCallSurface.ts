/*
 * Joins the call view with the phone's actions into all that the call screen draws and presses.
 * Actions run through one shared `attempt`, so a new one clears the last error and a failure sets
 * the next; the assistant's invite does those steps itself. Actions that mustn't overlap also pass
 * a guard: one for recording, one for the invite, and one that join, listen and not-now share. The
 * view is read and never changed here, so the call's progress shows when a new view comes in.
 */
import { useRef, useState } from 'react';
import { useOneAtATime } from '@/state';
import { useSentDigits } from '../controls/useSentDigits';
import { haptic } from '../haptic';
import { halfWrittenReply } from '../request/halfWrittenReply';
import type { CallView } from './callView';
import type { CallViewActions } from './callViewActions';
import { liveControls, type LiveControlId } from './liveControls';
import {
  replyAvailable,
  requestButtons,
  requestFootnote,
  type RequestAnswer,
} from './requestButtons';
import { useAttempt, type Attempt } from './useAttempt';

export type CallSheetName = 'assistant' | 'more' | 'audio';

export type CallSurfaceState = ReturnType<typeof useCallSurface>;

/** The call screen's own state, and what each press on it does. */
export function useCallSurface(
  view: CallView,
  actions: CallViewActions,
  initialSheet?: CallSheetName,
  initialExpanded = false,
) {
  const [showTranscript, setShowTranscript] = useState(true);
  const [expanded, setExpanded] = useState(initialExpanded);
  const [sheet, setSheet] = useState(initialSheet);
  const [keypad, setKeypad] = useState(false);
  // Set during the render, not in an effect, so React renders again before it draws and a keypad
  // never shows on a call that isn't live. The `keypad` check ends the loop, as the next pass
  // finds it false.
  if (keypad && (view.stage !== 'live' || view.keypadUnavailable)) setKeypad(false);
  // What the sheets offer needs a call.
  if (sheet && view.stage === 'ended') setSheet(undefined);

  // Here, as turning the phone makes the keypad anew.
  const digits = useSentDigits(actions.digit);
  const { error, microphoneDenied, attempt, fail, clearError } = useAttempt();
  const recording = useOneAtATime();
  const { pending: inviting, invite } = useAssistantInvite(
    () => {
      // The invite doesn't go through `attempt`, so the old error has to be cleared here. The
      // sheet closes first, as the invite may have been pressed in it.
      clearError();
      setSheet(undefined);
      haptic.choose();
      return actions.addAssistant();
    },
    (failure) => fail(failure, 'Could not ask the assistant to join.'),
  );

  // Both opening and closing clear the digits, so the keypad starts empty each time.
  function showKeypad(open: boolean) {
    haptic.toggle();
    digits.clear();
    setKeypad(open);
  }

  const controlHandlers: Record<LiveControlId, () => unknown> = {
    mute: () => attempt(actions.mute, haptic.toggle, 'Could not change mute.'),
    // The check matters although the control may be disabled: an opened keypad would be closed
    // again by the reset during the render.
    keypad() {
      if (!view.keypadUnavailable) showKeypad(!keypad);
    },
    audio: () =>
      view.audio.action === 'choose'
        ? setSheet('audio')
        : attempt(actions.toggleSpeaker, haptic.toggle, 'Could not change audio output.'),
    recording: () =>
      recording.run(() =>
        attempt(actions.toggleRecording, haptic.toggle, 'Could not change call recording.'),
      ),
    // One control has two meanings: with "add" it invites the assistant at once, otherwise it
    // opens the assistant's sheet.
    assistant() {
      if (view.assistant === 'add') return invite();
      haptic.choose();
      setSheet('assistant');
    },
    more: () => setSheet('more'),
  };

  // While the invite runs the controls are told "joining", ahead of the view, which still says
  // "add". After a failure the view's own value counts again.
  const controls = liveControls(
    inviting ? { ...view, assistant: 'joining' } : view,
    {
      keypad,
      dialing: view.stage === 'dialing',
      introducing: view.stage === 'introducing',
      recordingBusy: recording.busy,
    },
    (id) => void controlHandlers[id](),
  );

  return {
    keypad,
    digits,
    hideKeypad: () => showKeypad(false),
    showTranscript,
    setShowTranscript,
    expanded,
    setExpanded,
    sheet,
    setSheet,
    error,
    microphoneDenied,
    controls,
    ...useRequestAnswers(view, actions, attempt),
    ...useRingAnswers(actions, attempt),
    end: () => void attempt(actions.end, haptic.end, 'Could not end this call.'),
    addAssistant() {
      // The check keeps a press from inviting an assistant that the view no longer offers to add.
      if (view.assistant === 'add') invite();
    },
    selectAudio: (id: string) =>
      void attempt(() => actions.selectAudio(id), haptic.toggle, 'Could not switch audio.'),
    retry: (action: () => Promise<void>, fallback: string) =>
      void attempt(action, haptic.toggle, fallback),
  };
}

export function useAssistantInvite(
  run: () => Promise<unknown>,
  onFailure: (failure: unknown) => void,
) {
  const guard = useOneAtATime();
  // Starting `run` inside `then` turns even a synchronous throw into a rejection, so `onFailure`
  // hears both kinds. It is caught inside the guard, whose promise is dropped here.
  const invite = () => void guard.run(() => Promise.resolve().then(run).catch(onFailure));
  return { pending: guard.busy, invite };
}

function useRequestAnswers(view: CallView, actions: CallViewActions, attempt: Attempt) {
  // The reply starts open when a half-written one is left for this call. This is read at the first
  // render alone; later the presses decide.
  const [replyOpen, setReplyOpen] = useState(() => halfWrittenReply(view.call.id) !== '');
  const { busy, run } = useOneAtATime();
  // Join, listen and not-now share this guard, so a press on "listen" during a running "join" does
  // nothing. Opening the reply isn't guarded, as it calls no action.
  const respond = (...answer: Parameters<Attempt>) => void run(() => attempt(...answer));
  const handlers: Record<RequestAnswer, () => void> = {
    join: () => respond(actions.join, haptic.join, 'Could not join this call.'),
    listen: () => respond(actions.listen, haptic.choose, 'Could not start listening.'),
    'not-now': () => respond(actions.notNow, haptic.choose, 'Could not hand this call back.'),
    reply() {
      haptic.choose();
      setReplyOpen((open) => !open);
    },
  };
  const { request, call, handled } = view;
  const listening = view.stage === 'listening';
  return {
    replyOpen,
    replyEnabled: replyAvailable(request),
    buttons: requestButtons(request, { listening, replyOpen, busy }, (one) => handlers[one]()),
    footnote: requestFootnote({ listening, direction: call.direction, handled }),
  };
}

function useRingAnswers({ answer, end }: CallViewActions, attempt: Attempt) {
  // A ref, as two presses before the next render would both read the old state and answer twice.
  const asked = useRef(false);
  const [answering, setAnswering] = useState(false);

  // An answer that worked stays "answering": the stage that follows takes the button away.
  async function answerOnce() {
    if (asked.current) return;
    asked.current = true;
    setAnswering(true);
    // `attempt` doesn't reject but gives false for a failure, which opens the way for another try.
    // True stays, and each later press returns early.
    asked.current = await attempt(answer, haptic.join, 'Could not answer this call.');
    setAnswering(asked.current);
  }

  return {
    answering,
    answerCall: () => void answerOnce(),
    decline: () => void attempt(end, haptic.end, 'Could not decline this call.'),
    /** The service gives a call that nobody takes to the assistant. */
    sendToAssistant: () =>
      void attempt(end, haptic.choose, 'Could not pass this call to your assistant.'),
  };
}
