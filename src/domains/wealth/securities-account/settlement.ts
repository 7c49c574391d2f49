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

/**
 * The most preferred that can settle, where none that can't is preferred to it: such a one also bars those behind it.
 * Without any that can, it is the most preferred of all.
 */
function productAmong(products: readonly SettlementProduct[]): SettlementProduct | undefined {
  let chosen: SettlementProduct | undefined;
  let preferred: SettlementProduct | undefined;
  for (const product of products) {
    const canSettle = product.eligibleSettlementAccounts !== undefined;
    const isPreferred =
      !preferred?.productPriorityCode || product.productPriorityCode < preferred.productPriorityCode;
    if (!isPreferred && !(canSettle && !chosen)) continue;
    preferred = product;
    if (canSettle) chosen = product;
  }
  return chosen ?? preferred;
}
