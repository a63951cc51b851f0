/** A setting can't be saved until the owner has looked at something. The message says at what. */
export class SettingReviewRequired extends Error {
  override readonly name = 'SettingReviewRequired';
}
