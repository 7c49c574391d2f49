export { accountsToRaise } from './accounts';
export { increaseClick, LimitIncreaseEntry } from './entry';
