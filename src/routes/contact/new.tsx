export { AddContactRoute as default } from '@/contacts/AddContactRoute';
