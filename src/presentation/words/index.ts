export * from './dates';
export * from './durations';
export * from './phrases';
export * from './stamps';
export * from './excerpts';
