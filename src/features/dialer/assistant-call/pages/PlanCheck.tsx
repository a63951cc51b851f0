/*
 * Shows what is about to happen before the call is placed: whom it goes to, from which line, in
 * which mode, with what brief and context, and on what terms. The rows read the same draft and
 * workspace hooks as the form, so they follow a change at once. The line is the one thing that can
 * be changed here, through `actions.chooseLine`.
 */
import { View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { lineDisplayName, lineMark } from '@/presentation';
import { Avatar, avatarSize, GroupedRow, GroupedSection, SegmentedRow, T, useTokens } from '@/ui';
import { lineLabel } from '../../line-menu/lineWording';
import { modeGlyphs } from '../fields/ModeCards';
import { TintedPopUp } from '../fields/TintedPopUp';
import type { AssistantCallActions } from '../task/assistantCallActions';
import { useRecipient } from '../task/recipient';
import { useAssistantTask, useBrief, useCallSetup, useSharedContext } from '../task/taskState';
import { SheetBar, type PageExits } from './SheetBar';

/** Sums the call up before it starts. */
export function PlanCheck({ actions, ...exits }: PageExits & { actions: AssistantCallActions }) {
  // `name` is null for a stranger, and the formatted number then stands alone: "Harbor Dental ·
  // (202) 555-0127" becomes "(202) 555-0127", and the avatar is given the number too.
  const { name, display } = useRecipient();
  const { mode, option } = useAssistantTask();
  return (
    <View style={{ gap: useTokens().space.lg }}>
      <SheetBar title="Before you call" {...exits} />
      <GroupedSection>
        <GroupedRow
          first
          title="To"
          detail={name ? `${name} · ${display}` : display}
          leading={<Avatar name={name ?? display} size={avatarSize.list} />}
        />
        <FromRow actions={actions} />
        <GroupedRow
          last
          title="Mode"
          value={option.title}
          glyph={{ glyph: modeGlyphs[mode], tone: 'assistant' }}
        />
      </GroupedSection>
      <YouAsked />
      <Terms />
    </View>
  );
}

function FromRow({ actions }: { actions: AssistantCallActions }) {
  const { lines, line } = useCallSetup();
  // The defaults serve both when there is no mark at all and when a mark leaves out its glyph or
  // tone.
  const { glyph = 'sim_card', tone = 'lineOther' } = lineMark(line) ?? {};
  // Holds the lines that can call, whereas `line` may be one that can't. In that case no option is
  // marked as selected, though the chip still names the line.
  const options = lines.map((choice) => ({
    key: choice.id,
    label: `${lineDisplayName(choice)} · ${formatVizezNumber(choice.number)}`,
    selected: choice.id === line?.id,
    // Silent: the pop-up ticks itself.
    onPress: () => actions.chooseLine(choice.id, true),
  }));
  return (
    <GroupedRow
      title="From"
      glyph={{ glyph, tone }}
      trailing={
        <TintedPopUp
          tone="secondary"
          accessibilityLabel="Calling from"
          value={lineLabel(line)}
          options={options}
        />
      }
    />
  );
}

function YouAsked() {
  const brief = useBrief().trim();
  // How much of the summary fits depends on the brief, so the brief has to be read first. What is
  // shown is the cut text, not the whole summary.
  const context = useSharedContext(brief).trim();
  // Takes both the switch and some text. Without them the brief is the section's sole row, and has
  // to be its last as well as its first.
  const shared = useAssistantTask().includeContext && context !== '';
  return (
    <GroupedSection title="You asked">
      <SegmentedRow first last={!shared}>
        <T variant="bodyLarge" style={{ flex: 1 }}>
          {brief}
        </T>
      </SegmentedRow>
      {shared && (
        <SegmentedRow last>
          <View style={{ flex: 1, gap: 2 }}>
            <T variant="labelLarge" color="labelSecondary">
              {"Context you're sharing"}
            </T>
            <T variant="bodyMedium" color="labelSecondary" numberOfLines={4}>
              {context}
            </T>
          </View>
        </SegmentedRow>
      )}
    </GroupedSection>
  );
}

function Terms() {
  // The terms are worked out from the recording setting, so they change with it. With a single
  // limit, its row is both first and last.
  const { limits, disclosure, length } = useCallSetup().terms;
  return (
    <GroupedSection footer={`${disclosure} ${length}`}>
      {limits.map(({ key, label, text }, place) => (
        <GroupedRow
          key={key}
          first={place === 0}
          last={place === limits.length - 1}
          title={label}
          detail={text}
          glyph={
            key === 'checks'
              ? { glyph: 'front_hand', tone: 'warning' }
              : { glyph: 'vizez_in_talk', tone: 'tint' }
          }
        />
      ))}
    </GroupedSection>
  );
}
