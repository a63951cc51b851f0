export { ModelsScreen as default } from '@/features/settings/assistant/models/ModelsScreen';
