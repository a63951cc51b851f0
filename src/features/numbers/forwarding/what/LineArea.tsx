/*
 * Shows the line that calls are forwarded to and lets the user pick another. Only whether the list
 * is open is kept here; the chosen line belongs to the caller and comes back through `line`. The
 * card opens and closes the list, and the list reports a pick by its id.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { formatVizezNumber, type WorkspaceLine } from '@/domain';
import { nameOverNumber } from '@/presentation';
import { GroupedRow, GroupedSection, T } from '@/ui';
import { Card, look, OptionalText, Row, RowGlyph, TextLink } from '../kit';
import { lineCard } from './whatWording';

type LineAreaProps = {
  line: WorkspaceLine;
  lines: readonly WorkspaceLine[];
  onChoose: (lineId: string) => void;
};

export function LineArea({ line, lines, onChoose }: LineAreaProps) {
  const [choosing, setChoosing] = useState(false);
  // Reports the pick and closes the list, also when the line already in use is tapped.
  function choose(lineId: string) {
    onChoose(lineId);
    setChoosing(false);
  }
  // With a single line there is nothing to choose, so the card gets no handler and leaves out its
  // link. With more, the same link opens and closes the list.
  return (
    <>
      <LineCard
        line={line}
        onChange={lines.length > 1 ? () => setChoosing(!choosing) : undefined}
      />
      {choosing && <LineChoice line={line} lines={lines} onChoose={choose} />}
    </>
  );
}

function LineCard({ line, onChange }: { line: WorkspaceLine; onChange?: () => void }) {
  return (
    <Card raised>
      <Row style={{ alignItems: 'flex-start' }}>
        <RowGlyph name="home" />
        <View style={{ flex: 1, gap: 2 }}>
          <OptionalText text={lineCard.eyebrow} />
          <T variant={look.lineNumber} weight={look.lineWeight}>
            {formatVizezNumber(line.number)}
          </T>
          <OptionalText text={lineCard.detail} variant={look.rowDetail} />
          {onChange && <TextLink label="Change number" onPress={onChange} />}
        </View>
      </Row>
    </Card>
  );
}

/**
 * The current line is matched by id, so it stays selected when the lines are loaded again as new
 * objects.
 */
function LineChoice({ line, lines, onChoose }: LineAreaProps) {
  return (
    <GroupedSection title="Forward to">
      {lines.map((choice, index) => (
        <GroupedRow
          key={choice.id}
          {...nameOverNumber(choice)}
          selected={choice.id === line.id}
          chevron={false}
          first={index === 0}
          last={index === lines.length - 1}
          onPress={() => onChoose(choice.id)}
        />
      ))}
    </GroupedSection>
  );
}
