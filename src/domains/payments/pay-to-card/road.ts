import { inject } from '@angular/core';
import type { CanActivateFn, ResolveFn } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { type Day, today } from '#base/days';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import { tagsOf } from '../shared/tags';
import type { PayableCard, SourceAccount } from './accounts';
import { CardPaymentApiService } from './card-payment-api-service';
import type { Receipt } from './readers';

/** What the customer does at each address. */
export const steps = {
  chooseCard: 'pnt/paytocard_100',
  chooseSource: 'pnt/paytocard_200',
  chooseAmount: 'pnt/paytocard_300',
  review: 'pnt/paytocard_400',
  result: 'pnt/paytocard_500',
} as const;

/** What he says of one card. Another one begins anew. */
interface CardBill {
  card?: PayableCard;
  amount?: Decimal;
  source?: SourceAccount;
  date: Day;
  note: string;
  purpose: string;
  subPurpose: string;
  comment: string;
}

interface Payment extends CardBill {
  /** In which he pays, where the way that led here has said so. */
  businessPrimaryCurrency?: string;
  readonly payment: Submission<Receipt>;
  /** What was confirmed last, whatever has been changed in the form since. */
  sent?: {
    readonly card: PayableCard;
    readonly amount: Decimal;
    readonly source: SourceAccount;
    readonly date: Day;
    readonly note: string;
  };
}

const emptyBill = (): CardBill => ({
  card: undefined,
  amount: undefined,
  source: undefined,
  date: today(),
  note: '',
  purpose: '',
  subPurpose: '',
  comment: '',
});

export const tags = tagsOf('Card Payment');

export const cardInAddress = 'selectedCardId';
export const sourceInAddress = 'currentSelectedSrcId';

/** One card payment, from the choice of the card to its result. */
export const payToCardRoad = new Road(
  (scope): Payment => ({ ...emptyBill(), payment: new Submission(scope) }),
  steps.chooseCard,
  // Who looks at instalments in place of the amounts comes back to these.
  ['/epp/eppbooking_150'],
);

export const beginWith = (card: PayableCard | undefined, businessPrimaryCurrency?: string): void =>
  void Object.assign(payToCardRoad.state, emptyBill(), { card, businessPrimaryCurrency });

/** Who comes back from a payment that was made begins another. */
export const beginAnew: CanActivateFn = () => {
  if (payToCardRoad.state.payment.isSpent) payToCardRoad.end();
  return true;
};

/** The card that the address names, as other features lead here. Nothing where the customer is still to choose one. */
export const takeNamedCard: ResolveFn<PayableCard | undefined> = ({ queryParamMap }) => {
  const { state } = payToCardRoad;
  const cardId = queryParamMap.get(cardInAddress);
  const currency = queryParamMap.get('businessPrimaryCurrency') || undefined;
  const isSame = state.card?.cardId === cardId && state.businessPrimaryCurrency === currency;
  if (!cardId || isSame) return state.card;
  return inject(CardPaymentApiService)
    .loadCards(currency)
    .pipe(
      map((cards) => {
        const card = cards.find((one) => one.cardId === cardId);
        beginWith(card, currency);
        return card;
      }),
      // The choice of the card says what is wrong.
      catchError(() => of(undefined)),
    );
};
