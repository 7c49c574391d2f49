/** The cards of the customer's on which others can have one, too. */
import { isPositive, readDecimal } from '#base/money';
import { canCardPay } from '#base/account-states';
import { accountsIn, categories, type CustomerProfile, isOwnCardInUse } from '#core/stores/customer-profile';
import type { ProductDetails } from './records';

export const CLUB_CARD_P_CODE = 'VOYAGER';

/** A partner hears of what is bought with these. */
export const PCODES: readonly string[] = [CLUB_CARD_P_CODE, 'OAKLINE_CARD', 'OAKLINE_CARD_FOR_TWO'];

/** His own, and neither locked nor out of use. */
export const baseCardsIn = (profile?: CustomerProfile): ProductDetails[] =>
  accountsIn(profile, categories.cards)
    .filter((card) => isOwnCardInUse(card) && canCardPay(card.productAccountStatusCode))
    .map(({ CreditLineAmount, ...card }) => ({
      cardId: card.accountId ?? card.cloakedAccountNo,
      productCode: card.hostProductCode ?? '',
      accountName: card.accountName ?? '',
      accountNumber: card.accountNumber ?? card.lstFourDigitOfCard ?? '',
      currencyCode: card.currency ?? '',
      creditLimitAmount: [readDecimal(CreditLineAmount)].find(isPositive),
    }));
