/*
 * Puts the texting terms before the person and lets them either agree or sign out. Terms,
 * connection and actions are all taken from the personal account, so the form works the same while
 * another account is shown. The text scrolls, while the error and both buttons stay in a footer
 * below it. Accepting sends the version of the terms that were on screen.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { senderTermsSmsDisclosure } from '@/domain';
import {
  PolicyLink,
  privacyPolicyUrl,
  smsPolicyUrl,
  StatusText,
  termsPolicyUrl,
} from '@/features/settings-kit';
import { appIdentity } from '@/platform/appIdentity';
import { Button, DynamicText, useTheme } from '@/ui';
import { personalOf, useVizezActions, useVizezState, useWorkspaceSelector } from '@/workspace';
import { SetupModal } from './SetupModal';
import { useAnswer } from './useAnswer';

/** The terms of texting are the person's own, whichever account is shown. They agree, or sign out. */
export function SenderTermsSetup() {
  // The workspace decides when the terms are due; this component keeps no flag of its own, so
  // agreeing has to change that state for the modal to close.
  const visible = useWorkspaceSelector((workspace) => workspace.senderTermsSetupVisible);
  return (
    <SetupModal visible={visible} label={`${appIdentity.displayName} terms`} form="page">
      <TermsForm />
    </SetupModal>
  );
}

function TermsForm() {
  const { c, s } = useTheme();
  // The footer's bottom padding is the larger of this inset and 16: an inset of 34 gives 34, and
  // an inset of 0 gives 16.
  const { bottom } = useSafeAreaInsets();
  const terms = useVizezState((vizez) => personalOf(vizez).senderTerms);
  // Agreeing needs this connection, but signing out does not, so a person who is offline still has
  // a way out of the modal.
  const connected = useVizezState((vizez) => personalOf(vizez).connected);
  // Bound to 'personal' to match the state read above; actions for the shown account could record
  // the agreement in the wrong place.
  const { acceptSenderTerms, signOut } = useVizezActions('personal');
  // One answer state serves both buttons, so each is disabled while the other's action is running.
  const { busy, error, answer } = useAnswer('Could not save your choice. Try again.');
  // Without terms there is no attestation to show and no version to accept, so the form stays
  // empty. The check follows the hooks, which have to run on each render.
  if (!terms) return null;
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[s.sheetBody, { paddingTop: 24 }]}
      >
        <DynamicText role="heading" style={s.sheetTitle}>
          Before you use ZerozoZadir
        </DynamicText>
        <DynamicText style={s.body}>
          {`Please read the ${appIdentity.displayName} terms and privacy policy. Text people you know. The first text to a number that isn’t in your contacts includes “Reply STOP to opt out”.`}
        </DynamicText>
        <DynamicText style={[s.body, { color: c.text, fontWeight: '600' }]}>
          By tapping Agree and continue, you confirm:
        </DynamicText>
        <DynamicText style={s.body}>{terms.attestation}</DynamicText>
        <DynamicText style={s.body}>{senderTermsSmsDisclosure}</DynamicText>
        <View>
          <PolicyLink label="Terms and acceptable use" url={termsPolicyUrl} />
          <PolicyLink label="Privacy policy" url={privacyPolicyUrl} />
          <PolicyLink label="SMS program" url={smsPolicyUrl} />
        </View>
      </ScrollView>
      <View
        style={[styles.footer, { borderTopColor: c.border, paddingBottom: Math.max(16, bottom) }]}
      >
        {/* Beside the buttons: at the end of the terms it could be scrolled out of sight. */}
        <StatusText error={error} />
        <Button
          fill
          onceSeen
          label={busy ? 'Saving…' : 'Agree and continue'}
          disabled={busy || !connected}
          onPress={() => answer(() => acceptSenderTerms(terms.version))}
        />
        <View style={{ alignSelf: 'center' }}>
          <Button quiet onceSeen label="Sign out" disabled={busy} onPress={() => answer(signOut)} />
        </View>
      </View>
    </>
  );
}

/**
 * The hairline marks the footer off from the terms that scroll behind its upper edge; its colour
 * comes from the theme and is set where the footer is drawn.
 */
const styles = StyleSheet.create({
  footer: {
    gap: 8,
    paddingHorizontal: 22,
    paddingTop: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
