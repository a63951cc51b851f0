// Only `AssistantComposerSheet` uses this, which no screen opens.

import { View } from 'react-native';
import type { AssistantCallMode } from '@/domain';
import { lineIdentity } from '@/presentation';
import { Footnote, Surface, T } from '@/ui';
import { useRecipient } from '../assistant-call/task/recipient';
import { useAssistantTask, useCallSetup } from '../assistant-call/task/taskState';

/** The one-page composer's summary of the call. */
export function CallReview({ mode, brief }: { mode: AssistantCallMode; brief: string }) {
  // `number` decides whether there is someone to call, and `display` is what gets shown. A name
  // without a number still leads to the prompt to choose one.
  const { name, number, display } = useRecipient();
  const { line, terms } = useCallSetup();
  const { sharesContext, includeContext } = useAssistantTask();
  // With the name "Pharmacy" and the display text "+1 202 555 0119" this reads "Pharmacy · +1 202
  // 555 0119". Without a name the number stands alone.
  const recipient = name ? `${name} · ${display}` : display;
  const context = includeContext
    ? 'The context you reviewed above will be shared.'
    : 'Prior call context will not be shared.';
  // Notes that don't apply stay in the list as '' and are skipped when drawn. Their places are the
  // React keys, so an empty brief that gets its first letter doesn't shift the keys of the limits
  // and the disclosure after it.
  const notes = mode.needsBrief
    ? [
        brief.trim(),
        ...terms.limits.map(({ label, text }) => `${label} · ${text}`),
        `${terms.disclosure} ${terms.length}`,
        sharesContext ? context : '',
      ]
    : ['You talk. Afterwards the summary and follow-ups are in their thread.'];
  return (
    <Surface>
      <View role="group" aria-label="Review assistant call" style={{ gap: 8 }}>
        <T variant="titleMedium" role="heading">
          Before you call
        </T>
        <T>{number ? recipient : 'Choose a phone number above'}</T>
        <Footnote>{`From ${line ? lineIdentity(line) : 'your selected number'} · ${mode.title}`}</Footnote>
        {notes.map((note, place) => note !== '' && <Footnote key={place}>{note}</Footnote>)}
      </View>
    </Surface>
  );
}
