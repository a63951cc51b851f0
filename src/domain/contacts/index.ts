export * from './callerBlockList';
export * from './callerProvidedContact';
export * from './contactGroups';
export * from './contactGroupsDocument';
export * from './contactRecord';
export * from './numberResolution';
export * from './screeningNumbers';
