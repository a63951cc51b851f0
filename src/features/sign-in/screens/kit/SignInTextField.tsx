import { FilledTextField, type TextFieldProps } from '@/ui';

export type SignInTextFieldProps = Omit<TextFieldProps, 'style'> & { label: string };

/** A filled field that reaches a little past the page's margin, so its text lines up better. */
export function SignInTextField(field: SignInTextFieldProps) {
  return <FilledTextField {...field} style={{ marginHorizontal: -8 }} />;
}
