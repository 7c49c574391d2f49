import { Road } from '#core/session/road';
import { statementsPage } from './public';
import type { EStatement, StatementRelationship } from './relationship';

/** What the customer does at each address. */
export const steps = { chooseAccount: statementsPage, chooseMonth: `${statementsPage}/months` } as const;

interface Choice {
  chosen?: { readonly relationship: StatementRelationship; readonly statements: readonly EStatement[] };
}

/** From the choice of an account or card to its statements. */
export const statementRoad = new Road((): Choice => ({}), steps.chooseAccount);
