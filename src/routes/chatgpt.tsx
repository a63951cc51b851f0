export { ChatGPTEntry as default } from '@/shell/ChatGPTEntry';
