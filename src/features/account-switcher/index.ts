/** Which account is shown, and the one road by which a shared account is changed. */
export { AccountHeading } from './AccountHeading';
export { AccountMark, accountMarkSize } from './AccountMark';
export { AccountPageWait } from './AccountPageWait';
export { AccountSwitcher } from './AccountSwitcher';
export { changeError } from './changeError';
export {
  useAccountChanges,
  useAccountSettings,
  type AccountSettings,
  type Change,
  type ChangeOperations,
} from './useAccountChanges';
