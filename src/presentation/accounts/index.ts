export * from './accountEntries';
export * from './accountNumbers';
export * from './members';
export * from './newAccount';
