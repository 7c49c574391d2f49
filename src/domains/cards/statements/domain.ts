import { defineDomain } from '#core/domains/domain';

/** What a card's holder owes for each month. */
export const cardStatements = defineDomain({ name: 'card-statements' });
