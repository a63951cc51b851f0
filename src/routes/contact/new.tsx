export { AddContactRoute as default } from '@/features/contacts/AddContactRoute';
