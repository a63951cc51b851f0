/*
 * Decides from a device's last presence report whether an incoming call can ring it, over a live
 * connection or by a push that wakes it. One function gives the reason against a device, and both
 * the ringing tiers and the list of unreachable devices are built on it, so a candidate lands in
 * exactly one of the two results. Live reachability is tried first; push paths are weighed after
 * it, with longer limits on the age of the report. It holds no state, and the caller supplies the
 * time.
 */
import { dayMs } from '../../base/days';
import type { DevicePresence, DevicePush } from './devicePresence';

/** Which of the owner's devices a call can ring, and why not the others. */

export type InvitationCandidate = {
  registered: boolean;
  presence: DevicePresence;
  /**
   * In milliseconds on the same clock as now. It matters only to the session push path, where a
   * missing value counts as 0.
   */
  voiceTokenExpiresAt?: number;
  /** False when the service holds no push token for the device. */
  pushConfigured?: boolean;
  /** A push to this Android device is known to work. */
  androidPushConfirmed?: boolean;
};

export type InvitationReachOptions<Candidate extends InvitationCandidate = InvitationCandidate> = {
  now: number;
  candidates: readonly Candidate[];
  /**
   * Takes effect only while the report is fresh; an old Do Not Disturb no longer excludes the
   * device.
   */
  excludeActiveDnd?: boolean;
  /**
   * Left out, either push switch counts as off.
   */
  iosVoipPushEnabled?: boolean;
  androidPushEnabled?: boolean;
};
type Reach = Omit<InvitationReachOptions, 'candidates'>;

export type UnreachableReason =
  | 'unregistered'
  | 'do_not_disturb'
  | 'stale_presence'
  | 'on_call'
  | 'no_push_token'
  | 'push_disabled'
  | 'call_notifications_off'
  | 'background_without_push';

type PushPath = Extract<DevicePush, { state: 'ready' }>['path'];

/**
 * The limit is exclusive: a report exactly 45,000 ms old is no longer fresh.
 */
const freshMs = 45_000;
const sessionPushMs = dayMs;
const durablePushMs = 7 * sessionPushMs;
/** A credential must outlast the ring that it is to answer. */
const credentialMarginMs = 30_000;

/** Nothing means that the device can be rung now. */
export function unreachableReason(
  candidate: InvitationCandidate,
  options: Reach,
): UnreachableReason | undefined {
  const { presence } = candidate;
  const { transport } = presence;
  const age = options.now - presence.observedAt;
  const fresh = age >= 0 && age < freshMs;
  if (!candidate.registered) return 'unregistered';
  // Must come before the live check, which would otherwise let a connected device in Do Not
  // Disturb ring.
  if (options.excludeActiveDnd && fresh && presence.doNotDisturb === 'active') {
    return 'do_not_disturb';
  }
  if (fresh && ringsLive(presence)) return undefined;
  // A report from the future has to stop here: its negative age would pass the upper limits in
  // reasonAgainstPush.
  if (age < 0) return 'stale_presence';
  // A call in an old report may be over, so it does not stand in the way of a push.
  if (fresh && presence.callActive) return 'on_call';
  // Only an explicit false counts; an unset value lets the push paths be tried.
  if (candidate.pushConfigured === false) return 'no_push_token';

  // What the device reports wins; the confirmed Android path is the substitute when it reports
  // none.
  const path = reportedPushPath(presence) ?? confirmedPushPath(candidate);
  if (path) return reasonAgainstPush(candidate, path, options);
  // With no push path, a cause named by the transport goes before staleness: a day-old report with
  // call notifications off still gives that reason.
  const reason = transport?.state === 'unavailable' ? transport.reason : undefined;
  if (reason === 'call-notifications') return 'call_notifications_off';
  if (reason === 'unregistered') return 'unregistered';
  if (!fresh) return 'stale_presence';
  return transport?.state === 'busy' ? 'on_call' : 'background_without_push';
}

/** Phones ring first; other devices follow, or ring at once when no phone can. */
export function selectIncomingInvitationTiers(options: InvitationReachOptions): {
  initial: string[];
  fallback: string[];
} {
  const phones: string[] = [];
  const others: string[] = [];
  // The filter makes a new array, so sorting leaves the caller's candidates alone. Sorting by id
  // makes the tiers independent of input order.
  const reachable = options.candidates
    .filter((candidate) => !unreachableReason(candidate, options))
    .map(({ presence }) => presence)
    .sort((one, other) => one.deviceId.localeCompare(other.deviceId));
  for (const { platform, deviceId } of reachable) {
    (platform === 'ios' || platform === 'android' ? phones : others).push(deviceId);
  }
  return phones.length > 0
    ? { initial: phones, fallback: others }
    : { initial: others, fallback: [] };
}

/**
 * Keeps the input order and returns the caller's own candidate objects, with any extra fields
 * their type has.
 */
export function unreachableInvitationDevices<Candidate extends InvitationCandidate>(
  options: InvitationReachOptions<Candidate>,
): { candidate: Candidate; reason: UnreachableReason }[] {
  return options.candidates.flatMap((candidate) => {
    const reason = unreachableReason(candidate, options);
    return reason ? [{ candidate, reason }] : [];
  });
}

/**
 * A transport, when present, decides alone. Without one, the device must be available and not on a
 * call.
 */
function ringsLive({ transport, availability, callActive }: DevicePresence): boolean {
  return transport ? transport.state === 'registered' : availability === 'available' && !callActive;
}

function reportedPushPath(presence: DevicePresence): PushPath | undefined {
  const { push, pushReady, durablePushReady } = presence;
  // A push object settles the matter even when it is not ready; the flags below are read only
  // without one.
  if (push) return push.state === 'ready' ? push.path : undefined;
  if (!pushReady) return undefined;
  return durablePushReady ? 'ios-voip-durable' : 'ios-voip-session';
}

function confirmedPushPath(candidate: InvitationCandidate): PushPath | undefined {
  const { platform, transport } = candidate.presence;
  // A missing transport counts as wakeable. An unavailable one does so only in the background, so
  // switched-off call notifications still block the confirmed path.
  const wakeable = transport?.state !== 'unavailable' || transport.reason === 'background';
  return candidate.androidPushConfirmed && platform === 'android' && wakeable
    ? 'android-fcm-durable'
    : undefined;
}

function reasonAgainstPush(
  { presence: { platform, observedAt }, voiceTokenExpiresAt = 0 }: InvitationCandidate,
  path: PushPath,
  { now, androidPushEnabled, iosVoipPushEnabled }: Reach,
): UnreachableReason | undefined {
  // The path must suit the platform too. An unknown platform may use the iOS paths, which are what
  // the plain readiness flags are turned into.
  const enabled =
    path === 'android-fcm-durable'
      ? androidPushEnabled && platform === 'android'
      : iosVoipPushEnabled && (platform === 'ios' || platform === 'unknown');
  if (!enabled) return 'push_disabled';
  const age = now - observedAt;
  // A session push needs a report under a day old and a token that outlasts the margin: with now
  // at 0, expiry at 30,000 fails and 30,001 passes. A durable push has seven days and needs no
  // token expiry.
  const reaches =
    path === 'ios-voip-session'
      ? age < sessionPushMs && voiceTokenExpiresAt > now + credentialMarginMs
      : age < durablePushMs;
  return reaches ? undefined : 'stale_presence';
}
