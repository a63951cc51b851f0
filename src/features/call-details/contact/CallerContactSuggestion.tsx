/*
 * Shows a contact suggested by a call's intake and takes it through review: the suggestion, then
 * an editable draft, then the saved contact with an offer to open the device's editor. The stage
 * isn't kept here but follows from `draft` and `saved` in the session's snapshot. A press updates
 * the session, and its subscription renders the next stage. Height changes of the outer view go to
 * an expansion helper, which can ask a surrounding list to scroll when the form opens.
 */
import { useCallback, useContext, useEffect, useRef, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { callerContactSuggestion } from '@/domain';
import type { CallIntake } from '@/presentation';
import { Button } from '@/ui';
import type { CallerContactReviewSession } from '@/workspace';
import { Section } from '../kit/Section';
import { BodyText, Note } from '../kit/sheetTexts';
import { ContactDraftForm, nameAndNumber } from './ContactDraftForm';
import type { OpenContactEditor } from './contactEditor';
import { isLocked, openDeviceEditor, type KnownContacts, type SaveContact } from './contactReview';
import {
  DetailExpansionContext,
  useCallerContactExpansion,
  useContactReviewLayout,
} from './reviewLayout';

type CallerContactSuggestionProps = KnownContacts & {
  session: CallerContactReviewSession;
  intake: CallIntake;
  connected: boolean;
  onSave: SaveContact;
  openEditor?: OpenContactEditor;
};

/** Offers what a caller said of themselves as a contact. All of its state is the session's. */
export function CallerContactSuggestion({
  intake,
  openEditor,
  ...form
}: CallerContactSuggestionProps) {
  const { session, connected } = form;
  // The session lives outside React, so the review stands when this component unmounts and is
  // picked up again by the next one given the same session.
  const review = useSyncExternalStore(session.subscribe, session.getSnapshot);
  const { draft, saved, message } = review;
  const { element, expansion } = useRoomForDraft(session, draft !== undefined);
  const suggestion = callerContactSuggestion(intake);
  // This return has to stay below the hooks, which must run in the same order at each render. A
  // draft or a saved contact keeps the section up even if the intake no longer gives a suggestion.
  if (!suggestion && !draft && !saved) return null;

  function beginReview() {
    // Reads the session afresh because a press can arrive before the render that would have hidden
    // or disabled the button. Without this, a second start could replace a draft already being
    // edited.
    const now = session.getSnapshot();
    if (!suggestion || isLocked(now) || now.saved) return;
    // Armed before the draft is set, so that the growth caused by the form is the one scrolled
    // for.
    expansion.reveal();
    const { name, number } = suggestion;
    session.update({ draft: { name, number }, acceptNumberMatch: false, message: '' });
  }

  return (
    <View
      ref={element}
      role="group"
      aria-label="Caller contact suggestion"
      onLayout={({ nativeEvent }) => expansion.laidOut(nativeEvent.layout.height)}
    >
      <Section title="Suggested contact">
        <Note>
          Source: caller-provided name and callback collected by your assistant. Identity is
          unverified.
        </Note>
        {!saved && (
          <Note>
            {suggestion?.callbackConfirmed
              ? 'The caller confirmed this callback number.'
              : 'The caller has not confirmed this callback number.'}
          </Note>
        )}
        {suggestion && !draft && !saved && (
          <>
            <BodyText>{nameAndNumber(suggestion.name, suggestion.number)}</BodyText>
            <Button
              secondary
              label="Review suggested contact"
              disabled={!connected || review.uncertain}
              onPress={beginReview}
            />
          </>
        )}
        {draft && <ContactDraftForm {...form} review={review} draft={draft} />}
        {saved && openEditor && !review.deviceSaved && (
          <>
            <Note>
              Open the system editor to review again and choose Save or Cancel. It may offer an
              existing matching contact.
            </Note>
            <Button
              secondary
              label="Open device contact editor"
              disabled={review.busy}
              onPress={() => openDeviceEditor(session, openEditor)}
            />
          </>
        )}
        {message ? (
          <Note alert={!saved} aria-live="polite">
            {message}
          </Note>
        ) : null}
        {!connected && !saved && <Note>Reconnect to save a reviewed contact.</Note>}
      </Section>
    </View>
  );
}

/** Tells the screen and the list around the suggestion, where they care, that a draft is open. */
function useRoomForDraft(session: CallerContactReviewSession, open: boolean) {
  const element = useRef<View>(null);
  const scrollFor = useContext(DetailExpansionContext);
  // The view is looked up when the growth happens, since the ref is still null while first
  // rendering. With no provider above, there is nothing to scroll and nothing to call off.
  const reveal = useCallback((growth: number) => scrollFor?.(growth, element.current), [scrollFor]);
  const expansion = useCallerContactExpansion(session, reveal);
  useContactReviewLayout(open);
  // Closing the draft or unmounting runs `cancel`. While closed no cleanup is registered, so the
  // request that `beginReview` has just armed survives the change to open.
  useEffect(() => (open ? expansion.cancel : undefined), [open, expansion]);
  return { element, expansion };
}
