export { AlertDialog, type AlertDialogProps, type DialogAction } from './AlertDialog';
