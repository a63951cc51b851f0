import type { CallViewActions } from '../model/callViewActions';

export type CallFrame = {
  /** Of the call that the surface was drawn for. */
  frameKey: string;
  currentKey(): string | undefined;
  report(frameKey: string, failure: unknown): void;
  setEndedHere(update: (key: string | undefined) => string | undefined): void;
};

/** Keeps a press from reaching another call than the one it was made on. */
export function frameActions(actions: CallViewActions, frame: CallFrame): CallViewActions {
  const { frameKey, currentKey, report, setEndedHere } = frame;

  function fenced<Args extends unknown[]>(action: (...args: Args) => Promise<void>) {
    return async (...args: Args) => {
      if (currentKey() !== frameKey) throw new Error('This call is no longer active.');
      await action(...args);
    };
  }

  /** For the controls, whose failure may come when the surface has been minimized. */
  function reported<Args extends unknown[]>(action: (...args: Args) => Promise<void>) {
    return (...args: Args) =>
      fenced(action)(...args).catch((failure: unknown) => {
        report(frameKey, failure);
        throw failure;
      });
  }

  async function end() {
    setEndedHere(() => frameKey);
    try {
      await actions.end();
    } catch (failure) {
      setEndedHere((key) => (key === frameKey ? undefined : key));
      throw failure;
    }
  }

  return {
    mute: reported(actions.mute),
    toggleRecording: reported(actions.toggleRecording),
    toggleSpeaker: reported(actions.toggleSpeaker),
    selectAudio: reported(actions.selectAudio),
    addAssistant: reported(actions.addAssistant),
    end: reported(end),
    digit: fenced(actions.digit),
    answer: fenced(actions.answer),
    join: fenced(actions.join),
    listen: fenced(actions.listen),
    notNow: fenced(actions.notNow),
    reply: fenced(actions.reply),
    retryAudio: fenced(actions.retryAudio),
    retryMicrophone: fenced(actions.retryMicrophone),
  };
}

const nothing = () => Promise.resolve();

/** For a call that is over. */
export const spentCallActions: CallViewActions = {
  mute: nothing,
  toggleRecording: nothing,
  toggleSpeaker: nothing,
  selectAudio: nothing,
  addAssistant: nothing,
  end: nothing,
  digit: nothing,
  answer: nothing,
  join: nothing,
  listen: nothing,
  notNow: nothing,
  reply: nothing,
  retryAudio: nothing,
  retryMicrophone: nothing,
};
