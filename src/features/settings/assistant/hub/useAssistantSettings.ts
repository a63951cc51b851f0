import { router } from 'expo-router';
import { useSettingsScope } from '@/features/settings-kit';
import { useVizezShallow } from '@/workspace';
import {
  type AssistantPage,
  assistantPages,
  selectAssistantFacts,
} from '../summaries/assistantPages';
import { useStatusTime } from '../summaries/useStatusTime';

/** The assistant's settings of the account that is shown. */
export function useAssistantSettings() {
  const scope = useSettingsScope();
  const facts = useVizezShallow(selectAssistantFacts);
  const rows = assistantPages(facts, useStatusTime(facts.availability.until))
    .filter(({ id }) => id !== 'recognition' || !scope.shared)
    .map((page) => ({ ...page, detail: page.summary ?? page.value }));
  return { rows, scope, open: ({ href }: AssistantPage) => router.push(href) };
}
