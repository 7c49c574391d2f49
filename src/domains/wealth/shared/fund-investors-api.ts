import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { isSet, isYes } from '#base/told';
import { eachOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy } from '#core/stores/customer-profile';
import { linkableAccountsIn, ratingsIn, relationshipsIn, settlementAccountsIn } from './fund-readers';
import type {
  FundOrderType,
  FundAccount,
  FundAccountKind,
  FundIndicator,
  FundInvestor,
  FundRelationship,
  SettlementAccount,
} from './fund-records';
import { eachHalf, type Half } from './investment-methods';
import { knownAccounts } from './known-accounts';
import { ownFirst } from './relationships';

const orderTypes = { once: 'BUY_AMOUNT', monthly: 'RSP_AMOUNT' } as const satisfies Readonly<
  Record<Half, FundOrderType>
>;

interface FundAccountOpenRequest {
  readonly relationshipId: string;
  readonly mutualFundAccountType: FundAccountKind;
  /** Those that pay for funds, one in the market's own currency among them. */
  readonly account: readonly { readonly accountId: string }[];
  /** The customer agrees that all of them are linked, where nobody asks him which. */
  readonly consentGivenFlag?: boolean;
  /** Of the fund for which it is opened, where the market tells them apart. */
  readonly accountIndicator?: FundIndicator;
}

export interface Investing<One> {
  readonly relationships: readonly One[];
  /** Those with another company of the bank. */
  readonly areOthersLeftOut: boolean;
  /** The bank has said how much risk suits them. */
  readonly areRated?: boolean;
}

/** With whom the customer invests in funds: what they may do, and with which accounts. */
@Injectable({ providedIn: 'root' })
export class FundInvestorsApi extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly utils = inject(AppUtils);

  /** With whom the customer can invest. */
  getRelationships(): Observable<Investing<FundRelationship>> {
    return forkJoin([
      this.call('mutualFund/getRelationshipsAndAccounts'),
      this.getRiskRatings().pipe(catchError(() => of(undefined))),
    ]).pipe(
      map(([told, ratings]) => ({
        relationships: relationshipsIn(told, this.known, ratings ?? new Map()),
        areRated: ratings !== undefined,
        areOthersLeftOut: isYes(told.cLVRelationshipsSuppressedFlag),
      })),
    );
  }

  /** With whom he can invest, and how much risk suits them. Without that, nobody can say that they have no profile. */
  getRatedRelationships(): Observable<readonly FundRelationship[]> {
    return this.getRelationships().pipe(
      map(({ relationships, areRated }) => {
        if (!areRated) throw new Error('The bank tells no risk ratings');
        return relationships;
      }),
    );
  }

  /** How much risk suits the customer in each of his relationships that has a profile, by the relationship's id. */
  getRiskRatings(): Observable<ReadonlyMap<string, string>> {
    return this.call('wealthDashboard/investmentProfileSummaryForIRP').pipe(map(ratingsIn));
  }

  /** With whom he can invest, and what keeps each of them from it. Those that can't be checked stop no others. */
  getInvestors(): Observable<Investing<FundInvestor>> {
    return this.getRelationships().pipe(
      switchMap(({ relationships: all, areOthersLeftOut }) =>
        this.checkInvestors(all).pipe(map((relationships) => ({ relationships, areOthersLeftOut }))),
      ),
    );
  }

  private checkInvestors(all: readonly FundRelationship[]): Observable<readonly FundInvestor[]> {
    return eachOr(
      all.map((one) => this.checkInvestor(one)),
      undefined,
    ).pipe(map((found) => all.map((one, place) => found[place] ?? unchecked(one))));
  }

  private checkInvestor(relationship: FundRelationship): Observable<FundInvestor> {
    const { accounts } = relationship;
    return forkJoin({
      eligibility: this.checkInvestmentEligibility(relationship),
      ...eachHalf((half) => this.takingOrders(accounts[half], half)),
    }).pipe(
      map(({ eligibility: { hasProfile, knowsFunds }, ...found }) => ({
        ...relationship,
        accounts: eachHalf((half) => found[half].taking),
        hasProfile,
        knowsFunds,
        canOrder: eachHalf((half) => accounts[half].length === 0 || found[half].taking.length > 0),
        isUnseen: found.once.isUnseen || found.monthly.isUnseen,
      })),
    );
  }

  /** Whether the bank knows enough of these people to let them invest. */
  checkInvestmentEligibility({ relationshipId }: FundRelationship) {
    const query = { relationshipId, investmentProduct: 'MUTUAL_FUND' as const };
    return this.call('mutualFund/checkInvestmentEligibility', { query }).pipe(
      map(({ riskProfileExistsFlag, riskProfileValidFlag, knowledgeAndExperienceExistsFlag }) => ({
        hasProfile: isSet(riskProfileExistsFlag) && isSet(riskProfileValidFlag),
        knowsFunds: isSet(knowledgeAndExperienceExistsFlag),
      })),
    );
  }

  /** One of which the bank says so takes no orders. Any other failure is no answer. */
  private takingOrders(
    accounts: readonly FundAccount[],
    half: Half,
  ): Observable<{ readonly taking: readonly FundAccount[]; readonly isUnseen: boolean }> {
    if (accounts.length === 0) return of({ taking: [], isUnseen: false });
    return forkJoin(
      accounts.map((account) =>
        this.call('mutualFund/inquiryMutualFundsEligibility', {
          query: { accountId: account.accountId, mutualFundOrderType: orderTypes[half] },
        }).pipe(
          map(({ mutualFundOrderEligibleFlag, code }) => ({
            isTaking: code ? false : isSet(needed(mutualFundOrderEligibleFlag)),
            code,
          })),
          catchError((why: unknown) => {
            // Either comes with the status of a refusal, or of a fault.
            const code = why instanceof CallFailure ? why.customCode : '';
            if (code !== unseen && code !== 'NO_ORDERS') throw why;
            return of({ isTaking: false, code });
          }),
          map((found) => ({ ...found, account })),
        ),
      ),
    ).pipe(
      map((all) => ({
        taking: all.filter(({ isTaking }) => isTaking).map(({ account }) => account),
        isUnseen: all.some(({ code }) => code === unseen),
      })),
    );
  }

  /**
   * Which accounts can pay for what a fund account buys, or get what it sells: those in the fund's currency come first,
   * and of these the ones of the fund account's owners. Without an order type, for a sale.
   */
  getSettlementAccoutsList(
    accountId: string,
    fundCurrencyCode?: string,
    mutualFundOrderType?: FundOrderType,
  ) {
    const isOwn = ({ currencyCode }: SettlementAccount) => currencyCode === fundCurrencyCode;
    return this.call('mutualFund/getSettlementAccoutsList', {
      uri: [accountId],
      query: { fundCurrencyCode, mutualFundOrderType },
    }).pipe(
      map(({ settlementAccount }) => {
        const { known } = this;
        const accounts = settlementAccountsIn(settlementAccount, known);
        const owners = accountBy(known.profile, accountId)?.cloakedRelNo;
        return ownFirst(accounts, known.profile, owners).toSorted(
          (one, other) => Number(isOwn(other)) - Number(isOwn(one)),
        );
      }),
    );
  }

  /** What a purchase can be paid from. Who has no fund account yet pays from those that he can link with it. */
  getPayers(
    { relationshipId }: FundRelationship,
    account: FundAccount | undefined,
    fundCurrencyCode: string,
    half: Half,
  ): Observable<readonly SettlementAccount[]> {
    if (account) return this.getSettlementAccoutsList(account.accountId, fundCurrencyCode, orderTypes[half]);
    const currencies = [fundCurrencyCode, this.utils.getLocalCurrency()];
    return this.getAccountOpeningEligibility(relationshipId).pipe(
      map((accounts) =>
        accounts
          .filter(({ currencyCode }) => currencies.includes(currencyCode))
          .toSorted(
            (one, other) => currencies.indexOf(one.currencyCode) - currencies.indexOf(other.currencyCode),
          ),
      ),
    );
  }

  getAccountOpeningEligibility(relationshipId: string) {
    return this.call('mutualFund/mutualFundAccountOpenEligibility', { query: { relationshipId } }).pipe(
      map((reply) => linkableAccountsIn(reply, this.known)),
    );
  }

  /** Whether these people have agreed before to the terms for accounts that hold investments. */
  checkCustomerAgreementAccountOpening(relationshipId: string): Observable<boolean | undefined> {
    return this.call('mutualFund/customerAgreementAccountOpening', { query: { relationshipId } }).pipe(
      map(({ consentGivenFlag }) => isSet(consentGivenFlag)),
    );
  }

  openMutualFundAccount(wish: FundAccountOpenRequest): Plan<object> {
    return this.steps
      .given(wish)
      .stepUp('mutualFundAccount')
      .request((body) => this.call('mutualFund/mutualFundAccountOpen', { body }), {
        whereToLook: 'accounts',
      });
  }

  private get known() {
    return knownAccounts(this.appStore);
  }
}

const unchecked = (relationship: FundRelationship): FundInvestor => ({
  ...relationship,
  hasProfile: undefined,
  knowsFunds: undefined,
  canOrder: { once: false, monthly: false },
  isUnchecked: true,
});

/** The customer lets the bank see only a part of what he owns. */
const unseen = 'ZJQVErr';
