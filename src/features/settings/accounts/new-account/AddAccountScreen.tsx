/*
 * Shows the form for a new account: a choice between family and business, a name, a preview of a
 * call, and a fixed foot with the privacy note and the create button. The state and the creation
 * itself live in useNewAccount; this screen only passes values down and events back. Kind and name
 * also feed the preview, the note and the button's label, so all of them follow the typing.
 */
import { Stack } from 'expo-router';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PageColumn, ReadableWidth, StatusText } from '@/features/settings-kit';
import { accountKinds, createLabel, newAccountPrivacy } from '@/presentation';
import {
  Foot,
  Glyph,
  GlyphButton,
  NativeAction,
  OutlinedTextField,
  T,
  useLargeRows,
  useTokens,
} from '@/ui';
import { longestName } from '../account-page/accountSettingsActions';
import { closingHeader } from '../../pagePieces';
import { CallPreview } from './CallPreview';
import { KindCard } from './KindCard';
import { useNewAccount } from './useNewAccount';

const header = closingHeader('Close');

export function AddAccountScreen() {
  const { colors, space } = useTokens();
  // Added to the foot's own padding, so that the create button stays clear of the system's bar at
  // the bottom edge.
  const { bottom } = useSafeAreaInsets();
  // A busy button shows that it is loading rather than disabled: it is disabled only when the form
  // is neither ready nor busy.
  const { kind, name, ready, busy, ...form } = useNewAccount();
  // Shared by the create button and the keyboard's done key. The promise is dropped, as the
  // outcome reaches the screen through busy, form.error and form.checking.
  const create = () => void form.create();
  // With large rows the two cards stand below each other, and each card is told so to suit its own
  // layout.
  const stacked = useLargeRows();
  return (
    <ReadableWidth>
      <Stack.Screen options={header} />
      <PageColumn page="background">
        <View
          role="radiogroup"
          style={{ flexDirection: stacked ? 'column' : 'row', gap: space.md }}
        >
          {(['family', 'business'] as const).map((card) => (
            <KindCard
              key={card}
              kind={card}
              selected={card === kind}
              stacked={stacked}
              onSelect={() => form.choose(card)}
            />
          ))}
        </View>
        <View style={{ gap: space.sm }}>
          <NameField kind={kind} name={name} onName={form.setName} onDone={create} />
          <StatusText
            error={form.error}
            notice={
              form.checking ? 'The connection broke. Checking whether it was created.' : undefined
            }
          />
        </View>
        <CallPreview kind={kind} name={name} />
      </PageColumn>
      <View style={{ gap: space.md, padding: space.lg, paddingBottom: bottom + space.lg }}>
        <Foot />
        <View style={{ flexDirection: 'row', gap: space.md }}>
          <Glyph name="lock" filled size={18} color={colors.labelSecondary} />
          <T variant="bodySmall" color="labelSecondary" style={{ flex: 1 }}>
            {newAccountPrivacy(name, kind)}
          </T>
        </View>
        <NativeAction
          label={createLabel(name, kind)}
          size="m"
          fill
          loading={busy}
          disabled={!ready && !busy}
          onPress={create}
        />
      </View>
    </ReadableWidth>
  );
}

type NameFieldProps = {
  /**
   * Has to be a key of accountKinds, because the placeholder is looked up there and changes with
   * the chosen kind.
   */
  kind: keyof typeof accountKinds;
  name: string;
  onName: (name: string) => void;
  onDone: () => void;
};

/**
 * The field keeps no text of its own: typing and the clear button both go through onName, the
 * latter with ''. The clear button is there only while there is something to clear.
 */
function NameField({ kind, name, onName, onDone }: NameFieldProps) {
  return (
    <OutlinedTextField
      label="Name"
      autoFocus
      maxLength={longestName}
      autoCapitalize="words"
      placeholder={accountKinds[kind].placeholder}
      returnKeyType="done"
      value={name}
      onChangeText={onName}
      onSubmitEditing={onDone}
      trailing={
        name ? (
          <GlyphButton label="Clear name" glyph="cancel" onPress={() => onName('')} />
        ) : undefined
      }
    />
  );
}
