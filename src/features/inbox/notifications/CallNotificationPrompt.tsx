/*
 * Warns in one card when call notifications or full-screen calls are off, and decides whether the
 * children may show. The question asked follows from readiness, the dismissal and the refusals so
 * far, so a refused request feeds into the next choice. The dismissal lives outside the component:
 * it outlasts unmounting, and both halves of the card read it.
 */
import { useState, type PropsWithChildren } from 'react';
import { useFullScreenCalling } from '@/features/sections';
import { openAppSettings } from '@/platform/links';
import { createStore, useStore } from '@/state';
import { callNotificationPrompt, callNotificationsOff } from '@/voice';
import { useVizezActions, useVizezShallow } from '@/workspace';
import { CardAction, CardPart, HomeCard } from './HomeCard';

/** "Not now" holds until the app is started again. */
const dismissal = createStore(false);
const dismiss = () => dismissal.set(true);

/**
 * Says so when calls can't ring on this phone, or can't fill its screen. As long as none can ring,
 * the question within it waits.
 */
export function CallNotificationPrompt({ children }: PropsWithChildren) {
  const dismissed = useStore(dismissal);
  // Lines count only while connected, so one that is merely remembered doesn't make a voice line.
  const readiness = useVizezShallow(({ callNotificationsReady, connected, lines }) => ({
    ready: callNotificationsReady,
    hasVoiceLine: connected && lines.some(({ voice }) => voice),
  }));
  const { denials, asking, request } = usePermissionRequest();
  const fullScreen = useFullScreenCalling();
  const prompt = callNotificationPrompt({ ...readiness, dismissed, denials });
  const fullScreenOff = fullScreen.off && !dismissed;
  // The children wait only when ready is exactly false. While readiness is still unknown they may
  // show, and after "Not now" they show even though calls can't ring.
  return (
    <>
      {(prompt !== 'hidden' || fullScreenOff) && (
        <HomeCard>
          {prompt !== 'hidden' && (
            <NotificationHealth prompt={prompt} asking={asking} request={request} />
          )}
          {fullScreenOff && (
            <FullScreenHealth showDismiss={prompt === 'hidden'} turnOn={fullScreen.turnOn} />
          )}
        </HomeCard>
      )}
      {(readiness.ready !== false || dismissed) && children}
    </>
  );
}

/** How soon a refusal comes tells whether the owner was asked at all. */
function usePermissionRequest() {
  const { requestCallNotifications } = useVizezActions();
  const [denials, setDenials] = useState<readonly { elapsedMs: number }[]>([]);
  const [asking, setAsking] = useState(false);
  async function request() {
    // Set before the request and cleared after it, so the button is busy for exactly that time.
    setAsking(true);
    const sentAt = Date.now();
    // A request that throws counts as a refusal. Uncaught, it would skip the lines below and leave
    // the button busy.
    const granted = await requestCallNotifications().catch(() => false);
    const denial = { elapsedMs: Date.now() - sentAt };
    // Adds to the latest list, not to the one this render saw, so no earlier refusal is lost
    // across the wait.
    if (!granted) setDenials((earlier) => [...earlier, denial]);
    setAsking(false);
  }
  return { denials, asking, request };
}

/**
 * A failure to open the settings is swallowed; the card is still there for another press.
 */
const openSettings = () => void openAppSettings().catch(() => {});

function NotificationHealth(props: {
  prompt: 'ask' | 'settings';
  asking: boolean;
  request(): void;
}) {
  // The prompt picks one entry. Its message becomes the card's text, and the rest, label and
  // onPress, is spread onto the filled button, so a new kind of prompt needs all three here.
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

/**
 * When the notification part shows too, it already has a "Not now". One dismissal covers both
 * parts, so a second button would only repeat it.
 */
function FullScreenHealth({ showDismiss, turnOn }: { showDismiss: boolean; turnOn: () => void }) {
  return (
    <CardPart glyph="vizez_in_talk" message="Full-screen calls are off">
      {showDismiss && <CardAction label="Not now" onPress={dismiss} />}
      <CardAction label="Turn on" filled onPress={turnOn} />
    </CardPart>
  );
}
