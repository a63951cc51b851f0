import { knownNames } from './knownNames';

// What state and actions use of the kit. The rest of it draws, which plain Node can't.
export { avatarIdentity, forgetAvatarIdentities } from '@/ui/avatars/avatarIdentity';
export { glyphs } from '@/ui/glyphs/glyphs';
export { showOwnedSnackbar, showSnackbar } from '@/ui/snackbars/snackbarQueue';
export { rootRoutes } from '@/ui/stacks/stackRoutes';
export { hexByte, parseColor } from '@/ui/theme/colorText';
export { offerRetry, offerUntilChosenAnew, withdrawRetry } from '@/ui/snackbars/offerRetry';

module.exports = knownNames('@/ui', module.exports);
