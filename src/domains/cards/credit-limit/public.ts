export { LimitIncreaseEntry } from './entry';
