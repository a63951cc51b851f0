export * from './lineLabels';
export * from './lineMark';
export * from './linesById';
export * from './lineSummary';
