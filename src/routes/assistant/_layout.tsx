export { AssistantStack as default } from '@/shell/sections/sectionStacks';
