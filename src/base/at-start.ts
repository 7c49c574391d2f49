/**
 * What the legacy pages and the container both need from the start. It is one script, which comes only once; the build
 * reads the list.
 */
export * from './account-balances';
export * from './account-states';
export * from './amount-entry';
export * from './call-time';
export * from './fetch-first';
export * from './flow';
export * from './further-rows';
export * from './listeners';
export * from './markup';
export * from './money';
export * from './next-page';
export * from './on-all-screens';
export * from './once-per-page';
export * from './other-tabs';
export * from './own-digits';
export * from './page-events';
export * from './page-globals';
export * from './scope';
export * from './screen-names';
export * from './screen-owner';
export * from './sent-once';
export * from './session';
export * from './settings';
export * from './storage';
export * from './stray-taps';
export * from './tags';
export * from './text';
export * from './told';
export * from './user-id';
export * from './wire';
