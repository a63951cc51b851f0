export { RulesScreen as default } from '@/settings/assistant/RulesScreen';
