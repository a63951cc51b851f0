/**
 * The one way into the domain: every public record, rule and refusal by its name. A name that two
 * modules export is a type error here. Some rules are a real service's alone: neither the app nor the
 * sandbox runs them, only their tests.
 */
export * from './accounts';
export * from './calls';
export * from './contacts';
export * from './messaging';
export * from './numbers';
export * from './sync';
export { apiHost, makerHost, supportAddress, webHost } from './base/serviceHosts';
export { createRecentMap } from './base/recentMap';
export { createTurns } from './base/turns';
export { textLimit } from './base/textLimit';
export { failureMessage } from './base/failureMessage';
export {
  NEVER_ARRIVED,
  OFFLINE,
  plainError,
  SERVICE_TROUBLE,
  tellsOnlyWhy,
} from './base/plainError';
export { cutText, textTail } from './base/texts';
export { SettingReviewRequired } from './base/settingReviewRequired';
export { decode } from './base/record';
export { taggedError } from './base/taggedError';
export { isPlainObject } from './base/plainObject';
export { presentFields } from './base/presentFields';
export { isE164Number } from './base/e164';
export { numberText } from './base/numberText';
export { nationalPart, numberCharacters } from './base/phoneNumbers';
export { parsedJson } from './base/parsedJson';
export { parsedUrl } from './base/parsedUrl';
export { dayMs } from './base/days';
export { clamp } from './base/clamp';
export { changedNumbers } from './base/numberList';
export {
  androidApkKey,
  androidApkUrl,
  androidPackageName,
  AndroidRelease,
  androidReleaseBase,
  androidUploadCertificate,
  decodeAndroidRelease,
  InvalidAndroidRelease,
  requiredAndroidRelease,
  retainAndroidRelease,
  supportsAndroidApkUpdates,
} from './releases/androidRelease';
export { sameData } from './base/sameData';
