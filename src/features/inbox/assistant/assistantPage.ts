/*
 * Orders the assistant's tasks and puts its persona into one line of readable labels.
 */
import type { AssistantPersona } from '@/domain';
import { callHasEnded, capitalized, joinPresent } from '@/presentation';

/** Each group keeps its order. */
export function liveTasksFirst<Task extends { status: string }>(tasks: readonly Task[]): Task[] {
  // Two filters build a new array, so the caller's list stays as it was.
  return [
    ...tasks.filter(({ status }) => !callHasEnded(status)),
    ...tasks.filter(({ status }) => callHasEnded(status)),
  ];
}

const languages = { en: 'English', ur: 'Urdu', pl: 'Polish', zh: 'Mandarin' };

/** "Marin · Warm · English". */
export function personaLine({ voice, tone, defaultLanguage }: AssistantPersona): string {
  // Any voice other than `marin` reads as Cedar.
  return joinPresent([
    voice === 'marin' ? 'Marin' : 'Cedar',
    capitalized(tone),
    languages[defaultLanguage],
  ]);
}
