/*
 * Draws the cards of the page from a model that is passed in, and hands each press back to that
 * model, whose next render shows the outcome. A member still gets the texts and the buttons that
 * open the setup pages, but canManage removes the test button, the remove button and the form. The
 * model's other flags only disable a button that stays in view.
 */
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { Button, OutlinedTextField, T } from '@/ui';
import { lineNameLimit } from '../../claim/lineName';
import { Card, look, OptionalText, Row } from '../kit';
import { redirectExplanation } from './redirectWording';
import type { RedirectModel, RedirectSource } from './useRedirectedNumbers';

/**
 * Three buttons may not fit side by side on a narrow phone, so they wrap, and rowGap keeps the
 * wrapped rows apart.
 */
const buttonRow = { flexWrap: 'wrap', columnGap: 8, rowGap: 4 } as const;

/**
 * The two hints don't exclude each other: an empty list on a disconnected phone shows both.
 */
export function AboutCard({ model, number }: { model: RedirectModel; number?: string }) {
  return (
    <Card style={{ gap: 8 }}>
      <OptionalText text={number} variant={look.cardTitle} color="label" />
      <OptionalText text={redirectExplanation} variant={look.rowDetail} />
      {!model.connected && <T variant={look.rowDetail}>Reconnect to add or remove a number.</T>}
      {model.sources.length === 0 && (
        <T variant={look.rowDetail}>
          No numbers forward here yet. Add one below, or Zandle adds it when a forwarded call
          arrives.
        </T>
      )}
    </Card>
  );
}

type SourceProps = { model: RedirectModel; source: RedirectSource };

/**
 * Chooses by `moved`, which is worked out on each render from the lines of the account, so a card
 * changes its form as soon as its number turns up among them.
 */
export function SourceCard(props: SourceProps) {
  return props.source.moved ? <MovedCard {...props} /> : <ForwardingCard {...props} />;
}

/** All that is left to do about a number that has become a line itself. */
function MovedCard({ model, source: { detail, number } }: SourceProps) {
  return (
    <Card style={{ gap: 8 }}>
      <View style={{ gap: 2 }}>
        <OptionalText text={detail} variant="titleMedium" color="label" />
        <T variant={look.rowTitle}>This number is on Zandle</T>
        <OptionalText text="Its calls come here without forwarding." variant="bodySmall" />
      </View>
      <RemoveButton model={model} number={number} />
    </Card>
  );
}

/**
 * Both kinds of source card end in this button. Hiding is about the role; disabling is about the
 * moment, as canRemove is false while disconnected, while another action runs and while a number
 * is under test. The promise can be dropped because the model catches a failure and puts its
 * sentence in model.error, which AddCard displays.
 */
function RemoveButton({ model, number }: { model: RedirectModel; number: string }) {
  if (!model.canManage) return null;
  return (
    <Button
      tone="tonal"
      label="Remove from list"
      disabled={!model.canRemove}
      onPress={() => void model.remove(number)}
    />
  );
}

/**
 * One button both starts and stops a test: testAction decides from the test status in the source
 * it is given, and testLabel follows that same status. The test message is a polite live region,
 * so a screen reader speaks each new message without interrupting.
 */
function ForwardingCard({ model, source }: SourceProps) {
  // `types` is an empty string when there are no forward types, and the `types &&` below then
  // passes that on instead of a bare "Forwards: ".
  const { number, types, test } = source;
  return (
    <Card style={{ gap: 8 }}>
      <View style={{ gap: 2 }}>
        <OptionalText text={source.detail} variant="titleMedium" color="label" />
        <T variant={look.rowTitle}>{source.status}</T>
        <OptionalText text={source.evidence} variant="bodySmall" />
        <OptionalText text={types && `Forwards: ${types}`} variant={look.rowDetail} />
      </View>
      {test && (
        <T variant={look.rowDetail} aria-live="polite">
          {test.message}
        </T>
      )}
      {model.canManage && (
        <Row>
          <Button
            tone="tonal"
            label={source.testLabel}
            disabled={source.testDisabled}
            onPress={() => void model.testAction(source)}
          />
        </Row>
      )}
      <OptionalText
        text="We call this number from your Zandle line. Don’t answer; let it ring. If voicemail picks up, your carrier may charge for the call."
        variant="bodySmall"
      />
      <Row style={buttonRow}>
        <Button tone="tonal" label="Set up forwarding" onPress={() => model.openSetup(number)} />
        <Button
          tone="tonal"
          label="Turn off forwarding"
          onPress={() => model.openTurnOff(number)}
        />
        <RemoveButton model={model} number={number} />
      </Row>
    </Card>
  );
}

/**
 * The fields are controlled by the model, so a refused number stays there to be corrected. They
 * are locked while busy, because a successful add clears both and would wipe anything typed in the
 * meantime.
 */
export function AddCard({ model }: { model: RedirectModel }) {
  if (!model.canManage) {
    return (
      <Card>
        <T variant={look.rowDetail}>
          Only owners and admins can add or remove numbers that forward here.
        </T>
      </Card>
    );
  }
  return (
    <Card>
      <OutlinedTextField
        label="Number that forwards here"
        placeholder="+1 415 555 0123"
        keyboardType="phone-pad"
        maxLength={32}
        value={model.number}
        onChangeText={model.setNumber}
        editable={!model.busy}
      />
      <OutlinedTextField
        label="Label"
        placeholder="T-Mobile cell"
        maxLength={lineNameLimit}
        value={model.label}
        onChangeText={model.setLabel}
        editable={!model.busy}
      />
      <StatusText error={model.error} />
      <Row>
        <Button
          tone="tonal"
          label={model.busy ? 'Saving…' : 'Add number'}
          disabled={!model.canAdd}
          onPress={model.add}
        />
      </Row>
    </Card>
  );
}
