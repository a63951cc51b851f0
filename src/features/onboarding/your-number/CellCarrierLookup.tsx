/*
 * Turns the carrier lookup for a cell into one of three views: a checking notice, a card with the
 * carrier, or chips to choose from. The answer is derived anew on each render, and its carrier is
 * reported to the parent through onCarrier. An early answer is submitted once, as soon as the
 * checking ends.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CheckingCarrier, useNumberCarrier } from '@/features/numbers';
import { spokenAs, T } from '@/ui';
import { CellMarkTile } from '../cards/marks';
import { CardRow, SetupCard } from '../cards/SetupCard';
import { TextAction } from '../cards/TextAction';
import { carrierName } from '../steps/setupNumbers';
import { setupType } from '../steps/setupType';
import {
  answeredCarrier,
  carrierAnswer,
  lookupChips,
  overdueAnswer,
  whenOverdue,
  type CarrierAnswer,
} from './carrierAnswer';
import { CarrierAsk } from './CarrierAsk';

type LookupProps = {
  cell: string;
  /** What the owner said before the number was verified. It holds over what the lookup finds. */
  early: string;
  onCarrier: (carrier: string | undefined) => void;
};

/** Finds the carrier of one cell, and asks where it can't. Another cell needs another `key`. */
export function CellCarrierLookup({ cell, early, onCarrier }: LookupProps) {
  const { value, error, select, selectionError } = useNumberCarrier(cell);
  // Never set back, but it matters only while the answer is 'checking', so a late result still
  // replaces the question.
  const [overdue, setOverdue] = useState(false);
  const [changing, setChanging] = useState(false);
  const answer = overdueAnswer(carrierAnswer(value, Boolean(error)), overdue);
  const checking = answer.kind === 'checking';
  const carrier = answeredCarrier(answer);

  async function choose(id: string) {
    // If the selection fails, the chips stay open with the error, ready for another try.
    setChanging(!(await select(id)));
  }

  // A ref outlives a return to 'checking', so the early answer can't go in twice and overwrite a
  // later choice.
  const earlyTaken = useRef(false);
  const takeEarly = useEffectEvent(() => {
    if (!early || earlyTaken.current) return;
    earlyTaken.current = true;
    void choose(early);
  });
  // Being overdue ends the checking too, so an early answer waits ten seconds at most.
  useEffect(() => {
    if (!checking) takeEarly();
    return whenOverdue(checking, () => setOverdue(true));
  }, [checking]);
  // Undefined is reported as well, so the parent doesn't hold on to a carrier that no longer
  // applies.
  useEffect(() => onCarrier(carrier), [carrier, onCarrier]);

  if (checking) return <CheckingCarrier />;
  if (carrier && !changing)
    return <CarrierCard answer={answer} onChange={() => setChanging(true)} />;
  return (
    <CarrierAsk
      chips={lookupChips(cell, value?.candidates ?? [])}
      value={carrier ?? ''}
      onChange={(id) => void choose(id)}
      error={selectionError}
    />
  );
}

function CarrierCard({ answer, onChange }: { answer: CarrierAnswer; onChange: () => void }) {
  const name = carrierName(answer.carrierId) ?? 'Other';
  const title = answer.kind === 'detected' ? `${name} · detected` : name;
  return (
    <SetupCard>
      <CardRow>
        <CellMarkTile />
        <View {...spokenAs(`Carrier, ${title}`)} style={{ flex: 1, minWidth: 0 }}>
          <T variant={setupType.caption} color="labelSecondary">
            Carrier
          </T>
          <T variant={setupType.cardTitle}>{title}</T>
        </View>
        <View>
          <TextAction label="Change" spoken="Change carrier" onPress={onChange} />
        </View>
      </CardRow>
    </SetupCard>
  );
}
