export * from './syncCursor';
export * from './syncPage';
export * from './workspaceRecords';
export * from './workspaceSnapshot';
