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
  const lines = accountsIn(profile, categories.loans).filter(({ stmtType }) => stmtType === 'OV');
  const hasCards = accountsIn(profile, categories.cards).length > 0;
  const hasAccounts =
    retail.some((category) => accountsIn(profile, category).length > 0) ||
    accountsIn(profile, categories.loans).length > lines.length;
  if (hasCards) return hasAccounts ? 'QJV' : 'CARDONLY';
  if (hasAccounts) return 'RETAILONLY';
  return lines.length > 0 ? 'OVONLY' : undefined;
}
