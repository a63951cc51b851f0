/*
 * Offers a switch for sharing earlier context and, while it is on, a field to edit that text. The
 * switch and the text both live in the task state, which the actions change, so this section holds
 * nothing itself.
 */
import { sharedContextLimit } from '@/domain';
import { GroupedRow, GroupedSection, SegmentedRow } from '@/ui';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { useAssistantTask, useBrief, useSharedContext } from '../task/taskState';
import { GrowingInput } from './GrowingInput';

export const CONTEXT_KEPT_BACK = 'This context will not be shared unless you turn it on.';

type ContextProps = { actions: AssistantCallActions };

/** Offers the summary of an earlier call, to be read and edited before it is shared. */
export function ContextSection({ actions }: ContextProps) {
  // One value decides the whole shape: when off, the row is the section's last and the footer
  // explains; when on, the input takes the last place and the footer goes.
  const { includeContext: on } = useAssistantTask();
  return (
    <GroupedSection footer={on ? undefined : CONTEXT_KEPT_BACK}>
      <GroupedRow
        first
        last={!on}
        title="Include prior call context"
        detail="From the last call's summary"
        glyph={{ glyph: 'description', tone: 'tonal' }}
        toggle={{ value: on, onChange: actions.setIncludeContext }}
      />
      {on && (
        <SegmentedRow last>
          <ContextInput actions={actions} />
        </SegmentedRow>
      )}
    </GroupedSection>
  );
}

/**
 * A component of its own, so that the brief is followed only while the input is shown. Both the
 * text and its limit are worked out from the brief, so a change to the brief can alter either.
 */
function ContextInput({ actions }: ContextProps) {
  const brief = useBrief();
  return (
    <GrowingInput
      variant="body"
      aria-label="Context to share"
      value={useSharedContext(brief)}
      maxLength={sharedContextLimit(brief)}
      onChangeText={actions.setContext}
      style={{ flex: 1 }}
    />
  );
}
