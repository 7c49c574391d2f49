export { DebitInstalments } from './debit-instalments';
