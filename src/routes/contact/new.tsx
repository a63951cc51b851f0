export { AddContactRoute as default } from '@/features/contacts/new-contact/AddContactRoute';
