import { isCreditLine } from '#base/account-states';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

/** Only cards, only a revolving credit line, only bank accounts, or cards and accounts. */
export type CustomerType = 'CARDONLY' | 'OVONLY' | 'RETAILONLY' | 'QJV';

/** How tags call each one's dashboard. */
export const dashboardNames: Readonly<Record<CustomerType, string>> = {
  CARDONLY: 'Card Only Dashboard',
  OVONLY: 'Credit Line Dashboard',
  RETAILONLY: 'Retail Dashboard',
  QJV: 'QJV Dashboard',
};

const retail = [categories.deposits, categories.investments, '5', '6'];

/** Nothing before sign-on and for a customer without any account. */
export function customerTypeOf(profile: CustomerProfile | undefined): CustomerType | undefined {
  const cards = accountsIn(profile, categories.cards);
  const loans = accountsIn(profile, categories.loans);
  const hasAccounts =
    retail.some((category) => accountsIn(profile, category).length > 0) || !loans.every(isCreditLine);
  if (hasAccounts) return cards.length > 0 ? 'QJV' : 'RETAILONLY';
  // The bank may list the line among the cards.
  if (!cards.every(isCreditLine)) return 'CARDONLY';
  return cards.length + loans.length > 0 ? 'OVONLY' : undefined;
}
