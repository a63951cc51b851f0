export { KeypadStack as default } from '@/shell/stacks';
