/** The words in which journeys are written. */
export * from './chat';
export * from './phone';
export * from './records';
export * from './screen';
export * from './start';
export * from './surroundings';
export * from './ways';
