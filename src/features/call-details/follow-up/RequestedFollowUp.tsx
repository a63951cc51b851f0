/*
 * Shows what a caller has asked for, in one of two forms. A callback becomes a row that dials the
 * number, and anything else is plain text with the number beneath it when there is one. Both say
 * that the details are unverified, since they come from the caller.
 */
import { View } from 'react-native';
import { formatNationalVizezNumber, type CallerFollowUpRequest } from '@/domain';
import { joinPresent } from '@/presentation';
import { useTokens } from '@/ui';
import { useWorkspaceActions } from '@/workspace';
import { ActionRow } from '../kit/sheetActions';
import { BodyText, Note } from '../kit/sheetTexts';
import { useCloseCallDetails } from '../presence/callDetailsNavigation';

type RequestedFollowUpProps = {
  requested: CallerFollowUpRequest;
  lineId: string;
  country: string | undefined;
  canCall: boolean;
};

/** What the caller asked the owner to do. */
export function RequestedFollowUp({ requested, lineId, country, canCall }: RequestedFollowUpProps) {
  const { space } = useTokens();
  const { callContact } = useWorkspaceActions();
  const close = useCloseCallDetails();
  const shown = (number: string) => formatNationalVizezNumber(number, country);

  // Narrows the union: `name` and `number` are read for a callback, `text` and `callbackNumber`
  // otherwise.
  if (requested.kind === 'callback') {
    const { name, number } = requested;
    // The press closes the sheet first and hands it the call to place, which runs in a later turn.
    return (
      <View>
        <ActionRow
          glyph="call"
          onceSeen
          label={joinPresent([joinPresent(['Call back', name], ' '), shown(number)])}
          disabled={!canCall}
          onPress={() => close(() => callContact(number, lineId))}
        />
        <Note>Requested by the caller. Name and number are not verified.</Note>
      </View>
    );
  }
  return (
    <View style={{ gap: space.xxs }}>
      <BodyText>{requested.text}</BodyText>
      {requested.callbackNumber && <BodyText>{shown(requested.callbackNumber)}</BodyText>}
      <Note>Requested by the caller. Not verified.</Note>
    </View>
  );
}
