/*
 * Lays out the form on which an assistant call is composed: line, recipient, recording, brief,
 * context and mode. It holds no state: the chosen mode is read from the draft, the fields change
 * the draft through `actions`, and the new mode then decides which parts are enabled or shown.
 */
import { View } from 'react-native';
import { useTokens } from '@/ui';
import { RecordingChoice } from '../../line-menu/CallRecordingChoice';
import { LineChip } from '../../line-menu/LineChip';
import { BriefField } from '../fields/BriefField';
import { ContextSection } from '../fields/ContextSection';
import { ModeCards, ModesTitle } from '../fields/ModeCards';
import { RecipientPicker } from '../fields/RecipientPicker';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { useAssistantTask } from '../task/taskState';
import { SheetBar, type PageExits } from './SheetBar';

export function ComposePage({ actions, ...exits }: PageExits & { actions: AssistantCallActions }) {
  const { space } = useTokens();
  // `option.needsBrief` steers three parts that must agree: the chip's `notes`, the brief field
  // and the context section, which also needs an earlier call's summary to offer.
  const { mode, modes, option, sharesContext } = useAssistantTask();
  return (
    <View style={{ gap: space.lg }}>
      <SheetBar title="Assistant call" {...exits}>
        <LineChip actions={actions} notes={!option.needsBrief} />
      </SheetBar>
      <View>
        <RecipientPicker actions={actions} />
        <RecordingChoice actions={actions} />
      </View>
      <BriefField actions={actions} enabled={option.needsBrief} />
      {option.needsBrief && sharesContext && <ContextSection actions={actions} />}
      <View style={{ gap: space.sm }}>
        <ModesTitle />
        <ModeCards modes={modes} selected={mode} onChoose={actions.chooseMode} />
      </View>
    </View>
  );
}
