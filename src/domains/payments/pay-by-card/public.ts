export { PayByCardEntry } from './entry';
