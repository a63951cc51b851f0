export * from './contactIndex';
export * from './contactLabels';
export * from './contactList';
export * from './numberHistory';
export * from './numberLists';
