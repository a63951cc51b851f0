import { useState, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { useFullScreenCalling } from '@/features/sections';
import { openAppSettings } from '@/platform/links';
import { createStore, useStore } from '@/state';
import { Glyph, MaterialButton, T, useContentColor, useTokens, type GlyphName } from '@/ui';
import { callNotificationPrompt, callNotificationsOff } from '@/voice';
import { useVizezActions, useVizezShallow } from '@/workspace';

/** "Not now" holds until the app is started again. */
const dismissal = createStore(false);
const dismiss = () => dismissal.set(true);

/** Says so when calls can't ring on this phone, or can't fill its screen. */
export function CallNotificationPrompt() {
  const { colors, radius, space } = useTokens();
  const dismissed = useStore(dismissal);
  const readiness = useVizezShallow(({ callNotificationsReady, connected, lines }) => ({
    ready: callNotificationsReady,
    hasVoiceLine: connected && lines.some(({ voice }) => voice),
  }));
  const { denials, asking, request } = usePermissionRequest();
  const fullScreen = useFullScreenCalling();
  const prompt = callNotificationPrompt({ ...readiness, dismissed, denials });
  const fullScreenOff = fullScreen.off && !dismissed;
  if (prompt === 'hidden' && !fullScreenOff) return null;

  return (
    <View
      role="summary"
      style={{
        marginHorizontal: space.lg,
        marginVertical: space.xs,
        paddingTop: space.lg,
        paddingStart: space.lg,
        paddingEnd: space.sm,
        paddingBottom: space.xs,
        gap: space.xs,
        borderRadius: radius.card,
        backgroundColor: colors.tonal,
      }}
    >
      {prompt !== 'hidden' && (
        <NotificationHealth prompt={prompt} asking={asking} request={request} />
      )}
      {fullScreenOff && (
        <FullScreenHealth showDismiss={prompt === 'hidden'} turnOn={fullScreen.turnOn} />
      )}
    </View>
  );
}

/** How soon a refusal comes tells whether the owner was asked at all. */
function usePermissionRequest() {
  const { requestCallNotifications } = useVizezActions();
  const [denials, setDenials] = useState<readonly { elapsedMs: number }[]>([]);
  const [asking, setAsking] = useState(false);
  async function request() {
    setAsking(true);
    const sentAt = Date.now();
    const granted = await requestCallNotifications().catch(() => false);
    const denial = { elapsedMs: Date.now() - sentAt };
    if (!granted) setDenials((earlier) => [...earlier, denial]);
    setAsking(false);
  }
  return { denials, asking, request };
}

const openSettings = () => void openAppSettings().catch(() => {});

function NotificationHealth(props: {
  prompt: 'ask' | 'settings';
  asking: boolean;
  request(): void;
}) {
  const { message, ...action } = {
    ask: {
      message: 'Allow notifications so calls can ring.',
      label: 'Allow',
      onPress: props.request,
    },
    settings: {
      message: callNotificationsOff,
      label: 'Settings',
      onPress: openSettings,
    },
  }[props.prompt];
  return (
    <CardPart glyph="notifications_active" message={message}>
      <CardAction label="Not now" onPress={dismiss} />
      <CardAction {...action} filled busy={props.asking} />
    </CardPart>
  );
}

function FullScreenHealth({ showDismiss, turnOn }: { showDismiss: boolean; turnOn: () => void }) {
  return (
    <CardPart glyph="vizez_in_talk" message="Full-screen calls are off">
      {showDismiss && <CardAction label="Not now" onPress={dismiss} />}
      <CardAction label="Turn on" filled onPress={turnOn} />
    </CardPart>
  );
}

function CardPart(props: PropsWithChildren<{ glyph: GlyphName; message: string }>) {
  const { colors, space } = useTokens();
  return (
    <View>
      <View
        style={{ flexDirection: 'row', alignItems: 'center', gap: space.md, paddingEnd: space.sm }}
      >
        <Glyph name={props.glyph} color={colors.onTonal} />
        <T variant="bodyMedium" color="onTonal" style={{ flex: 1 }}>
          {props.message}
        </T>
      </View>
      <View
        style={{
          flexDirection: 'row',
          flexWrap: 'wrap',
          justifyContent: 'flex-end',
          gap: space.sm,
          paddingVertical: space.xs,
        }}
      >
        {props.children}
      </View>
    </View>
  );
}

function CardAction(props: { label: string; filled?: boolean; busy?: boolean; onPress(): void }) {
  const { label, filled, busy, onPress } = props;
  const { colors, space } = useTokens();
  return (
    <MaterialButton
      accessibilityLabel={label}
      colors={
        filled ? { container: colors.tint, content: colors.onTint } : { content: colors.onTonal }
      }
      minHeight={40}
      busy={busy}
      disabled={busy}
      onPress={onPress}
      style={{ paddingHorizontal: filled ? space.xxl : space.md }}
    >
      <ActionText>{label}</ActionText>
    </MaterialButton>
  );
}

function ActionText({ children }: { children: string }) {
  return (
    <T variant="labelLarge" style={{ color: useContentColor() }}>
      {children}
    </T>
  );
}
