/*
 * Shows a key that was just created, with a button to copy it and a summary of what it reaches and
 * when it ends. The page and its card keep separate copy states: the card's one drives a short
 * "Copied" label, the page's one records for good that a copy succeeded. Until that happens, the
 * system's back action asks before leaving. The key's text is covered while the app is not active.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { apiKeyActive, type CreatedApiKey } from '@/domain';
import { confirmDestructive, MaterialSettingsPage } from '@/features/settings-kit';
import { useAppActive } from '@/platform/foreground';
import { onSystemBack } from '@/platform/systemBack';
import { Button, copyText, T, useTokens } from '@/ui';
import { leavePage } from '../../pagePieces';
import { apiKeyReach, apiKeyStatus, shownOnceNote } from './apiKeyWording';

/**
 * How long, in milliseconds, the button reads "Copied".
 */
const COPIED_MS = 2000;

/**
 * Defined outside the component, so every render passes the same object.
 */
const header = {
  title: 'New API key',
  headerBackVisible: false,
  // Together with the hidden back button this leaves "Done" as the header's only control.
  headerLeft: () => null,
  headerRight: () => <Button quiet label="Done" onPress={leavePage} />,
};

/** Shows a new key for the only time. */
export function CreatedKeyPage({ record, at }: { record: CreatedApiKey; at: number }) {
  const [everCopied, setEverCopied] = useState(false);
  // The back handler is registered only while nothing has been copied. The first copy makes React
  // run the function `onSystemBack` returned, and back then works as usual. `everCopied` does not
  // return to false, unlike the card's `copied`.
  useEffect(() => (everCopied ? undefined : onSystemBack(askBeforeLeaving)), [everCopied]);
  const card = <KeyCard text={record.key} onCopied={() => setEverCopied(true)} />;
  return (
    <MaterialSettingsPage
      frame={false}
      options={header}
      sections={[
        { id: 'key', footer: shownOnceNote, items: [{ id: 'key', kind: 'custom', content: card }] },
        {
          id: 'summary',
          items: [
            {
              id: 'summary',
              kind: 'info',
              title: record.name,
              detail: `${apiKeyReach(record.scopes)} · ${apiKeyStatus(record, at)}`,
              glyph: 'key',
              tone: 'tonal',
              inactive: !apiKeyActive(record, at),
            },
          ],
        },
      ]}
    />
  );
}

/**
 * Returns true at once, before the person has answered, so the back press itself does not leave
 * the page. The page closes later, and only if "Close" is chosen.
 */
function askBeforeLeaving(): boolean {
  void confirmDestructive({
    title: 'Close without copying?',
    detail: "This key won't be shown again. It keeps working until you revoke it.",
    cancel: 'Keep open',
    action: 'Close',
  }).then((closes) => closes && leavePage());
  return true;
}

/**
 * Draws dots in place of the key while the app is not active, one for each character up to 32: a
 * text of 20 characters gives 20 dots, one of 60 gives 32. Copying uses the real text in either
 * case.
 */
function KeyCard({ text, onCopied }: { text: string; onCopied: () => void }) {
  const { colors, radius, space } = useTokens();
  // The system keeps a picture of the app for its list of recent ones.
  const masked = !useAppActive();
  const [copied, setCopied] = useState(false);
  useEffect(() => {
    if (!copied) return;
    // A second copy within the two seconds leaves `copied` true, so the effect does not run again
    // and the label still reverts 2000 ms after the first.
    const timer = setTimeout(() => setCopied(false), COPIED_MS);
    return () => clearTimeout(timer);
  }, [copied]);
  async function copy() {
    // After a failed copy neither flag is set: the label stays as it was and going back still
    // asks.
    if (!(await copyText(text, { sensitive: true }))) return;
    setCopied(true);
    onCopied();
  }
  return (
    <View
      style={{
        gap: space.md,
        padding: space.lg,
        borderRadius: radius.cell,
        backgroundColor: colors.cell,
      }}
    >
      <T variant="titleMedium" role="heading">
        Copy your new key
      </T>
      <KeyText>{masked ? '•'.repeat(Math.min(text.length, 32)) : text}</KeyText>
      <Button
        fill
        tone="tonal"
        label={copied ? 'Copied' : 'Copy key'}
        glyph={copied ? 'check' : 'content_copy'}
        onPress={() => void copy()}
      />
    </View>
  );
}

/**
 * Also used by the account sheet, which makes the text selectable. Without that prop it cannot be
 * selected, and copying is left to the button.
 */
export function KeyText({ selectable, children }: { selectable?: boolean; children: string }) {
  const { colors, radius, space } = useTokens();
  return (
    <T
      variant="bodyMedium"
      selectable={selectable ?? false}
      testID="new-api-key"
      style={{
        fontFamily: 'monospace',
        padding: space.md,
        borderRadius: radius.tile,
        backgroundColor: colors.fillSecondary,
      }}
    >
      {children}
    </T>
  );
}
