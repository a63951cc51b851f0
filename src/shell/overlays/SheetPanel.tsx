import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWorkspace, type WorkspaceSheet } from '@/data/WorkspaceProvider';
import { NumberShortlistDock } from '@/numbers/NumberShortlistDock';
import type { NumberSheetSelection } from '@/numbers/useNumberSheetSelection';
import { DynamicText, useReducedMotion, useTheme } from '@/ui';
import { SheetHeader } from '../SheetHeader';
import { SheetContent } from './SheetContent';

type SheetPanelProps = {
  sheet: WorkspaceSheet;
  title: string;
  selection: NumberSheetSelection;
};

/** A sheet from its handle to its foot. */
export function SheetPanel({ sheet, title, selection }: SheetPanelProps) {
  const { s } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { close, formError, numberDraft, setSheetScroll } = useWorkspace();
  const { numberSelection, reviewQuote, shortlistExpanded } = selection;
  const choosing = sheet === 'number' && !reviewQuote;
  const fills = sheet === 'port' || Boolean(reviewQuote);
  return (
    <>
      <View style={s.sheetHandle} />
      <SheetHeader title={title} onClose={close} />
      <ScrollView
        ref={setSheetScroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          s.sheetBody,
          { paddingBottom: Math.max(24, bottom + 16), flexGrow: fills ? 1 : undefined },
        ]}
      >
        <SheetContent sheet={sheet} numberSelection={numberSelection} />
        {/* The number sheet tells of its failures where they happened. */}
        {formError && sheet !== 'number' && <FormError>{formError}</FormError>}
      </ScrollView>
      {choosing && numberDraft.shortlist.length > 0 && (
        <NumberShortlistDock expanded={shortlistExpanded} selection={numberSelection} />
      )}
    </>
  );
}

/** Scrolls into view as soon as it has a place. */
function FormError({ children }: { children: string }) {
  const { s } = useTheme();
  const { sheetScroll } = useWorkspace();
  const animated = !useReducedMotion();
  return (
    <DynamicText
      role="alert"
      style={s.errorText}
      onLayout={() => sheetScroll.current?.scrollToEnd({ animated })}
    >
      {children}
    </DynamicText>
  );
}
