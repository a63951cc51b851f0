// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';
import { cutText } from '../../base/texts';

/** The other party turned out to be a machine, by what it said of itself. */
export type CallerAutomation = { evidence: string } & (
  | { kind: 'ai_bot'; reason: 'self_identified_bot' }
  | { kind: 'recording'; reason: 'recorded_message' }
  | { kind: 'ivr'; reason: 'interactive_menu' }
);

const bot =
  /^(?:(?:hi|hello)[,!\s]+)?(?:i am|i'm|this is)\s+(?:(?:an?|the|your)\s+)?(?:ai|artificial intelligence|automated|virtual)\s+(?:(?:ai|artificial intelligence)\s+)?(?:(?:phone|voice)\s+)?(?:assistant|agent|bot)\b/i;
const recording =
  /^(?:(?:hi|hello)[,!\s]+)?(?:this is|you are (?:hearing|listening to))\s+(?:an?\s+)?(?:recorded|prerecorded|automated)\s+(?:message|recording|call)\b/i;
const menuKey = /\bpress\s+[0-9*#]\s+(?:to|for)\b/i;
const menuWord = /\b(?:menu|options|repeat|operator|leave (?:a |your )?message)\b/i;

/** The first sentence that gives a machine away decides. */
export function detectCallerAutomation(words: string): CallerAutomation | undefined {
  for (const sentence of words.replaceAll('’', "'").split(/(?<=[.!?])\s+|\n/)) {
    const said = sentence.trim();
    const evidence = cutText(said, 200);
    if (bot.test(said)) return { kind: 'ai_bot', reason: 'self_identified_bot', evidence };
    if (recording.test(said)) return { kind: 'recording', reason: 'recorded_message', evidence };
    if (menuKey.test(said) && menuWord.test(said)) {
      return { kind: 'ivr', reason: 'interactive_menu', evidence };
    }
  }
  return undefined;
}

/** The assistant has pressed as many keys in the menus of this call as it may. */
export class AutomationNavigationExhausted extends taggedError('AutomationNavigationExhausted')<
  Record<never, never>
> {}

const mostKeyPresses = 3;

/** A menu that speaks of any of this is not for the assistant to press keys in. */
const sensitiveMenu =
  /\b(?:pay|payment|purchase|buy|approve|authorize|confirm|cancel|subscribe|password|pin|code)\b/i;
const harmlessKey =
  /\bpress\s+([0-9*#])\s+(?:to\s+(?:repeat (?:the |this )?(?:menu|options)|leave (?:a |your )?message)|for\s+(?:the\s+)?(?:main menu|operator))\b/i;

/** The key that gets the assistant on in a phone menu without deciding anything for the owner. */
export function automatedCallerNavigation(words: string, keysPressed = 0): string | undefined {
  const key = sensitiveMenu.test(words) ? undefined : harmlessKey.exec(words)?.[1];
  if (key !== undefined && keysPressed >= mostKeyPresses) {
    throw new AutomationNavigationExhausted({});
  }
  return key;
}

/** Whether a recorded message or menu has come to its end. */
export function automatedCallerFinished(words: string): boolean {
  return /\b(?:goodbye|good bye|end of (?:the |my )?message|that['’]s all|that is all)\b/i.test(
    words,
  );
}
