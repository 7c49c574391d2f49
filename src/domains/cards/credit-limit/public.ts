export { increaseClick, LimitIncreaseEntry } from './entry';
