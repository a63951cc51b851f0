import { NativeAction, type MaterialActionProps } from '@/ui';

export type SignInActionProps = Pick<
  MaterialActionProps,
  'label' | 'disabled' | 'onPress' | 'secondary' | 'loading'
>;

/** The main button of a sign-in page. */
export function SignInAction(action: SignInActionProps) {
  return <NativeAction fill size="m" {...action} />;
}
