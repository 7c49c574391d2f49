export { PayByCardEntry } from './entry';
export { Confirmation } from './set-up/confirmation';
