/** Thrown by a change of settings when what is stored is no longer what the owner edited. */
export class SettingReviewRequired extends Error {
  override readonly name = 'SettingReviewRequired';
}
