/*
 * Draws the small parts of the call screens next to each other, fed by two sample views,
 * 'connected' and 'request-known'. The connected view is turned into a summary, and that summary
 * plus two copies with a recovery message go through both the pills and the accessories. Mute is
 * the one action that changes anything: it flips page state that all three summaries carry, so a
 * press on one sample reaches the others.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AssistantMark, PersonAvatar } from '@/features/call';
import { CallerHeader, WideHeader } from '@/features/call/header/WideHeader';
import { CallAccessory } from '@/features/call/minimized/CallAccessory';
import { OngoingCallPill } from '@/features/call/minimized/OngoingCallPill';
import { returnLabel, type OngoingCallSummary } from '@/features/call/minimized/ongoingCallSummary';
import {
  callPreviewReturn,
  previewCallView,
  previewOngoingCall,
} from '@/features/call/preview/previewCallView';
import { RightNowFit } from '@/features/call/recent/RightNowFit';
import { Example, KitPage } from '../KitPage';

const column = { flexDirection: 'column', alignItems: 'stretch', flexWrap: 'nowrap' } as const;

function nothing() {}

export default function CallPiecesPage() {
  // The initialiser function builds both views once, on mount, so the renders caused by muting
  // keep the same view objects. `as const` types the result as a pair, which the destructuring
  // relies on.
  const [[live, request]] = useState(
    () => [previewCallView('connected'), previewCallView('request-known')] as const,
  );
  const [muted, setMuted] = useState(false);
  const actions = { expand: nothing, mute: () => setMuted(!muted), end: nothing, recover: nothing };
  // `muted` is spread last, so the page's state wins over any value in the sample. The two
  // recovery summaries copy from this object and therefore follow the same toggle.
  const calm = { ...previewOngoingCall(live, callPreviewReturn(live).line), muted };
  const summaries: OngoingCallSummary[] = [
    calm,
    { ...calm, recovery: { message: 'Call end unconfirmed' } },
    {
      ...calm,
      recovery: {
        message: 'Call audio paused',
        action: { label: 'Resume audio', kind: 'playback' },
      },
    },
  ];
  return (
    <KitPage title="Call pieces">
      <Example title="Pills" style={column}>
        {summaries.map((summary, place) => (
          <OngoingCallPill key={place} summary={summary} actions={actions} />
        ))}
      </Example>
      <Example title="Accessories" style={column}>
        {summaries.map((summary, place) => (
          <CallAccessory
            key={place}
            summary={summary}
            actions={actions}
            inline={place === 1}
            label={returnLabel(summary)}
          />
        ))}
      </Example>
      <Example title="Headers for a wide pane" style={column}>
        <WideHeader view={live} onMinimize={nothing} />
        <WideHeader view={request} onMinimize={nothing} />
        <CallerHeader view={live} large clock />
        <CallerHeader view={request} stacked />
      </Example>
      <Example title="The right-now card in less and less room" style={column}>
        {[200, 140, 40].map((height) => (
          <View key={height} style={{ height }}>
            <RightNowFit turns={request.turns} onShowAll={nothing} />
          </View>
        ))}
      </Example>
      <Example title="Marks">
        <AssistantMark />
        <PersonAvatar name={live.identity.title} assistant />
      </Example>
    </KitPage>
  );
}
