import { StyleSheet, View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import {
  Button,
  GroupedRow,
  GroupedSection,
  OutlinedTextField,
  SegmentedRow,
  T,
  type TextFieldProps,
} from '@/ui';
import { type OwnerHotline, useOwnerHotlineSettings } from './useOwnerHotlineSettings';

type PanelProps = {
  account: { id: string; name: string };
  cellVerificationId: string;
  sectionTitle: string;
};

const footer =
  'Call your Zandle line from your verified cell to reach your private assistant. From another phone, press star, enter your PIN, then pound. Three incorrect PINs lock the hotline for 15 minutes; ten failed attempts from other phones disable that access until you re-enable it here.';

/** Starts over for another account, or another verification of the cell. */
export function OwnerHotlineSettingsPanel({ cellVerificationId, ...panel }: PanelProps) {
  return <PanelBody key={JSON.stringify([panel.account.id, cellVerificationId])} {...panel} />;
}

function PanelBody({ account, sectionTitle }: Omit<PanelProps, 'cellVerificationId'>) {
  const hotline = useOwnerHotlineSettings(account.id, account.name);
  const { status, busy, error } = hotline;
  if (!status?.cellVerified) {
    return (
      <GroupedSection title={sectionTitle}>
        <GroupedRow
          first
          last
          title={busy ? 'Loading hotline…' : 'Hotline locked'}
          detail={error || 'Verify your cell in step 1 before choosing a PIN.'}
        />
      </GroupedSection>
    );
  }
  return (
    <GroupedSection title={sectionTitle} footer={footer}>
      <GroupedRow first title="Hotline PIN" detail={status.pinSet ? 'Set' : 'Not set'} />
      <GroupedRow
        title="Always ask for PIN"
        detail="Ask even when the carrier verifies your caller ID."
        toggle={{ value: hotline.alwaysAsk, onChange: hotline.setAlwaysAsk, disabled: !!busy }}
      />
      <SegmentedRow last>
        <PinForm hotline={hotline} />
      </SegmentedRow>
    </GroupedSection>
  );
}

function PinForm({ hotline }: { hotline: OwnerHotline }) {
  const { status, busy } = hotline;
  const disabled = busy !== null;
  return (
    <View style={styles.form}>
      <PinField
        aria-label="New six-digit hotline PIN"
        placeholder={status?.pinSet ? 'New PIN (optional)' : 'Six-digit PIN'}
        value={hotline.pin}
        editable={!disabled}
        onChangeText={hotline.setPin}
      />
      <PinField
        aria-label="Confirm hotline PIN"
        placeholder="Confirm PIN"
        value={hotline.repeatPin}
        editable={!disabled}
        onChangeText={hotline.setRepeatPin}
      />
      <T variant="footnote" color="labelSecondary">
        Without a PIN, only carrier-verified calls from your cell can reach your assistant when
        Always ask for PIN is off. Your private greeting uses your account name.
      </T>
      <StatusText error={hotline.error} notice={hotline.message} />
      <Button
        label={busy === 'save' ? 'Saving…' : 'Save hotline setting'}
        disabled={!hotline.canSave}
        onPress={() => void hotline.save()}
      />
      {status?.pinSet && status.otherVizezPinDisabled && (
        <Button
          secondary
          label="Re-enable PIN from other phones"
          disabled={disabled}
          onPress={() => void hotline.reenableOtherPhones()}
        />
      )}
      {status?.pinSet && (
        <Button
          secondary
          destructive
          label="Remove hotline PIN"
          disabled={disabled}
          onPress={() => void hotline.remove()}
        />
      )}
    </View>
  );
}

const PinField = (field: TextFieldProps) => (
  <OutlinedTextField
    {...field}
    secureTextEntry
    autoComplete="off"
    importantForAutofill="no"
    inputMode="numeric"
    maxLength={6}
  />
);

const styles = StyleSheet.create({ form: { flex: 1, gap: 12, paddingVertical: 8 } });
