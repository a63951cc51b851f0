import type { AssistantCallMode } from '@/domain';
import { createStore, fieldSetter, patchStore, type Patch } from '@/state';
import { DEFAULT_CALL_CAPTURE } from '@/voice';
import { destinationResult } from './dialInput';

/** `revision` is that of the stored note that it was written over. */
export type FollowUpNote = { callId: string; revision: number; text: string };

/** What is being written in the dial pad, the assistant's pages, a new message or a new contact. */
export type ComposeDraft = {
  destination: string;
  /** It was typed on the keypad and is not called yet, so the keypad still has it when it opens. */
  onKeypad: boolean;
  /** What was half typed there when another form took the destination. */
  halfTyped: string;
  /** Since the owner came to the keypad. Behind an old number, it may be an emergency. */
  pressed: string;
  message: string;
  contactName: string;
  contactNumber: string;
  /** The note on a call that was written last, unless it is saved or given up. */
  followUp: FollowUpNote | null;
  /** Null for the selected line's country. */
  dialCountry: string | null;
  capture: boolean;
  /** Null leaves it to the recording settings. */
  recordAudio: boolean | null;
  /** An earlier call's summary, which the owner may share with the assistant. */
  followUpContext: string | null;
  includeFollowUpContext: boolean;
  brief: string;
  assistantMode: AssistantCallMode['mode'] | null;
  /** Whom the brief and the mode were written for. */
  taskDestination: string | null;
};

const newCall = { dialCountry: null, capture: DEFAULT_CALL_CAPTURE, recordAudio: null };
const noContext = { followUpContext: null, includeFollowUpContext: false };
const noTask = { brief: '', assistantMode: null, taskDestination: null };
const newContact = { contactName: '', contactNumber: '' };

const emptyDraft: ComposeDraft = {
  destination: '',
  onKeypad: false,
  halfTyped: '',
  pressed: '',
  message: '',
  followUp: null,
  ...newCall,
  ...noContext,
  ...noTask,
  ...newContact,
};

/** Another form than the keypad gets the destination. */
const takenFromKeypad = ({ onKeypad, destination }: ComposeDraft) => ({
  onKeypad: false,
  pressed: '',
  ...(onKeypad && { halfTyped: destination }),
});

/** The assistant is given more than the brief: an earlier call's summary may follow it. */
const isBriefOf = ({ brief }: ComposeDraft, objective: string) =>
  objective.startsWith(brief.trim());

export type ComposeDrafts = ReturnType<typeof createComposeDrafts>;

export function createComposeDrafts() {
  const store = createStore(emptyDraft);
  const change = (patch: Patch<ComposeDraft>) => patchStore(store, patch);

  return {
    store,
    setDestination: (destination: string) =>
      change((draft) => ({ ...takenFromKeypad(draft), destination })),

    openKeypad: () =>
      change(({ onKeypad, halfTyped }) => ({
        pressed: '',
        ...(!onKeypad && { destination: halfTyped, onKeypad: halfTyped !== '', halfTyped: '' }),
      })),
    typeOnKeypad: (edit: (text: string) => string) =>
      change(({ destination, pressed }) => ({
        destination: edit(destination),
        pressed: edit(pressed),
        onKeypad: true,
        halfTyped: '',
      })),
    pasteOnKeypad: (destination: string) =>
      change({ destination, pressed: '', onKeypad: true, halfTyped: '' }),
    comeBackToKeypad: () => change({ pressed: '' }),
    /** The number on the keypad is being called, and leaves it. Gives the way back for a refusal. */
    callFromKeypad() {
      const { destination, onKeypad } = store.get();
      change({ onKeypad: false, pressed: '' });
      return () => change((draft) => (draft.destination === destination ? { onKeypad } : {}));
    },

    setMessage: fieldSetter(store, 'message'),
    /** Takes out what has been sent of the message, and leaves what was written behind it. */
    messageSent: (sent: string) =>
      change(({ message }) =>
        message.startsWith(sent) ? { message: message.slice(sent.length).trimStart() } : {},
      ),
    setContactName: fieldSetter(store, 'contactName'),
    setContactNumber: fieldSetter(store, 'contactNumber'),
    setFollowUp: fieldSetter(store, 'followUp'),
    setDialCountry: fieldSetter(store, 'dialCountry'),
    setCapture: fieldSetter(store, 'capture'),
    setRecordAudio: fieldSetter(store, 'recordAudio'),
    setFollowUpContext: fieldSetter(store, 'followUpContext'),
    setIncludeFollowUpContext: fieldSetter(store, 'includeFollowUpContext'),

    setBrief: (brief: string) =>
      change((draft) =>
        brief === draft.brief ? {} : { brief, taskDestination: draft.destination },
      ),
    setAssistantMode: (assistantMode: ComposeDraft['assistantMode']) =>
      change((draft) =>
        assistantMode === draft.assistantMode
          ? {}
          : { assistantMode, taskDestination: draft.destination },
      ),
    /** Gives the brief of a call that was never placed back, unless another has been begun. */
    returnTask: (brief: string, taskDestination: string) =>
      change((draft) => (isBriefOf(draft, brief) ? { ...noTask, brief, taskDestination } : {})),
    /** Takes out what the assistant has been given, unless another brief has been begun. */
    taskGiven: (objective: string) =>
      change((draft) => (draft.brief && isBriefOf(draft, objective) ? noTask : {})),
    /** Changes the number, and takes a task that was begun along to it. */
    retargetTask: (destination: string) =>
      change((draft) => {
        const begun = draft.brief !== '' || draft.assistantMode !== null;
        const moves = begun && destination !== draft.destination;
        return {
          destination,
          ...(destination !== draft.destination && { onKeypad: false }),
          ...(moves && { taskDestination: destination }),
        };
      }),

    startCall: () => change(newCall),
    startContact: () => change(newContact),
    /** A brief that was written for someone else is not offered for this number. */
    startTask: () =>
      change((draft) => ({
        ...noContext,
        ...(draft.taskDestination !== draft.destination && noTask),
      })),
    /** Comes back to an unfinished task, or else starts without a number. */
    startFreshTask: () =>
      change((draft) => {
        const begun = draft.brief.trim() || draft.assistantMode !== null;
        return {
          ...takenFromKeypad(draft),
          destination: begun ? (draft.taskDestination ?? '') : '',
        };
      }),
    /**
     * Before another line's country applies: a whole number stays the one that was typed. What is not
     * one yet is read in the new country.
     */
    leaveLine: (country: string) =>
      change(({ destination, dialCountry, taskDestination }) => {
        const meant = (text: string) =>
          destinationResult(text, dialCountry ?? country).number || text;
        return {
          destination: meant(destination),
          taskDestination: taskDestination && meant(taskDestination),
        };
      }),
    /** `number` is what the text was read as. A number typed while the call was being placed stays. */
    placed: (destination: string, number = destination) =>
      change((draft) => {
        const isCalled = (text: string | null) => text === destination || text === number;
        if (!isCalled(draft.destination)) return {};
        return { destination: '', pressed: '', ...(isCalled(draft.taskDestination) && noTask) };
      }),
    /** What was chosen for a call ends with it. What was chosen since is for the next one. */
    endChoices: (sent: ComposeDraft) =>
      change((draft) => ({
        ...(draft.destination === sent.destination && { onKeypad: false }),
        // Without its country a number that stays in the field would be another one.
        ...(sent.dialCountry !== null &&
          draft.destination === sent.destination && {
            destination: destinationResult(sent.destination, sent.dialCountry).number,
          }),
        ...(draft.dialCountry === sent.dialCountry && { dialCountry: newCall.dialCountry }),
        ...(draft.capture === sent.capture && { capture: newCall.capture }),
        ...(draft.recordAudio === sent.recordAudio && { recordAudio: newCall.recordAudio }),
      })),
    leaveContext: () => change(emptyDraft),
  };
}
