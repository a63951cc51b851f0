export { copyText, type CopyOptions } from './copyText';
export { Foot } from './Foot';
export { SnackbarHost } from './SnackbarHost';
export {
  settleSnackbar,
  showOwnedSnackbar,
  showSnackbar,
  type SnackbarRequest,
} from './snackbarQueue';
export { useHostedSnackbar } from './useHostedSnackbar';
export { useSnackbarRoom } from './useSnackbarRoom';
export { offerRetry, offerUntilChosenAnew, withdrawRetry } from './offerRetry';
