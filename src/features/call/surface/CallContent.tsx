/*
 * Arranges the caller, the facts of a request and the body for the room the layout reports. A
 * ringing call has a screen of its own and leaves early. For all other stages `bodyKind` is
 * settled first, because the facts, the body and the choice of column depend on it. A constrained
 * layout puts everything in one scrolling column; otherwise the head stays put and the parts
 * beneath it share the height that is left.
 */
import { View } from 'react-native';
import type { PanGesture } from 'react-native-gesture-handler';
import { rightNow } from '@/presentation';
import { useTokens } from '@/ui';
import { restOfColumn, yielding } from '../boxes';
import { CallHeader, callHeaderProps } from '../header/CallHeader';
import { StatusLine } from '../header/StatusLine';
import { needsYouHeaded, statusLineProps } from '../header/statusWording';
import type { CallView } from '../model/callView';
import {
  bodyFor,
  compactRecoveryPanel,
  isRequestStage,
  type CallBodyKind,
} from '../model/surfaceKinds';
import { CallWaveform } from '../recent/CallWaveform';
import { CallContextCard } from '../request/CallContextCard';
import { RequestProgress } from '../request/RequestProgress';
import { WavyProgress } from '../request/WavyProgress';
import { RingingHero } from '../ringing/RingingHero';
import { CallBodySection } from './CallBodySection';
import type { CallLayout } from './callLayout';
import { DragArea } from './DragArea';
import { Scroller } from './Scroller';
import { ScrollingColumn } from './ScrollingColumn';
import type { SurfaceProps } from './surfaceProps';

type CallContentProps = SurfaceProps & { drag: PanGesture; endedAt?: number };

/** All between the top bar and the dock, arranged for the room there is. */
export function CallContent({ drag, endedAt, ...surface }: CallContentProps) {
  const { space } = useTokens();
  const { view, ui, layout } = surface;
  const column = { paddingHorizontal: space.lg, gap: space.sm };
  // Takes the rest of the column and clips what does not fit, since nothing scrolls at this level.
  const filling = [restOfColumn, column, { overflow: 'hidden' } as const];

  // Any hook added to this component must stand above this return, or the number of hooks would
  // change when the call stops ringing.
  if (view.stage === 'ringing') {
    return layout.constrained ? (
      <ScrollingColumn style={column}>
        <RingingHero view={view} constrained />
      </ScrollingColumn>
    ) : (
      <View style={filling}>
        <RingingHero view={view} constrained={false} dragHandlers={drag} />
      </View>
    );
  }

  const kind = bodyKind(surface);
  // Dragging is handed on only when the layout is not constrained, where the head does not lie in
  // a scrolling column.
  const head = (
    <DragArea
      drag={layout.constrained ? undefined : drag}
      style={{ gap: space.md, paddingTop: space.sm, paddingBottom: space.xs }}
    >
      <CallHead view={view} layout={layout} endedAt={endedAt} />
    </DragArea>
  );
  const facts = <RequestFacts view={view} layout={layout} scrolls={kind === 'recent'} />;
  const body = <CallBodySection {...surface} kind={kind} />;

  if (layout.constrained) {
    // Only who has asked for the transcript would rather see its end than who is speaking.
    const follows = ui.expanded && kind === 'turns' && view.turns.length > 0;
    return (
      <ScrollingColumn style={column} news={ui.error} follows={follows}>
        {!layout.hidesCaller && head}
        {facts}
        {body}
      </ScrollingColumn>
    );
  }
  // Body kinds other than 'none' stand directly in the column, so their flex rules can divide its
  // height. With 'none' there is no body to take that room, so facts, footer and notices scroll
  // together beneath the head.
  return (
    <View style={filling}>
      {head}
      {kind === 'none' ? (
        <ScrollingColumn style={{ gap: space.sm }} news={ui.error}>
          {facts}
          {body}
        </ScrollingColumn>
      ) : (
        <>
          {facts}
          {body}
        </>
      )}
    </View>
  );
}

/**
 * The compact recovery panel comes before every other body, unless the keypad is open.
 */
function bodyKind({ view, ui, layout }: SurfaceProps): CallBodyKind {
  if (compactRecoveryPanel(view) && !ui.keypad) return 'none';
  // `transcriptShown` and `transcriptHidden` are not opposites. If the owner wants the transcript
  // but the call keeps none, both are false: nothing can be shown, yet nobody has hidden it.
  return bodyFor({
    stage: view.stage,
    keypad: ui.keypad,
    expanded: ui.expanded,
    tight: layout.tight,
    hasSummary: rightNow(view.turns) !== undefined,
    transcriptShown: ui.showTranscript && view.recording.transcript,
    // A request has more to say, which a low window scrolls to.
    fitsTurns: !layout.constrained || view.stage !== 'request',
    transcriptHidden: !ui.showTranscript,
  });
}

type CallHeadProps = { view: CallView; layout: CallLayout; endedAt?: number };

function CallHead({ view, layout, endedAt }: CallHeadProps) {
  const { stacked, constrained, cramped } = layout;
  const live = view.stage === 'live';
  // A live call goes without the status line when there is nothing to tell: assistant not 'on',
  // call not held, end not in doubt. Every other stage has one.
  const hasStatus = !live || view.assistant === 'on' || view.endUnconfirmed || view.held;
  // Needs at least one turn with a time. The test is against `undefined`, so a turn that starts at
  // 0 counts.
  const hasWaveform =
    live &&
    !constrained &&
    !view.pinned &&
    view.recording.transcript &&
    view.turns.some(({ startMs }) => startMs !== undefined);
  return (
    <>
      {hasStatus && (
        <StatusLine {...statusLineProps(view, endedAt)} headed={needsYouHeaded(view)} />
      )}
      <CallHeader {...callHeaderProps(view, live, stacked, endedAt)} pictured={!cramped} />
      {hasWaveform && <CallWaveform turns={view.turns} />}
    </>
  );
}

type RequestFactsProps = { view: CallView; layout: CallLayout; scrolls: boolean };

/** Why the assistant asks, and what it knows. `scrolls`: the body fits itself to what they leave. */
function RequestFacts({ view, layout: { constrained, typing }, scrolls }: RequestFactsProps) {
  const { space } = useTokens();
  const { stage, assistantTask, request, context } = view;
  // Who listens hears the facts, and needs only a warning.
  const asked = stage === 'request';
  // The progress line belongs to the 'request' stage alone, and only when the assistant has a
  // task.
  const working = asked && assistantTask;
  const facts = asked ? context.facts : [];
  // At 'request' any trust note is shown. At the other request stages a note passes only with the
  // tone 'caution'.
  const trust = asked || context.trust?.tone === 'caution' ? context.trust : undefined;
  // An empty list of facts counts as nothing, so without a task, reason or trust note there is no
  // empty box to take up a gap.
  if (!isRequestStage(stage) || !(working || request?.reason || facts.length || trust)) return null;

  // A warning that had to be scrolled to would come too late, except for who already replies.
  const warnsFirst = constrained && !typing && trust?.tone === 'caution';
  // The trust note is drawn once: above everything with no facts beside it when it warns first,
  // otherwise together with the facts.
  const list = (
    <View style={{ gap: space.md, paddingVertical: space.xs }}>
      {warnsFirst && <CallContextCard facts={[]} trust={trust} />}
      {working && <WavyProgress label="Your assistant is working on the call" />}
      {request?.reason ? <RequestProgress reason={request.reason} plain={!assistantTask} /> : null}
      <CallContextCard facts={facts} trust={warnsFirst ? undefined : trust} />
    </View>
  );
  // Scrolls by itself only above the recent turns in a layout that is not constrained. In a
  // constrained one the whole column scrolls already.
  return scrolls && !constrained ? <Scroller style={yielding}>{list}</Scroller> : list;
}
