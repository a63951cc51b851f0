export { RulesScreen as default } from '@/features/settings/assistant/rules/RulesScreen';
