/*
 * Lays out one sheet: handle, header, scrolling body and, for the number sheet, a shortlist dock
 * below the body. It passes the selection from SheetHost on to the content and the dock, so both
 * work on the same choice. The ScrollView is registered with the workspace, through which
 * FormError reaches it to bring a failure into view.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ContactCreateHeader } from '@/features/contacts/new-contact/ContactCreateHeader';
import { useWorkspaceActions, useWorkspaceSelector, type WorkspaceSheet } from '@/workspace';
import { NumberShortlistDock } from '@/features/numbers/sheet/NumberShortlistDock';
import { useNumberSheetChrome } from '@/features/numbers/sheet/useNumberSheetChrome';
import type { NumberSheetSelection } from '@/features/numbers/sheet/useNumberSheetSelection';
import { DynamicText, useReducedMotion, useTheme } from '@/ui';
import { SheetHeader } from '@/ui';
import { SheetContent } from './SheetContent';

type SheetPanelProps = {
  sheet: WorkspaceSheet;
  title: string;
  selection: NumberSheetSelection;
};

/** A sheet from its handle to its foot. */
export function SheetPanel({ sheet, title, selection }: SheetPanelProps) {
  const { s } = useTheme();
  // The body's bottom padding is at least 24: an inset of 0 gives 24, while an inset of 34 gives
  // 50.
  const { bottom } = useSafeAreaInsets();
  const { close, setSheetScroll } = useWorkspaceActions();
  const formError = useWorkspaceSelector((workspace) => workspace.formError);
  const hasShortlist = useWorkspaceSelector(({ numberDraft }) => numberDraft.shortlist.length > 0);
  // Tells whether the number sheet shows the failure itself; if so, the panel leaves out its own
  // alert and the message isn't told twice.
  const { failureShownInPanel } = useNumberSheetChrome(title);
  const { numberSelection, reviewQuote, shortlistExpanded } = selection;
  // The dock belongs to choosing numbers. It goes as soon as a quote is under review, even if the
  // shortlist still has entries.
  const choosing = sheet === 'number' && !reviewQuote;
  // These bodies grow to at least the height of the scroll area, so short content can still spread
  // over it. Others stay as tall as what they hold.
  const fills = sheet === 'port' || Boolean(reviewQuote);
  return (
    <>
      <View style={s.sheetHandle} />
      {sheet === 'add-contact' ? (
        <ContactCreateHeader title={title} onCancel={close} />
      ) : (
        <SheetHeader title={title} onClose={close} />
      )}
      <ScrollView
        ref={setSheetScroll}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[
          s.sheetBody,
          { paddingBottom: Math.max(24, bottom + 16), flexGrow: fills ? 1 : undefined },
        ]}
      >
        <SheetContent sheet={sheet} numberSelection={numberSelection} />
        {formError && !failureShownInPanel && <FormError>{formError}</FormError>}
      </ScrollView>
      {choosing && hasShortlist && (
        <NumberShortlistDock expanded={shortlistExpanded} selection={numberSelection} />
      )}
    </>
  );
}

/** Scrolls into view as soon as it has a place. */
function FormError({ children }: { children: string }) {
  const { s } = useTheme();
  // The ref is read when the layout event arrives, and the `?.` covers the case that no ScrollView
  // is attached.
  const sheetScroll = useWorkspaceSelector((workspace) => workspace.sheetScroll);
  // With reduced motion the body still moves to the error, but in one jump.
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
