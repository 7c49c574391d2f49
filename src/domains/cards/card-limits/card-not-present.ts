import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { type Decimal, readDecimal } from '#base/money';
import { listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { type Account, accountsIn, categories, knownBy } from '#core/stores/customer-profile';

/** How a credit card takes payments for which nobody sees it. */
export interface NotPresentLimit {
  readonly cardId: string;
  readonly cardName: string;
  /** Masked. */
  readonly cardNumber: string;
  readonly currency: string;
  /** Missing: the bank keeps it to itself, and turns down what goes beyond it. */
  readonly creditLimit?: Decimal;
  /** The most of a day. Missing: the credit limit alone counts. */
  readonly dailyLimit?: Decimal;
  /** The bank doesn't say whether there is one. */
  readonly isUntold?: true;
}

@Injectable({ providedIn: 'root' })
export class NotPresentApi extends ApiBase {
  /** Of all the customer's credit cards that are in use. A bank that lists none with its yes means those of the profile. */
  limits() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('cardnotpresent/cardnotpresent').pipe(
      map((cards) => {
        const listed = listedIfTold('cardId', cards);
        if (!listed) return accountsIn(profile, categories.cards).map(untold);
        return listed.map((told): NotPresentLimit => {
          const { accountName, accountNumber, currency } = knownBy(profile, told.cardId);
          return {
            cardId: told.cardId,
            cardName: accountName,
            cardNumber: accountNumber,
            currency: told.currency ?? currency,
            creditLimit: readDecimal(told.creditLimit),
            dailyLimit: readDecimal(told.dailyLimit),
          };
        });
      }),
    );
  }

  /** Without an amount, the card has no such limit any more. */
  update(cardId: string, dailyLimit: Decimal | undefined) {
    const body = { cardId, isOn: dailyLimit !== undefined, dailyLimit };
    // A bank that tells the limit of no card may leave out this one, too.
    return this.call('cardnotpresent/update', { body });
  }
}

/** Nothing where the bank doesn't say. */
export const isLimited = ({ isUntold, dailyLimit }: NotPresentLimit): boolean | undefined =>
  isUntold ? undefined : dailyLimit !== undefined;

/** A card of which the bank tells nothing. */
const untold = ({
  cloakedAccountNo: cardId,
  accountName: cardName = '',
  accountNumber: cardNumber = '',
  currency = '',
  CreditLineAmount,
}: Account): NotPresentLimit => ({
  cardId,
  cardName,
  cardNumber,
  currency,
  creditLimit: readDecimal(CreditLineAmount),
  isUntold: true,
});
