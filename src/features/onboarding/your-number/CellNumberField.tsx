/*
 * Shows the field for the cell number and, until the number is verified, the country it is read
 * in. Both values belong to the form: an edit is read by typedNumber and handed back to it. While
 * the form is busy or loading, the field can't be edited and a chosen country is dropped.
 */
import { useMemo, useRef } from 'react';
import { View } from 'react-native';
import { useNumberInput } from '@/features/contacts';
import { dialingCountries } from '@/features/dialer';
import { typedNumber } from '@/presentation';
import {
  Glyph,
  GroupedRow,
  MenuView,
  OutlinedTextField,
  useTokens,
  type MenuViewHandle,
} from '@/ui';
import { MarkTile } from '../cards/marks';
import type { YourNumber } from './useYourNumber';

export function CellNumberField({ form }: { form: YourNumber }) {
  const { space } = useTokens();
  const { phase, country, chooseCountry } = form;
  const disabled = form.busy !== undefined || phase.kind === 'loading';
  // A new value of fills remounts the field, so its input starts again from the form's text. It
  // must not change with ordinary typing, or the field would lose the focus at each key.
  return (
    <View style={{ gap: space.lg }}>
      {phase.kind !== 'verified' && (
        <CountryCell country={country} onChange={(code) => !disabled && chooseCountry(code)} />
      )}
      <NumberField key={form.fills} form={form} editable={!disabled} />
    </View>
  );
}

function NumberField({ form, editable }: { form: YourNumber; editable: boolean }) {
  const { colors, space } = useTokens();
  const { phase, country, national, edit } = form;
  const verified = phase.kind === 'verified';
  // Only a number taken over from the sign-in gets the longer note.
  const note = verified && phase.how === 'sign-in' ? 'Verified when you signed in' : 'Verified';
  // The form and the input both get the result of typedNumber, so the kept text and the shown text
  // can't drift apart.
  const number = useNumberInput(national, (change) => {
    const typed = typedNumber(change, country);
    edit(country, typed.text);
    return typed;
  });
  return (
    <OutlinedTextField
      {...number}
      label="Cell number"
      placeholder={country === 'US' ? '(415) 555-0134' : 'Number'}
      keyboardType="phone-pad"
      autoComplete="tel"
      editable={editable}
      supportingText={verified ? note : undefined}
      trailing={
        verified ? (
          <View style={{ marginEnd: space.md }}>
            <Glyph filled name="verified_user" size={22} color={colors.success} />
          </View>
        ) : undefined
      }
    />
  );
}

function CountryCell({ country, onChange }: { country: string; onChange: (code: string) => void }) {
  const { colors } = useTokens();
  const menu = useRef<MenuViewHandle>(null);
  // Depends on the country, since the 'on' mark has to move with it.
  const actions = useMemo(
    () =>
      dialingCountries().map(
        ({ code, label }) =>
          ({ id: code, title: label, state: code === country ? 'on' : 'off' }) as const,
      ),
    [country],
  );
  // The row opens the menu through the ref. A country that isn't in the list is shown by its bare
  // code.
  return (
    <MenuView
      ref={menu}
      actions={actions}
      onPressAction={({ nativeEvent }) => onChange(nativeEvent.event)}
    >
      <GroupedRow
        first
        last
        title="Country"
        detail={actions.find(({ id }) => id === country)?.title ?? country}
        leading={<MarkTile glyph="public" tone="tonal" />}
        trailing={<Glyph name="chevron_right" color={colors.labelSecondary} />}
        onPress={() => menu.current?.show()}
      />
    </MenuView>
  );
}
