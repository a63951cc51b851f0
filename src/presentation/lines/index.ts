export * from './lineLabels';
export * from './lineMark';
export * from './linesById';
