import { refusal, CallFailure } from '#core/calls/failure';
import { inject, Injectable } from '@angular/core';
import { map, of } from 'rxjs';
import { readPositive } from '#base/money';
import { isNo, isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { ProfileApi } from '#business/api/profile-api';
import {
  type AddedCurrency,
  type Enrolment,
  type WalletEnd,
  WalletApi,
  type WalletAccount,
  type WalletCard,
} from '../shared/wallet-api';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export const hasWallet = ({ cardEnrollmentStatus }: WalletCard): boolean =>
  !['NOT_ENROLLED', 'DISENROLLED'].includes(cardEnrollmentStatus);

export const topsUp = ({ autoTopUpIndicator }: WalletCard): boolean => autoTopUpIndicator === 'ENROLLED';

/** What the card draws on, its own account among them. */
export const linkedTo = ({ accountDetails }: WalletCard): readonly WalletAccount[] =>
  accountDetails.filter(({ enrollmentStatusFlag }) => enrollmentStatusFlag);

export const ownAccount = ({ accountDetails }: WalletCard): WalletAccount | undefined =>
  accountDetails.find(({ primaryAccountFlag }) => primaryAccountFlag);

/** What it could draw on, too. */
export const notLinkedTo = ({ accountDetails }: WalletCard): readonly WalletAccount[] =>
  accountDetails.filter(({ enrollmentStatusFlag }) => !enrollmentStatusFlag);

/** Accounts that pages offer to link with a card: never its own, whatever the bank says of that one. */
export const linkableTo = (card: WalletCard): readonly WalletAccount[] =>
  notLinkedTo(card).filter(({ primaryAccountFlag }) => !primaryAccountFlag);

/** Whether it can get a wallet on the pages: with such accounts, or with those that the bank chooses where it tells none. */
export const canEnrol = (card: WalletCard): boolean =>
  !hasWallet(card) && (!card.areAccountsTold || linkableTo(card).length > 0);

/** Beside its own account: what the card draws on, or could draw on with a wallet. */
export const drawnOnBy = (card: WalletCard): readonly WalletAccount[] =>
  (hasWallet(card) ? linkedTo(card) : notLinkedTo(card)).filter(
    ({ primaryAccountFlag }) => !primaryAccountFlag,
  );

/** Those in one currency: the card can draw on a single one of them. */
function byCurrency(
  accounts: readonly WalletAccount[],
): readonly (readonly [WalletAccount, ...WalletAccount[]])[] {
  const groups = new Map<string, [WalletAccount, ...WalletAccount[]]>();
  for (const account of accounts) {
    const group = groups.get(account.currencyCode);
    if (group) group.push(account);
    else groups.set(account.currencyCode, [account]);
  }
  return [...groups.values()];
}

const pickedIn = (group: readonly WalletAccount[], picked: readonly string[]) =>
  group.find(({ accountId }) => picked.includes(accountId));

/**
 * The next accounts among which the customer has to choose: he has several in their currency, those that are linked
 * counted in. Nothing once he has chosen everywhere.
 */
export const nextChoice = (
  { accountDetails }: WalletCard,
  free: readonly WalletAccount[],
  picked: readonly string[],
): readonly WalletAccount[] | undefined =>
  byCurrency(free).find(
    (group) =>
      accountDetails.filter(({ currencyCode }) => currencyCode === group[0].currencyCode).length > 1 &&
      !pickedIn(group, picked),
  );

/** One account for each currency. */
export const accountsFor = (
  free: readonly WalletAccount[],
  picked: readonly string[],
): readonly WalletAccount[] => byCurrency(free).map((group) => pickedIn(group, picked) ?? group[0]);

/** What most people need. Where the bank doesn't say what a card can get, it judges each of them. */
const usualCurrencies = ['USD', 'EUR', 'GBP', 'JPY', 'AUD', 'CAD', 'CHF', 'CNY', 'HKD', 'SGD', 'NZD'];

/** The currencies that the card can still get. That of its own account it has in any case. */
export function furtherCurrencies(card: WalletCard): readonly string[] {
  const held = [card.primary ?? ownAccount(card), ...linkedTo(card)].map((account) => account?.currencyCode);
  const possible = card.currencyDetails?.map(({ currencyCode }) => currencyCode) ?? usualCurrencies;
  return possible.filter((code) => !held.includes(code));
}

/** Those that the bank says it has left out, though the customer wanted them. It may tell of others, too. */
export function leftOut(
  { accountDetails = [] }: Enrolment,
  wanted: readonly WalletAccount[],
): readonly WalletAccount[] {
  const without = accountDetails.filter(({ record }) => isNo(record.enrollmentStatusFlag));
  return wanted.filter(({ accountId }) => without.some((one) => one.accountId === accountId));
}

/** Where the customer has wanted none of them himself, the bank says which the card draws on now. */
export const drawnOnNow = ({ accountDetails = [] }: Enrolment): readonly WalletAccount[] =>
  accountDetails.filter(({ record }) => !isNo(record.enrollmentStatusFlag));

/** At his first visit, and at every so many. */
export const isReminderDue = (visits: number, every = 0): boolean =>
  visits === 1 || (every > 0 && visits % every === 0);

/** Of a change that the bank has not made, without a word on it. */
export const notChanged = 'NOT_CHANGED';

/** The bank's yes says that the card has a wallet. One that had it before may still not draw on a further account. */
const linked =
  (card: WalletCard, accounts: readonly WalletAccount[]) =>
  (enrolment: Enrolment): Enrolment => {
    if (hasWallet(card) && leftOut(enrolment, accounts).length > 0) throw refusal({ code: notChanged });
    return enrolment;
  };

/** The bank's yes may still say that the card keeps its wallet. Where it has to say so and doesn't, nobody knows. */
export const ended =
  (mustSaySo: boolean) =>
  ({ errorCode, ...enrolment }: WalletEnd): Enrolment => {
    const { enrollmentStatusFlag } = enrolment;
    if (mustSaySo && enrollmentStatusFlag === undefined && !errorCode) throw new CallFailure(200, '');
    if (isSet(enrollmentStatusFlag ?? mustSaySo)) throw refusal({ code: errorCode ?? notChanged });
    return enrolment;
  };

/** The card keeps its wallet without the top-up, so the flag says nothing of it. An error beside the yes does. */
function withoutTopUp({ errorCode, ...enrolment }: WalletEnd): Enrolment {
  if (errorCode) throw refusal({ code: errorCode });
  return enrolment;
}

type Origin = 'pages' | 'screens';

/** Debit cards that pay in several currencies. Each change says where the customer looks if no word comes of it. */
@Injectable({ providedIn: 'root' })
export class NwalletApiService extends ApiBase {
  private readonly api = inject(WalletApi);
  private readonly profiles = inject(ProfileApi);
  private readonly steps = inject(Steps);

  cards() {
    return this.api.getMultiCurrencyAccountEligibility();
  }

  enrolment(
    card: WalletCard,
    accounts: readonly WalletAccount[],
    text: string,
    from: Origin = 'pages',
  ): Plan<Enrolment> {
    return this.steps
      .given({ accounts })
      .request(({ accounts }) => this.enrol(from, card.cardId, accounts).pipe(map(linked(card, accounts))), {
        whereToLook: { text },
        afterwards: () => {
          // The profile may come without a word on it for a while.
          this.profiles.syncAllCustomerProfile({ gwenrollstatus: 'Y' });
          // The phone shows the wallet on its own screens.
          return of(this.profiles.refreshPhone(true));
        },
      });
  }

  /** Whether the card's own account pays what the others can't. */
  topUp(card: WalletCard, isOn: boolean, text: string, from: Origin = 'pages'): Plan<Enrolment> {
    const { cardId } = card;
    const accounts = linkedTo(card).filter(({ primaryAccountFlag }) => !primaryAccountFlag);
    return this.steps
      .given({ accounts })
      .request(
        ({ accounts }) =>
          isOn
            ? this.enrol(from, cardId, accounts, true)
            : this.api.multiCurrencyAccountDisEnrollment(cardId, 'wallet').pipe(map(withoutTopUp)),
        { whereToLook: { text } },
      );
  }

  /** @param mustSaySo the yes is one only where it says that the card has no wallet: for the pages, not the screens. */
  end({ cardId }: WalletCard, text: string, mustSaySo = false): Plan<Enrolment> {
    return this.steps
      .given()
      .request(() => this.api.multiCurrencyAccountDisEnrollment(cardId).pipe(map(ended(mustSaySo))), {
        whereToLook: { text },
        afterwards: () => {
          // Of several cards another one may have its wallet still.
          if (!this.api.hasSeveral) this.profiles.syncAllCustomerProfile({ gwenrollstatus: 'N' });
          return of(null);
        },
      });
  }

  /** What the request holds depends on where the customer is, by which the bank tells its clients apart. */
  private enrol(from: Origin, cardId: string, accounts: readonly WalletAccount[], autoTopUpFlag?: boolean) {
    return from === 'screens'
      ? this.api.multiCurrencyAccountEnrollment(cardId, accounts, autoTopUpFlag === true)
      : this.api.multiCurrencyAccountEnrollment1(cardId, accounts, autoTopUpFlag);
  }

  /** The customer gets an account in the currency unless he has one. */
  addition(card: WalletCard, currency: string, text: string): Plan<AddedCurrency> {
    // The bank wants one on which the card draws already, whichever it is.
    const drawnOn = card.accountDetails.find(({ enrollmentStatusFlag }) => enrollmentStatusFlag);
    return this.steps
      .given({ currency, accountId: (drawnOn ?? ownAccount(card))?.accountId ?? '' })
      .request(
        ({ currency, accountId }) => this.api.enrollSelectedCurrency(card.cardId, currency, accountId),
        { whereToLook: { text } },
      );
  }

  /** What one unit of each currency costs the customer, as far as the bank says so. */
  rates(baseCurrencyCode: string, currencies: readonly string[]) {
    const fxList = currencies.map((alternateCurrencyCode) => ({ baseCurrencyCode, alternateCurrencyCode }));
    return this.call('nwallet/fxRates', { body: { fxList, productType: null } }).pipe(
      map(({ fxRates = [] }) =>
        fxRates.flatMap(({ currencyCode, customerSellrate }) => {
          const rate = readPositive(customerSellrate);
          return currencyCode && rate ? [{ currencyCode, rate }] : [];
        }),
      ),
    );
  }
}
