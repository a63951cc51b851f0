/*
 * Turns a preview's state name into the view that the call screen draws. The name is split into
 * stage, persona and long identity; persona and stage give a sample call, and buildCallView makes
 * the view from it. From that view come the summary for the minimized pill and a link that reopens
 * the preview with the same start.
 */
import { callLine, lineIdentity } from '@/presentation';
import { END_UNCONFIRMED, type OngoingCallSummary } from '../minimized/ongoingCallSummary';
import { buildCallView, type CallView } from '../model/callView';
import { bareStage, callPreviewState, previewPersona } from './previewState';
import { sampleCall } from './sampleCalls';
import { samplePersonas } from './samplePersonas';

const long = {
  name: 'Alexandria Featherstonehaugh-Montgomery the Younger',
  detail: 'International Society of Catalogue Printers and Bookbinders',
  line: 'Work line for catalogue printing and customer care',
};

export function previewCallLine(state?: string) {
  // Asked first, so this persona keeps its own line even in "identity-overflow-request-unknown".
  if (previewPersona(state) === 'unknown') {
    return { id: 'work', label: 'Main line', number: '+442079460018' };
  }
  const label = callPreviewState(state).longIdentity ? long.line : 'Work';
  return { id: 'work', label, number: '+14155550100' };
}

export function previewCallView(state?: string, startedAt?: number): CallView {
  // One reading of the clock for persona and call, so that their times agree with each other.
  const now = Date.now();
  const stage = bareStage(state);
  const persona = samplePersonas[previewPersona(state)](now);
  const call = sampleCall(stage, persona, now);
  // A call without a name stays without one: the long name and the long detail are used together
  // or not at all.
  const longIdentity = callPreviewState(state).longIdentity && call.name !== '';
  return buildCallView({
    active: {
      ...call,
      name: longIdentity ? long.name : call.name,
      createdAt: startedAt ?? call.createdAt,
    },
    actor: 'owner',
    speaker: stage === 'connected-speaker',
    line: callLine(previewCallLine(state), persona.account?.name),
    contactDetail: longIdentity ? long.detail : persona.contactDetail,
    caller: persona.records,
  });
}

export function previewOngoingCall(view: CallView, spokenLine: string): OngoingCallSummary {
  return {
    name: view.identity.title,
    startedAt: view.startedAt,
    connected: !view.endUnconfirmed,
    status: view.endUnconfirmed ? END_UNCONFIRMED : 'In progress',
    line: view.line.label,
    spokenLine,
    muted: view.muted,
    ...(view.endUnconfirmed && { recovery: { message: END_UNCONFIRMED } }),
  };
}

/** The line of a minimized preview, and the link that opens it again at the same time on its clock. */
export function callPreviewReturn(view: CallView, state?: string, scheme = 'vizez-app') {
  // An empty state counts as none. "connected" has no stage of its own, so the link opens the
  // plain sample.
  const name = encodeURIComponent(state || 'connected');
  return {
    line: lineIdentity(previewCallLine(state)),
    url: `${scheme}://qa-call?state=${name}&startedAt=${view.startedAt}`,
  };
}
