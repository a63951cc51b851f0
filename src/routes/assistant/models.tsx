export { ModelsScreen as default } from '@/settings/assistant/ModelsScreen';
