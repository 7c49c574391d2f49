/** Where the customer finds the statements of all his accounts and cards. The phone's key is "ESTATEMENTS". */
export const statementsPage = 'estatements';

export { EStatementService } from './e-statement-service';
export { type EStatement, type Paper, statementIn, yearsOf } from './relationship';
export { statementView } from './tags';
