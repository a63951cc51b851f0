/*
 * Gathers the call's current troubles from the view and the surface state and draws each as a
 * warning, some with a button. `callNotices` makes plain data in a fixed order: messages first,
 * then paused playback, then microphone recovery. `CallNotices` turns that into a list or into
 * nothing, and `Notice` draws one entry.
 */
import { View } from 'react-native';
import { Icon, PressScale, StandingAlert, Surface, T, useTokens, type IconName } from '@/ui';
import { UNCONFIRMED_CALL_END_MESSAGE } from '@/voice';
import { centred, restOfRow, shrinking } from '../boxes';
import { playbackTrouble } from '../minimized/ongoingCallSummary';
import { microphoneSettings } from '../notice/microphoneSettings';
import { Scroller } from './Scroller';
import type { SurfaceProps } from './surfaceProps';

type NoticeProps = {
  icon: IconName;
  /**
   * Forms the list key together with the icon, so two notices with the same icon must not share a
   * message.
   */
  message: string;
  /** It answers what the owner has just done, and is scrolled to. */
  answers?: boolean;
  /**
   * The button needs both this and `onPress`; with either missing the notice is text alone.
   */
  action?: string;
  onPress?(): void;
  busy?: boolean;
};

/** All that is wrong with the call. `scrolls`: they give way to what stands above them. */
export function CallNotices({ scrolls = false, ...surface }: SurfaceProps & { scrolls?: boolean }) {
  const { space } = useTokens();
  const notices = callNotices(surface);
  // Returns nothing instead of an empty box, which would still take a gap in the column.
  if (notices.length === 0) return null;
  const list = (
    <View style={{ gap: space.sm }}>
      {notices.map((notice) => (
        <Notice key={`${notice.icon}:${notice.message}`} {...notice} />
      ))}
    </View>
  );
  return scrolls ? <Scroller style={shrinking}>{list}</Scroller> : list;
}

function callNotices({ view, actions, ui }: SurfaceProps): NoticeProps[] {
  // A set keeps the order but drops repeats: if `voiceError` and `ui.error` carry the same text,
  // it appears once, in the earlier place. Conditions that do not hold leave `false` or an empty
  // value, which is skipped below.
  const warnings = new Set([
    view.stage !== 'ended' && view.transcript.alert,
    view.endUnconfirmed && UNCONFIRMED_CALL_END_MESSAGE,
    view.voiceError,
    view.voiceWarning,
    ui.error,
  ]);
  const notices = [...warnings].flatMap((message): NoticeProps[] => {
    if (!message) return [];
    // Compares the text and not its source, so a merged message still counts as the answer to what
    // the owner did.
    const answers = message === ui.error;
    // Adds the settings only to the owner's own error after the microphone was denied. Otherwise
    // this is a falsy value, and spreading it adds nothing.
    const settings = answers && ui.microphoneDenied && microphoneSettings;
    return [{ icon: 'alert-circle-outline', message, answers, ...settings }];
  });
  const paused = playbackTrouble(view.playback);
  if (paused) {
    notices.push({
      icon: 'volume-high-outline',
      message: paused,
      action: 'Resume',
      onPress: () => ui.retry(actions.retryAudio, 'Could not resume audio.'),
    });
  }
  if (view.mediaRecovery) {
    // While a retry runs the button stays in place, dimmed and disabled, so it cannot start a
    // second one.
    const busy = view.mediaRecovery.status === 'retrying';
    notices.push({
      icon: 'mic-outline',
      message: view.mediaRecovery.message,
      action: busy ? 'Retrying…' : 'Retry',
      onPress: () => ui.retry(actions.retryMicrophone, 'Could not reconnect the microphone.'),
      busy,
    });
  }
  return notices;
}

export function Notice(notice: NoticeProps) {
  const { icon, message, answers = false, action, onPress, busy = false } = notice;
  const { colors, space } = useTokens();
  const Message = answers ? T : StandingAlert;
  // The icon's box and the text's minimum are both 44 high, so one line of text sits level with
  // the icon. A longer message grows downwards while the icon stays at the top.
  return (
    <Surface
      tone="warning"
      style={{ flexDirection: 'row', alignItems: 'flex-start', gap: space.md, paddingVertical: 4 }}
    >
      <View style={[centred, { height: 44 }]}>
        <Icon name={icon} size={18} color={colors.warning} />
      </View>
      <View style={[restOfRow, { minHeight: 44, justifyContent: 'center', paddingVertical: 6 }]}>
        <Message variant="footnote" role="alert">
          {message}
        </Message>
      </View>
      {onPress && action !== undefined && (
        <PressScale
          role="button"
          aria-label={`${message} ${action}`}
          aria-disabled={busy}
          disabled={busy}
          onPress={onPress}
          style={() => [centred, { minWidth: 44, minHeight: 44, opacity: busy ? 0.6 : 1 }]}
        >
          <T variant="subheadline" weight="600" color="tintText">
            {action}
          </T>
        </PressScale>
      )}
    </Surface>
  );
}
