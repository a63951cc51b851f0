export { copyText, type CopyOptions } from './copyText';
export { SnackbarHost } from './SnackbarHost';
export {
  settleSnackbar,
  showOwnedSnackbar,
  showSnackbar,
  type SnackbarRequest,
} from './snackbarQueue';
export { useHostedSnackbar } from './useHostedSnackbar';
export { useSnackbarRoom } from './useSnackbarRoom';
export { useSnackbarClearsBar } from './useSnackbarClearsBar';
export { offerRetry, offerUntilChosenAnew, withdrawRetry } from './offerRetry';
