export * from './callTurns';
export * from './latestTurns';
export * from './speakerTimeline';
export * from './textTurns';
export * from './transcriptState';
export * from './transcriptTurn';
