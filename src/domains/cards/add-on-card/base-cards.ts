/** The cards of the customer's on which others can have one, too. */
import { isPositive, readDecimal } from '#base/money';
import { canCardPay } from '#base/account-states';
import { type CustomerProfile, isOwnCardInUse } from '#core/stores/customer-profile';
import type { ProductDetails } from './records';

const CATEGORYCODE_CARD = '4';

export const CLUB_CARD_P_CODE = 'VOYAGER';

/** A partner hears of what is bought with these. */
export const PCODES: readonly string[] = [CLUB_CARD_P_CODE, 'OAKLINE_CARD', 'OAKLINE_CARD_FOR_TWO'];

/** His own, and neither locked nor out of use. */
export const baseCardsIn = ({ accountClusters = [] }: CustomerProfile = {}): ProductDetails[] =>
  accountClusters
    .filter(({ catagoryCode }) => catagoryCode === CATEGORYCODE_CARD)
    .flatMap(({ objAccountInfoTab = [] }) => objAccountInfoTab)
    .filter((card) => isOwnCardInUse(card) && canCardPay(card.productAccountStatusCode))
    .map(({ CreditLineAmount, ...card }) => ({
      cardId: card.accountId ?? card.cloakedAccountNo,
      productCode: card.hostProductCode ?? '',
      accountName: card.accountName ?? '',
      accountNumber: card.accountNumber ?? card.lstFourDigitOfCard ?? '',
      currencyCode: card.currency ?? '',
      creditLimitAmount: [readDecimal(CreditLineAmount)].find(isPositive),
    }));
