export { SectionStack as default } from '@/shell/SectionStack';
