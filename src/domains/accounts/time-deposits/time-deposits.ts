/*
 * Asks the bank about time deposits and turns its sparsely filled replies into the records that
 * the pages work with. Values go through the readers for money and flags, and gaps are filled from
 * the customer's profile, from his wish or from a constant. What can't be replaced goes through
 * needed, which makes the stream fail. A simulation has to come before a booking, because book
 * sends the controlFlowId that simulate received.
 */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import { forkJoin, map, type Observable, of } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { mainBalance } from '#base/account-balances';
import { isTimeDeposit } from '#base/account-states';
import { type Decimal, readDecimal, readPositive } from '#base/money';
import { isNo, isSet, isYes, listedIfTold, listedOrNone, numberIn } from '#base/told';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed, needed } from '#core/calls/reply';
import { CommonService } from '#core/market/common-service';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
  idOf,
  knownBy,
} from '#core/stores/customer-profile';
import { fundTypes } from './plan';
import type {
  BookedDeposit,
  DebitAccount,
  DepositOffer,
  DepositOverview,
  DepositRates,
  DepositRecord,
  DepositRelationship,
  DepositWish,
  Instructions,
  Simulation,
  TenorRate,
} from './records';

/**
 * Adds these names to the shared rule interface by declaration merging, so that
 * getFeatureRuleByKey can be asked for them by type.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The newer generation of these pages: an offer may go with a deposit. */
    enable_ktref_timedeposit_offer: boolean;
    /** Beside that, money that is new to the bank earns more. */
    enable_existing_new_fund: boolean;
    /** The newest plan of a deposit: the maximum of a tier belongs to the next one. */
    enable_timedeposit_setup_enhancement: boolean;
    /** The account that pays has a sheet of its own, which says what stands in it. */
    enable_timedeposit_debitfrom_enhancement: boolean;
    /** Time deposits introduce themselves to whoever is new to them. */
    enable_timedeposit_intro_enhancement: boolean;
  }
}

/** The bank's side of time deposits. */
@Injectable({ providedIn: 'root' })
export class TimeDeposits extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly common = inject(CommonService);

  getOverview() {
    // The profile is read when the method is called, not when the reply arrives, so a later change
    // of the profile needs a new call.
    const profile = this.appStore.getCustomerProfile();
    return this.call('timeDeposit/overview').pipe(
      map(({ relationshipDetails, depositDetails, currencyCodes }): DepositOverview => {
        // The key 'accountDetails' is what an entry must have. A relationship whose accounts the
        // bank didn't tell drops out here, so the accounts can be read below without a check.
        const relationships = listedIfTold(
          'accountDetails',
          relationshipDetails?.map((one) => relationshipIn(one, profile)),
        );
        // These serve only to derive the currencies where the bank sends none. Accounts in AUD,
        // USD and AUD give AUD and USD, in the order of their first appearance.
        const accounts = relationships?.flatMap(({ accountDetails }) => accountDetails) ?? [];
        return {
          relationshipDetails: relationships,
          depositDetails:
            listedIfTold('depositId', depositDetails)?.map((one) => depositIn(one, profile)) ??
            heldDeposits(profile),
          currencyCodes: currencyCodes ?? [
            ...new Set(accounts.map(({ accountCurrencyCode }) => accountCurrencyCode)),
          ],
        };
      }),
    );
  }

  /**
   * For a deposit in this currency that the account pays for. It fails only without interest rates.
   * @param relationshipId whose money counts. Without it, all that the customer has.
   */
  getRates(payer: DebitAccount, currencyCode: string, relationshipId?: string): Observable<DepositRates> {
    const { accountId, accountCurrencyCode } = payer;
    // forkJoin waits for all three and fails if one of them does, which is why the exchange rate
    // and the balances turn a failed call into null themselves. The same currency needs no call,
    // as its rate is 1. Balances are asked for in the account's currency, not the deposit's, and
    // are spread flat into the result.
    return forkJoin({
      rateDetails: this.getTiers(accountId, currencyCode),
      fxRate: accountCurrencyCode === currencyCode ? of('1' as Decimal) : this.getFxRate(payer, currencyCode),
      balances: this.getBalancesApi(accountCurrencyCode, relationshipId),
    }).pipe(map(({ balances, ...rates }) => ({ ...rates, ...balances })));
  }

  private getTiers(accountId: string, currencyCode: string) {
    // With the rule on, includesMaximum is false: under a maximum of 10000, a sum of exactly 10000
    // then falls to the next tier.
    const isEnhanced = this.common.getFeatureRuleByKey('enable_timedeposit_setup_enhancement');
    return this.call('timeDeposit/interestRates', { body: { accountId, currencyCode } }).pipe(
      map(({ rateDetails }) => {
        // A tier without a currency counts as being in the one asked for. Of tiers in AUD, in USD
        // and without a currency, a request for AUD keeps the first and the last. Tiers without
        // rates stay in the list as long as another tier has one.
        const tiers = needed(rateDetails)
          // The bank may tell the rates of other currencies, too.
          .filter(({ currency = currencyCode }) => currency === currencyCode)
          .map((tier) => ({
            currency: currencyCode,
            fundType: fundTypes.find((one) => one === tier.fundType),
            minimumTierAmount: readDecimal(tier.minimumTierAmount) ?? none,
            maximumTierAmount: readPositive(tier.maximumTierAmount),
            includesMaximum: !isEnhanced,
            tenorRates: ratesIn(tier.tenorRates),
          }));
        // Without a single rate nobody could go on from the plan.
        return needed(tiers.some(({ tenorRates }) => tenorRates.length > 0) ? tiers : undefined);
      }),
    );
  }

  /** What one unit of the account's currency buys, by what a sum does that is large enough to tell it exactly. */
  private getFxRate({ accountId, currentBalanceAmount }: DebitAccount, currencyCode: string) {
    // An account with 2500000 asks with its own balance. One with 500, or with an unknown balance,
    // asks with 1000000, so that the rounding of the converted sum weighs little in the quotient.
    const isLarge = currentBalanceAmount && new Big(currentBalanceAmount).gt(largeSum);
    const transactionAmount = isLarge ? currentBalanceAmount : largeSum;
    return this.call('timeDeposit/fxRates', { body: { accountId, transactionAmount, currencyCode } }).pipe(
      dataOr(null),
      map((told) => {
        // The reply may hold several currencies, so the entry is picked by the currency that the
        // customer buys.
        const rate = told?.fxRateDetails?.find((one) => one.customerBuyCurrencyCode === currencyCode);
        const converted = readPositive(rate?.convertedTransactionAmount);
        // If 1000000 becomes 650000, the rate is 0.65. Ten decimals are kept, and toFixed writes
        // small rates without an exponent, which toString wouldn't. Without a positive converted
        // sum the rate stays undefined.
        return converted && (new Big(converted).div(transactionAmount).round(10).toFixed() as Decimal);
      }),
    );
  }

  /** Whether it matters there that money is new. */
  get asksForFunds(): boolean {
    // Compared with true, so a rule that is not set counts as off.
    return (
      this.common.getFeatureRuleByKey('enable_existing_new_fund') === true &&
      this.common.getFeatureRuleByKey('enable_ktref_timedeposit_offer') === true
    );
  }

  private getBalancesApi(currencyCode: string, relationshipId?: string) {
    // An empty object and not an empty stream: forkJoin in getRates would complete without a value
    // if one of its sources emitted none.
    if (!this.asksForFunds) return of({});
    return this.call('timeDeposit/balances', { body: { relationshipId, currencyCode } }).pipe(
      dataOr(null),
      map((told) => ({
        totalBalanceAmount: readDecimal(told?.totalBalanceAmount),
        newFundAmount: readDecimal(told?.newFundAmount),
      })),
    );
  }

  getOffers() {
    // An offer is converted first and then checked in a list of its own. That way the check on
    // offerName sees the name that offerIn may have made from the currencies, not just the one
    // that the bank sent.
    return this.call('timeDeposit/offers').pipe(
      map(({ offerDetails }) => ({
        offerDetails: listed((told) => listedOrNone('offerName', [offerIn(told)]), offerDetails),
      })),
    );
  }

  /** "SOFT_WARNING_THREE": he may need special care. "NO_BLOCK": nothing speaks against it. */
  evaluateCustomerEligibility() {
    return this.call('timeDeposit/evaluateCustomerEligibility', { body: { productName: 'DEPOSIT' } });
  }

  /** Changes nothing yet. What the bank doesn't repeat is as the customer has planned it. */
  simulate(wish: DepositWish, payer: DebitAccount) {
    return this.call('timeDeposit/simulate', { body: wish }).pipe(
      map((told): Simulation => {
        const currencyCode = told.currencyCode ?? wish.currencyCode;
        const debitAmount = readDecimal(told.debitAmount) ?? wish.transactionAmount;
        const debitCurrencyCode = told.debitCurrencyCode ?? payer.accountCurrencyCode;
        // The debited sum can stand in for the deposited one only within one currency. For 1000
        // AUD into an AUD deposit it is 1000, but for a USD deposit it stays undefined until the
        // bank tells it.
        const isExchanged = debitCurrencyCode !== currencyCode;
        // Two values are indispensable: the controlFlowId, without which nothing can be booked,
        // and a rate, from the bank or else from the wish.
        return {
          controlFlowId: needed(told.controlFlowId),
          debitAmount,
          debitCurrencyCode,
          depositAmount: readDecimal(told.depositAmount) ?? (isExchanged ? undefined : debitAmount),
          currencyCode,
          tenor: told.tenor ?? wish.tenor,
          interestRate: needed(readDecimal(told.interestRate) ?? wish.interestRate),
          interestAmount: readDecimal(told.interestAmount),
          valueDate: told.valueDate,
          maturityDate: told.maturityDate,
          offerName: told.offerName,
        };
      }),
    );
  }

  book({ controlFlowId }: Simulation, instructions: Instructions): Plan<BookedDeposit> {
    // Makes no call here. The plan gets a function that books with the body collected by given,
    // which is the controlFlowId of the simulation together with the instructions.
    return this.steps
      .given({ controlFlowId, ...instructions })
      .stepUp('timeDeposit')
      .request((body) => this.call('timeDeposit/book', { body }), { whereToLook: 'accounts' });
  }

  updateInstructions({ depositId }: DepositRecord, instructions: Instructions) {
    // Unlike a booking, this is a plain call without a step-up, and the deposit is named by its id
    // in the body.
    return this.call('timeDeposit/updateInstructions', { body: { depositId, ...instructions } });
  }
}

/**
 * Taken from the type of the reply, so that a change of the service's shape shows up as a type
 * error in the functions below.
 */
type Overview = Reply<'timeDeposit/overview'>;
type ToldDeposit = EntryOf<Overview['depositDetails']>;
type ToldRelationship = EntryOf<Overview['relationshipDetails']>;
type ToldPayer = EntryOf<ToldRelationship['accountDetails']>;
type ToldOffer = EntryOf<Reply<'timeDeposit/offers'>['offerDetails']>;

/**
 * A decimal is a string here, so '0' is truthy and passes checks that are meant for undefined.
 */
const none = '0' as Decimal;
const largeSum = '1000000' as Decimal;

/**
 * Serves the tiers of a new deposit and the rollover rates of an existing one. A tenor whose rate
 * can't be read is left out, so each entry that remains has both.
 */
const ratesIn = (told: ToldDeposit['rolloverRates']): readonly TenorRate[] =>
  listedOrNone('tenor', told).flatMap(({ tenor, interestRate: rate }) => {
    const interestRate = readDecimal(rate);
    return interestRate ? [{ tenor, interestRate }] : [];
  });

/** Its id and its title may stand with its accounts only. It has none of these where the bank doesn't tell them. */
function relationshipIn(
  { relationshipId: own, relationshipTitle, accountDetails }: ToldRelationship,
  profile: CustomerProfile | undefined,
): Omit<DepositRelationship, 'accountDetails'> & Partial<DepositRelationship> {
  const told = listedIfTold('accountId', accountDetails);
  // The relationship's own id comes first, then that of the first account that has one.
  const relationshipId = own ?? told?.find((one) => one.relationshipId)?.relationshipId ?? '';
  const accounts = told?.map((one) => payerIn(one, profile));
  // Without a title the distinct account names are joined: Savings, Savings and Everyday give
  // 'Savings, Everyday'. Where no accounts are told, the set is built from undefined and is simply
  // empty.
  return {
    relationshipId,
    relationshipTitle: relationshipTitle ?? [...new Set(accounts?.map((one) => one.accountName))].join(', '),
    accountDetails: accounts,
  };
}

function payerIn(
  { accountId, ...told }: ToldPayer & { readonly accountId: string },
  profile: CustomerProfile | undefined,
): DebitAccount {
  const known = accountBy(profile, accountId);
  const currentBalanceAmount = readDecimal(told.currentBalanceAmount);
  // Names and numbers come from the profile alone and balances from the bank alone, while the
  // currency may come from either. A missing local balance falls back on the account's own and
  // then on '0', but currentBalanceAmount stays undefined so that an unknown balance can be told
  // from zero.
  return {
    accountId,
    accountName: known?.accountName ?? '',
    displayAccountNumber: known?.accountNumber ?? '',
    accountCurrencyCode: told.accountCurrencyCode ?? known?.currency ?? '',
    currentBalanceAmount,
    localCurrencyCurrentBalanceAmount:
      readDecimal(told.localCurrencyCurrentBalanceAmount) ?? currentBalanceAmount ?? none,
    // Only one that sleeps is marked.
    activeFlag: !isNo(told.activeFlag),
  };
}

/** Where the bank doesn't list them here, the customer's profile still knows which there are. */
function heldDeposits(profile: CustomerProfile | undefined): readonly DepositRecord[] | undefined {
  // The deposits category may hold other products too, so the list is narrowed to time deposits
  // that have an id.
  const held = accountsIn(profile, categories.deposits).flatMap((account) => {
    const depositId = idOf(account);
    if (!isTimeDeposit(account) || !depositId) return [];
    // The principal has to follow the spread, because depositIn sets principalAmount to undefined
    // when it is given nothing but an id.
    return [{ ...depositIn({ depositId }, profile), principalAmount: mainBalance(account).amount }];
  });
  // Undefined means that nobody knows of a deposit. An empty list is kept for the bank's own
  // answer that there are none.
  return held.length > 0 ? held : undefined;
}

function depositIn(
  told: ToldDeposit & { readonly depositId: string },
  profile: CustomerProfile | undefined,
): DepositRecord {
  const { accountName, accountNumber, currency } = knownBy(profile, told.depositId);
  // For the name, number and currency the bank's word goes before the profile's. The flag isn't
  // forced to a boolean, so an untold one differs from 'N', which gives false. With || an empty
  // rolloverTenor becomes undefined as well.
  return {
    depositId: told.depositId,
    relationshipId: told.relationshipId,
    accountName: told.accountName ?? accountName,
    displayAccountNumber: told.displayAccountNumber ?? accountNumber,
    currencyCode: told.currencyCode ?? currency,
    principalAmount: readDecimal(told.principalAmount),
    interestRate: readDecimal(told.interestRate),
    interestAmount: readDecimal(told.interestAmount),
    valueDate: told.valueDate,
    maturityDate: told.maturityDate,
    pendingDepositFlag: isSet(told.pendingDepositFlag),
    payOutAccountId: told.payOutAccountId,
    rolloverTenor: told.rolloverTenor || undefined,
    remarks: told.remarks ?? '',
    rolloverLockRate: readDecimal(told.rolloverLockRate),
    rolloverRates: ratesIn(told.rolloverRates),
  };
}

/**
 * The empty defaults let the nested fields be read where the bank leaves out the promotion or the
 * rate. An offer without a name is called after its distinct currencies, such as 'AUD, USD'.
 */
const offerIn = ({
  offerId,
  offerName,
  promotionDetails: promotion = {},
  rateDetails = {},
  offerList,
}: ToldOffer): DepositOffer => ({
  offerId,
  offerName: offerName ?? [...new Set(offerList?.flatMap(({ currency }) => currency ?? []))].join(', '),
  promotionDetails: {
    unlockedOfferFlag: isYes(promotion.unlockedOfferFlag),
    activity: promotion.activity ?? '',
    endDate: promotion.endDate,
    residualCount: numberIn(promotion.residualCount),
    residualAmount: readPositive(promotion.residualAmount),
  },
  rateDetails: {
    preferentialRate: readDecimal(rateDetails.preferentialRate),
    tenorCode: rateDetails.tenorCode ?? '',
  },
  offerList: offerList?.flatMap(({ limitOfFundType: told, currency }) => {
    // A fund type that is known gives one entry. A missing or unknown one means no limit, so the
    // currency is listed once for each of fundTypes. An entry without a currency gives none.
    const limits = fundTypes.filter((one) => one === told);
    return currency
      ? (limits.length > 0 ? limits : fundTypes).map((limitOfFundType) => ({ limitOfFundType, currency }))
      : [];
  }),
});
