/*
 * Shows where the owner's own cell number stands and, unless the card is the last, what links it
 * to the card below. The state is worked out from the setup choices, the forwarding of the lines
 * and the port orders. ReadyStep uses the same hook for its headings, so heading and card agree as
 * long as both get the same choices.
 */
import { View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { useForwardingHere } from '@/features/numbers';
import { spokenAs, T, useTokens } from '@/ui';
import { useVizezShallow, useVizezState } from '@/workspace';
import { CellMarkTile } from '../cards/marks';
import { CardRow, NumberTexts, SetupCard } from '../cards/SetupCard';
import { portFor } from '../move/moveWording';
import type { SetupChoices } from '../progress/progressRecord';
import { carrierName } from '../steps/setupNumbers';
import { setupType } from '../steps/setupType';
import { CardLink } from './CardLink';
import { forwardingUnfinished, readyCell, type CellState } from './readyCell';
import { cellLine } from './readyWording';

export function useCellState(choices: SetupChoices): CellState | undefined {
  // The selector builds a new object on each run, so its fields are compared one by one instead of
  // the object itself.
  const { lines, ports } = useVizezShallow((vizez) => ({
    lines: vizez.lines,
    ports: vizez.portOrders,
  }));
  return readyCell(choices, useForwardingHere(lines), ports);
}

export function ReadyCellCard({ choices, last }: { choices: SetupChoices; last?: boolean }) {
  const { cell } = choices;
  const state = useCellState(choices);
  const losingCarrier = useVizezState(({ portOrders }) =>
    cell ? portFor(portOrders, cell)?.losingCarrier : undefined,
  );
  // Nothing is drawn without a cell or a state for it. The hooks above must run first on every
  // render.
  if (!state || !cell) return null;
  // The carrier chosen in the setup comes first, then the one named in the transfer. With neither,
  // the caption is just "Cell number".
  const carrier = carrierName(choices.carrier) ?? losingCarrier;
  const caption = carrier ? `Cell number · ${carrier}` : 'Cell number';
  const line = cellLine(state, carrier);
  return (
    <>
      <SetupCard {...spokenAs(`${caption}, ${formatVizezNumber(cell)}. ${line}`)}>
        <CardRow>
          <CellMarkTile />
          <NumberTexts
            caption={caption}
            number={cell}
            detail={line}
            detailColor={forwardingUnfinished(state) ? 'warning' : undefined}
          />
        </CardRow>
      </SetupCard>
      {!last && <ForwardingLink state={state} />}
    </>
  );
}

/**
 * Keyed by the condition of the forwarding state. A forwarding without a condition is shown and
 * spoken as "Forwarding" alone.
 */
const conditions = { every: 'Every call', missed: 'Calls you miss' };

function ForwardingLink({ state }: { state: CellState }) {
  const { colors, space } = useTokens();
  // Without forwarding no call passes from one card to the next, so a plain gap takes the place of
  // the link.
  if (state.kind !== 'forwarding') return <View style={{ height: space.md }} />;
  const detail = state.condition && conditions[state.condition];
  return (
    <CardLink
      {...spokenAs(detail ? `Forwarding, ${detail}` : 'Forwarding')}
      color={colors.separator}
    >
      <T variant={setupType.caption} weight="600" color="labelSecondary">
        Forwarding
      </T>
      {detail && (
        <T variant={setupType.detail} color="labelSecondary">
          {detail}
        </T>
      )}
    </CardLink>
  );
}
