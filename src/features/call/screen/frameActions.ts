import type { CallViewActions } from '../model/callViewActions';

/** The End that was pressed on a call's surface, and how it went. */
export type OwnEnd = { key: string; outcome: 'asked' | 'done' | 'failed' };

export type CallFrame = {
  /** Of the call that the surface was drawn for. */
  frameKey: string;
  currentKey(): string | undefined;
  report(frameKey: string, failure: unknown): void;
  /** The call's view may have gone before its End has failed. */
  reportEnd(frameKey: string, failure: unknown): void;
  setOwnEnd(update: (last: OwnEnd | undefined) => OwnEnd | undefined): void;
};

/** Keeps a press from reaching another call than the one it was made on. */
export function frameActions(actions: CallViewActions, frame: CallFrame): CallViewActions {
  const { frameKey: key, currentKey, report, reportEnd, setOwnEnd } = frame;

  function fenced<Args extends unknown[]>(action: (...args: Args) => Promise<void>) {
    return async (...args: Args) => {
      if (currentKey() !== key) throw new Error('This call is no longer active.');
      await action(...args);
    };
  }

  /** The failure may come when the surface has been minimized. */
  function reported<Args extends unknown[]>(action: (...args: Args) => Promise<void>) {
    return (...args: Args) =>
      fenced(action)(...args).catch((failure: unknown) => {
        report(key, failure);
        throw failure;
      });
  }

  async function end() {
    const settle = (outcome: OwnEnd['outcome']) =>
      setOwnEnd((last) => (last?.key === key ? { key, outcome } : last));
    setOwnEnd(() => ({ key, outcome: 'asked' }));
    try {
      await actions.end();
      settle('done');
    } catch (failure) {
      settle('failed');
      reportEnd(key, failure);
      throw failure;
    }
  }

  return {
    mute: reported(actions.mute),
    toggleRecording: reported(actions.toggleRecording),
    toggleSpeaker: reported(actions.toggleSpeaker),
    selectAudio: reported(actions.selectAudio),
    addAssistant: reported(actions.addAssistant),
    end: fenced(end),
    digit: reported(actions.digit),
    answer: reported(actions.answer),
    join: reported(actions.join),
    listen: reported(actions.listen),
    notNow: reported(actions.notNow),
    reply: reported(actions.reply),
    retryAudio: reported(actions.retryAudio),
    retryMicrophone: reported(actions.retryMicrophone),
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
