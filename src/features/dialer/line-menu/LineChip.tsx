/*
 * Puts the chosen line's name in a button that opens a menu of lines and capture settings. The
 * lines and the selection are read from the dial state, and choices leave through the given
 * actions. Picking a line closes the menu, while the capture rows leave it open.
 */
import { useState } from 'react';
import {
  actionHeight,
  DropdownMenu,
  MaterialButton,
  MenuDivider,
  useDisplayScale,
  useTokens,
} from '@/ui';
import type { CallChoices } from '../dial/callChoices';
import { useCallingLines } from '../dial/dialState';
import { CaptureRows, LineRows } from './choiceRows';
import { LineFace } from './LineFace';
import { lineLabel, spokenLineChoice } from './lineWording';
import { MenuGlyph } from './MenuGlyph';

/** The assistant call's line and capture choices, in its title bar. */
export function LineChip({ actions, notes }: { actions: CallChoices; notes: boolean }) {
  const { material, touchTarget } = useTokens();
  const { selected: line } = useCallingLines();
  const [open, setOpen] = useState(false);

  // The menu closes in either case, but picking the line already selected sends no action. With no
  // line selected the id compared is undefined, so a pick always goes through.
  function chooseLine(lineId: string) {
    setOpen(false);
    if (lineId !== line?.id) actions.chooseLine(lineId);
  }

  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      style={{ minHeight: touchTarget, maxWidth: '40%', justifyContent: 'center' }}
      anchor={
        <MaterialButton
          accessibilityLabel={spokenLineChoice(line)}
          colors={{ container: material.surfaceContainerHigh, content: material.onSurface }}
          minHeight={actionHeight('s', useDisplayScale())}
          onPress={() => setOpen(true)}
          style={{ gap: 6, paddingStart: 12, paddingEnd: 8 }}
        >
          <LineFace line={line} label={lineLabel(line)} />
          <MenuGlyph open={open} size={18} label="Choose line" />
        </MaterialButton>
      }
    >
      <LineRows onChoose={chooseLine} />
      <MenuDivider />
      <CaptureRows actions={actions} notes={notes} />
    </DropdownMenu>
  );
}
