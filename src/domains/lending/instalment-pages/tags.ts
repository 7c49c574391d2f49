/** What the bank's analytics hear of paying later. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { cta, pageView } from '#lumora/builders';
import type { Conversion } from '#domains/lending/card-instalments/public';

/**
 * Without offers the page name gets the suffix '|No Offers', so the two states are counted as
 * separate pages.
 */
export const offersShown = (hasOffers: boolean): SiteCatalystData =>
  pageView(`MobileApp|Lumora|Cards|Pay Later${hasOffers ? '' : '|No Offers'}`);

/**
 * The title is sent twice, once with the page view and once among the values of `upgrade`; a
 * change to one leaves the other as it was.
 */
export const promotionShown = (title: string): SiteCatalystData => ({
  ...pageView('MobileApp|Lumora|Cards|Pay Later|Voucher', { reminder_messages: title }),
  upgrade: {
    module: 'PAYLATER',
    key: 'PAYLATER_VOUCHER_PAGE_PAGELOAD',
    values: { voucherName: title },
  },
});

type Page = 'Select Repayment Plan' | 'Review and Confirm';

/**
 * For a statement under review this gives 'MobileApp|Lumora|Cards|Statements|EPP|Review and
 * Confirm'; purchases have 'Transactions' in its place.
 */
const nameOf = (page: Page, { isStatement }: Conversion) =>
  `MobileApp|Lumora|Cards|${isStatement ? 'Statements' : 'Transactions'}|EPP|${page}`;

export const planChosen = (conversion: Conversion, months: string): SiteCatalystData => ({
  ...cta(nameOf('Select Repayment Plan', conversion), [months, 'Button', 'Footer']),
  upgrade: {
    module: 'LVQTEPP',
    key: 'TRANSACTION_EPP_REVIEW_PAGE_ACTION1',
    values: { selectedOption: months },
  },
});

export function reviewShown(conversion: Conversion): SiteCatalystData {
  // Two or more purchases count as 'Multiple'. One, or a conversion without any, counts as
  // 'Single'.
  const formName = conversion.transactions.length > 1 ? 'Multiple' : 'Single';
  return {
    ...pageView(nameOf('Review and Confirm', conversion), { form_name: formName }),
    upgrade: { module: 'LVQTEPP', key: 'TRANSACTION_EPP_REVIEW_PAGE_PAGELOAD', values: { formName } },
  };
}
