export { AssistantStack as default } from '@/shell/stacks';
