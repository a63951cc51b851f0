export { FilledTextField, OutlinedTextField, type TextFieldProps } from './TextField';
