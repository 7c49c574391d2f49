import { type Having, isSet, listedOrNone, numberIn } from '#base/told';
import { refusal } from '#core/calls/failure';
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { catchError, map, type Observable, of, switchMap } from 'rxjs';
import { addDays, type Day, today } from '#base/days';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  accountsIn,
  categories,
  type CustomerProfile,
  isOwnCardInUse,
  knownBy,
} from '#core/stores/customer-profile';

/** From the first to the last of these days, both included. Without the last one it lasts as long as the bank lets it. */
export interface Period {
  readonly fromDate: Day;
  readonly toDate?: Day;
}

export interface RaisableCard {
  readonly cardId: string;
  readonly cardName: string;
  /** Masked. */
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  readonly creditLimit?: Decimal;
  readonly leastIncrease: Decimal;
  /** Nothing: the bank says so only once it is asked. */
  readonly mostIncrease?: Decimal;
  /** The bank has not decided yet on what the customer has asked for. */
  readonly isUnderReview?: boolean;
  /** It is raised already, or will be. */
  readonly raise?: Partial<Period> & { readonly creditLimit?: Decimal };
}

export interface Reason {
  readonly value: string;
  readonly label: string;
  /** Nobody knows yet when that will be over: the customer names no last day. */
  readonly isStartOnly?: boolean;
}

/** What else the bank wants to know in some markets. */
export interface ReasonField {
  readonly fieldName: string;
  readonly title: string;
  readonly options: readonly Reason[];
}

/** What the bank can do for the customer's cards. */
export interface RaiseOffer {
  readonly cards: readonly RaisableCard[];
  readonly reasons: readonly Reason[];
  readonly uiInputDetails: readonly ReasonField[];
  /** How far ahead a raise can begin, and how long it can last, if the bank says so. */
  readonly daysAhead: number;
  readonly maxDays?: number;
  /** The bank hasn't said how the cards stand: none of them tells whether its limit is raised. */
  readonly isUntold?: true;
}

interface Application extends Period {
  readonly cardId: string;
  readonly loanAmount: Decimal;
  readonly reason?: string;
  /** By the names of the further fields. */
  readonly details?: Readonly<Record<string, string>>;
  readonly isTncAccepted: boolean;
}

/** The bank's word on it. */
export interface Decision {
  readonly applicationStatus: 'APPROVED' | 'INPROGRESS' | 'REJECTED';
  readonly loanAmount: Decimal;
  /** To which the amount is added. */
  readonly currentCreditLimitAmount?: Decimal;
}

/** So many days the calendars show where the bank sets no limit. */
const aYear = 365;

@Injectable({ providedIn: 'root' })
export class TemporaryLimits extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly messages = inject(MessagesApi);

  raisableCards() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('tcli/raisableCards').pipe(map((told) => offerIn(told, profile)));
  }

  /** Where the bank won't say beforehand which limits it can raise, it still decides on his request for any card of his. */
  ownCards(): RaiseOffer {
    const profile = this.appStore.getCustomerProfile();
    const own = accountsIn(profile, categories.cards).filter(isOwnCardInUse);
    const cards = own.map(({ cloakedAccountNo: cardId }) => ({ cardId }));
    return { ...offerIn({ cards }, profile), isUntold: true };
  }

  applicationAdd(application: Application, whereToLook: string): Plan<Decision> {
    return this.steps.given(application).request(
      (body) =>
        this.call('tcli/applicationAdd', { body }).pipe(
          switchMap(({ applicationStatus: told, loanAmount, currentCreditLimitAmount }) =>
            this.statusBy(told, body.cardId).pipe(
              map((applicationStatus) => ({
                applicationStatus,
                loanAmount: readDecimal(loanAmount) ?? body.loanAmount,
                currentCreditLimitAmount: readDecimal(currentCreditLimitAmount),
              })),
            ),
          ),
        ),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** A word that nobody knows is a no. Without one, the card shows what has come of it. */
  private statusBy(told: string | undefined, cardId: string): Observable<Decision['applicationStatus']> {
    // The bank has the request, but could do nothing with it: a no, though the reply says yes.
    if (told === 'ERROR') throw refusal({});
    if (told) return of(told === 'APPROVED' || told === 'INPROGRESS' ? told : 'REJECTED');
    return this.raisableCards().pipe(
      catchError(() => of({ cards: [] })),
      map(({ cards }) => {
        const card = cards.find((one) => one.cardId === cardId);
        if (card?.raise) return 'APPROVED';
        if (card?.isUnderReview) return 'INPROGRESS';
        return needed(undefined);
      }),
    );
  }

  /** The bank writes to the customer what has come of it. Nobody waits for that. */
  alertsNotifications({ applicationStatus, loanAmount }: Decision): void {
    this.messages
      .notifyAlert({
        messageCode: `TCLI_${applicationStatus}`,
        notes: [{ name: 'AMOUNT', value: loanAmount }],
      })
      .subscribe({ error: () => undefined });
  }
}

function offerIn(
  { cards, reasons, uiInputDetails, ...days }: Reply<'tcli/raisableCards'>,
  profile: CustomerProfile | undefined,
): RaiseOffer {
  return {
    cards: listed('cardId', cards)
      .map((card) => cardIn(card, profile))
      .filter((card) => !isOpen(card) || canGrow(card)),
    reasons: reasonsIn(reasons),
    // Nobody could answer where there is nothing to choose from.
    uiInputDetails: listedOrNone('fieldName', uiInputDetails)
      .map(({ fieldName, title = '', options }) => ({ fieldName, title, options: reasonsIn(options) }))
      .filter(({ options }) => options.length > 0),
    daysAhead: numberIn(days.daysAhead) ?? aYear,
    maxDays: numberIn(days.maxDays),
  };
}

type ToldCard = Having<'cardId', EntryOf<Reply<'tcli/raisableCards'>['cards']>>;

function cardIn(
  { cardId, isUnderReview, raise, ...told }: ToldCard,
  profile: CustomerProfile | undefined,
): RaisableCard {
  const { accountName, accountNumber, currency } = knownBy(profile, cardId);
  return {
    cardId,
    cardName: accountName,
    displayCardNumber: accountNumber,
    currencyCode: told.currencyCode ?? currency,
    creditLimit: readDecimal(told.creditLimit),
    leastIncrease: readDecimal(told.leastIncrease) ?? ('1' as Decimal),
    mostIncrease: readDecimal(told.mostIncrease),
    isUnderReview: isSet(isUnderReview),
    raise: raise && { ...raise, creditLimit: readDecimal(raise.creditLimit) },
  };
}

const reasonsIn = (reasons: Reply<'tcli/raisableCards'>['reasons']): readonly Reason[] =>
  listedOrNone('value', reasons).map(({ value, label = value, isStartOnly }) => ({
    value,
    label,
    isStartOnly: isSet(isStartOnly),
  }));

/** Nothing stands in the way of asking for it. */
export const isOpen = ({ raise, isUnderReview }: RaisableCard): boolean => !raise && !isUnderReview;

/** Not where its limit is as high already as it can be. */
const canGrow = ({ leastIncrease, mostIncrease }: RaisableCard): boolean =>
  !mostIncrease || (new Big(mostIncrease).gt(0) && new Big(mostIncrease).gte(leastIncrease));

/** Limits grow by whole amounts. */
export const canGrowBy = (increase: Decimal, { leastIncrease, mostIncrease }: RaisableCard): boolean =>
  new Big(increase).gte(leastIncrease) &&
  (!mostIncrease || new Big(increase).lte(mostIncrease)) &&
  new Big(increase).mod(1).eq(0);

export const firstDays = ({ daysAhead }: RaiseOffer) => ({
  firstDay: today(),
  lastDay: addDays(today(), daysAhead),
});

export const lastDays = (fromDate: Day, { maxDays = aYear }: RaiseOffer) => ({
  firstDay: fromDate,
  lastDay: addDays(fromDate, maxDays - 1),
});
