import type { SettlementCurrency, SettlementProduct } from '#core/stores/values';

/** By currency, the product whose accounts are offered to pay for shares. */
export const settlementProducts = (
  currencies: readonly SettlementCurrency[] = [],
): Readonly<Record<string, SettlementProduct | undefined>> =>
  Object.fromEntries(
    currencies.map(({ currencyCode, eligibleProductDetails }) => [
      currencyCode,
      productAmong(eligibleProductDetails),
    ]),
  );

/** The most preferred of those that have an account to pay from; where none has, the most preferred of all. */
function productAmong(products: readonly SettlementProduct[]): SettlementProduct | undefined {
  const paying = products.filter(
    ({ eligibleSettlementAccounts = [] }) => eligibleSettlementAccounts.length > 0,
  );
  return (paying.length > 0 ? paying : products).toSorted(
    (one, other) => one.productPriorityCode - other.productPriorityCode,
  )[0];
}
