/*
 * Offers an English translation of a call's transcript and shows it below the row once it arrives.
 * It is kept only in this component's state, so it goes when the component does. A failure becomes
 * an offer to retry, which is withdrawn on leaving.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { failureMessage, type LiveCallRecord } from '@/domain';
import { useLatestHandler, useOneAtATime, useStillShown } from '@/state';
import { offerRetry, useTokens, withdrawRetry } from '@/ui';
import { useVizezActions } from '@/workspace';
import { ActionRow } from '../kit/sheetActions';
import { BodyText, Note } from '../kit/sheetTexts';

export function TranscriptTranslation({ call }: { call: LiveCallRecord }) {
  const { colors, radius, space } = useTokens();
  const { translate } = useVizezActions();
  const { busy, run } = useOneAtATime();
  // A later attempt that fails leaves the translation already shown in place.
  const [english, setEnglish] = useState<string>();
  const choice = `translation:${call.id}`;
  const stillShown = useStillShown();
  // Away from the transcript there is no place for a translation, nor use in trying again.
  useEffect(() => () => withdrawRetry(choice), [choice]);

  // The type is written out because `start` refers to itself, as the action to retry, and could
  // not be inferred.
  const start: () => void = useLatestHandler(async () => {
    const { transcript, transcriptSegments = [] } = call;
    // A blank transcript falls back on the segments, one line for each, without speaker names.
    const text = transcript.trim() || transcriptSegments.map((segment) => segment.text).join('\n');
    try {
      await run(async () => setEnglish(await translate(text, 'English')));
    } catch (error) {
      const failure = failureMessage(error, 'Could not translate this call.');
      // The failure may come after the view has gone. Its cleanup has then already run, and
      // nothing here would withdraw a new offer.
      if (stillShown()) offerRetry(failure, start, choice);
    }
  });

  return (
    <>
      <ActionRow
        glyph="translate"
        label={busy ? 'Translating…' : 'Translate to English'}
        accessibilityLabel="Translate transcript to English"
        disabled={busy}
        onPress={start}
      />
      {english ? (
        <View
          style={{
            gap: space.xs,
            padding: space.lg,
            borderRadius: radius.turn,
            backgroundColor: colors.fillSecondary,
          }}
        >
          <Note>English translation</Note>
          <BodyText>{english}</BodyText>
        </View>
      ) : null}
    </>
  );
}
