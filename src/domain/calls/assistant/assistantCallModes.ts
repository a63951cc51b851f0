import { assistantTaskMinutes } from './assistantBudgets';

export type AssistantCallMode = {
  mode: 'handle' | 'lead' | 'notes' | 'ping';
  title: string;
  summary: string;
  detail: string;
  /** Who talks to the other party. */
  speaker: 'assistant' | 'you';
  needsBrief: boolean;
  available: boolean;
  unavailableReason?: string;
};

const handle: AssistantCallMode = {
  mode: 'handle',
  title: 'Handle it',
  summary: 'Handle it, start to finish',
  detail: 'Makes the call start to finish, then tells you how it went',
  speaker: 'assistant',
  needsBrief: true,
  available: true,
};

/** How the assistant can take part in a call that the owner asks for. */
export const assistantCallModes: readonly AssistantCallMode[] = [
  handle,
  {
    mode: 'lead',
    title: 'It leads',
    summary: 'It leads, you answer',
    detail: 'Talks for you; asks you when it needs an answer',
    speaker: 'assistant',
    needsBrief: true,
    available: false,
    unavailableReason: 'Not available yet. Handle it already asks you to join when it needs you.',
  },
  {
    mode: 'notes',
    title: 'Take notes',
    summary: 'Take notes while you talk',
    detail: 'You talk; it listens quietly and writes it up',
    speaker: 'you',
    needsBrief: false,
    available: true,
  },
  {
    mode: 'ping',
    title: 'Ping me if…',
    summary: 'Ping me if something comes up',
    detail: 'Listens and messages you when something comes up',
    speaker: 'you',
    needsBrief: false,
    available: false,
    unavailableReason: 'Not available yet.',
  },
];

export const availableAssistantCallModes = assistantCallModes.filter(({ available }) => available);

export const defaultAssistantCallMode = handle.mode;

/** The chosen mode when it can be had, else the default one. */
export function assistantCallMode(mode: string | undefined): AssistantCallMode {
  return availableAssistantCallModes.find((entry) => entry.mode === mode) ?? handle;
}

/** What starts the call: a task for the assistant, or captions for a call the owner speaks on. */
export type AssistantCallRequest = { capture: true } | { objective: string };

/** The longest text that the assistant is given as its task, with the context that is in it. */
export const objectiveLimit = 2000;

const contextTitle = '\n\nContext the owner chose to share:\n';

/** How long a shared context may be beside this brief. */
export function sharedContextLimit(brief: string): number {
  return Math.max(0, objectiveLimit - brief.trim().length - contextTitle.length);
}

/** Nothing while the mode cannot be had or still needs a brief. */
export function assistantCallRequest(
  mode: string,
  brief: string,
  sharedContext?: string,
): AssistantCallRequest | undefined {
  if (!availableAssistantCallModes.some((entry) => entry.mode === mode)) return undefined;
  if (mode === 'notes') return { capture: true };
  const task = brief.trim();
  if (!task) return undefined;
  const context = sharedContext?.trim();
  return { objective: context ? task + contextTitle + context : task };
}

export type AssistantCallTerms = {
  limits: { key: string; label: string; text: string }[];
  length: string;
  disclosure: string;
};

/** What the owner should know before the call starts. */
export function assistantCallTerms(audioSaved: boolean): AssistantCallTerms {
  return {
    limits: [
      {
        key: 'checks',
        label: 'Checks with you',
        text: 'Bookings, payments, cancellations or promises',
      },
      { key: 'joins', label: 'Asks you to join', text: 'When it needs your answer' },
    ],
    length: `One call, up to ${callLengthWording(assistantTaskMinutes)}.`,
    disclosure: audioSaved
      ? "It tells them it's an assistant and that the call is transcribed and recorded."
      : "It tells them it's an assistant and that the call is transcribed.",
  };
}

export function callLengthWording(minutes: number): string {
  if (minutes === 60) return 'an hour';
  return minutes > 60 && minutes % 60 === 0 ? `${minutes / 60} hours` : `${minutes} minutes`;
}
