/*
 * Draws the card for the number that calls will forward to, whatever point the line has reached.
 * The line's kind decides the detail text and whether a number or a loading indicator shows, and
 * the same pieces are joined into one spoken text. The change action appears only when the caller
 * passes onChange.
 */
import { View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { joinPresent } from '@/presentation';
import { LoadingIndicator, spokenAs } from '@/ui';
import { LineMarkTile } from '../cards/marks';
import { CardRow, NumberTexts, SetupCard } from '../cards/SetupCard';
import { TextAction } from '../cards/TextAction';
import type { SetupPath } from '../progress/progressRecord';
import { setupType } from '../steps/setupType';
import { givenNumber, type GivenLine } from './givenLine';

type LineCardProps = { line: GivenLine; path: SetupPath | undefined; onChange?: () => void };

const caption = 'Calls forward to';

/**
 * lineDetail looks these up by the order's state, so each state that an ordered line can have
 * needs an entry.
 */
const orderDetails = {
  activating: 'Activating · Updates here when it’s ready',
  failed: 'Couldn’t activate this number',
  uncertain: 'Activation needs checking',
};

export function LineCard({ line, path, onChange }: LineCardProps) {
  // Undefined for a line without a number yet, which brings up the loading indicator and leaves
  // the number out of the spoken text.
  const number = givenNumber(line);
  const detail = lineDetail(line, path);
  const spoken = joinPresent([caption, number && formatVizezNumber(number), detail], ', ');
  // Both 'failed' and 'uncertain' orders get the warning colour; an order still activating does
  // not.
  const troubled = line.kind === 'ordered' && line.state !== 'activating';
  return (
    <SetupCard>
      <CardRow>
        {number ? (
          <LineMarkTile label="Personal" number={number} />
        ) : (
          <LoadingIndicator size="small" label="Finding a number" />
        )}
        <NumberTexts
          {...spokenAs(spoken)}
          caption={caption}
          number={number}
          numberVariant={setupType.lineNumber}
          detail={detail}
          detailColor={troubled ? 'warning' : undefined}
        />
      </CardRow>
      {onChange && (
        <View style={{ marginStart: 56, marginBottom: -8 }}>
          <TextAction label="Change number" onPress={onChange} />
        </View>
      )}
    </SetupCard>
  );
}

function lineDetail(line: GivenLine, path: SetupPath | undefined): string {
  if (line.kind === 'ordered') return orderDetails[line.state];
  if (line.kind === 'finding') return 'Getting your Zandle line ready…';
  // Offers and working lines both end here, so an offer is already described as the Zandle line
  // before it is bought.
  return path === 'move'
    ? 'Your Zandle line while your number moves. Callers keep dialing your number.'
    : 'Your Zandle line. Callers keep dialing your number.';
}
