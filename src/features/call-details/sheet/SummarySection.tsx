/*
 * Shows how a call turned out, as a summary, a headline and a note, each of which may be missing.
 * `callOutcome` chooses the words; this component only lays them out.
 */
import { View } from 'react-native';
import type { PresentedCall } from '@/presentation';
import { spokenAs, T, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';
import { BodyText, CallNote } from '../kit/sheetTexts';
import { sheetType } from '../kit/sheetType';
import { callOutcome } from './callOutcome';

export function SummarySection({ call }: { call: PresentedCall }) {
  const { space } = useTokens();
  // The wording depends on the connection: a call in progress reads differently when its state
  // can't be current.
  const online = useVizezState((vizez) => vizez.connected);
  const { summary, headline, note, alert } = callOutcome(call, online);
  if (!summary && !headline && !note) return null;
  // The group role and its label come with a headline; otherwise both are undefined.
  return (
    <View role={headline && 'group'} aria-label={headline?.spoken} style={{ gap: space.xs }}>
      {summary && (
        <View {...spokenAs(`Call summary: ${summary}`)}>
          <BodyText color="assistant" italic>
            {summary}
          </BodyText>
        </View>
      )}
      {headline && (
        <T variant={sheetType.strong} weight="600" color={headline.tone}>
          {headline.text}
        </T>
      )}
      {note ? <CallNote alert={alert}>{note}</CallNote> : null}
    </View>
  );
}
