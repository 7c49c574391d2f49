import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, take, throwError } from 'rxjs';
import { readDecimal } from '#base/money';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { listed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { loadBondOrderTexts } from './bond-order-texts';
import { horizonQuery } from './bond-query';
import { holdingIn, payerIn, relationshipsIn } from './bond-readers';
import type { BondHolding, BondRecord, BondRelationship, EntryObstacle } from './bond-records';
import { BondRules } from './bond-rules';
import type { Investor } from './bond-suitability';

import { BondsApi } from './bonds-api';

const notAllowed = 'customerRelationshipIsNotAllowedForEbondsTransaction';

/** Years. Whoever has given it has not said when he needs his money. */
const openHorizon = 30;

/** With whom the customer invests in bonds: what they may do, pay with and have. */
@Injectable({ providedIn: 'root' })
export class BondInvestorsApi extends ApiBase {
  private readonly bonds = inject(BondsApi);
  private readonly rules = inject(BondRules);
  private readonly steps = inject(Steps);
  private readonly words$ = loadBondOrderTexts('eBondsBuySell_100');

  /**
   * With whom the customer invests.
   * @param isOrdering He chooses an account that the bank has to know. To look around, its number will do.
   */
  getCustomerValidation(isOrdering = false) {
    return this.withNames((...names) =>
      this.call('ebonds/getCustomerValidation').pipe(map(relationshipsIn(...names))),
    ).pipe(switchMap((all) => (all.some(hasNumbersOnly) ? this.withAccountIds(all, isOrdering) : of(all))));
  }

  /** Nobody can order anything for an account of which only the masked number is known. */
  private withAccountIds(all: readonly BondRelationship[], isOrdering: boolean) {
    const accounts = this.selectAccount();
    return (isOrdering ? accounts : accounts.pipe(dataOr([]))).pipe(
      map((known) => {
        const accountsOf = ({ relationshipId, investmentAccount }: BondRelationship) =>
          known.find((one) => one.relationshipId === relationshipId)?.investmentAccount ?? investmentAccount;
        return all.map((one) => ({ ...one, investmentAccount: accountsOf(one) }));
      }),
    );
  }

  /** With whom the customer invests, for a look at what they have ordered. */
  selectAccount() {
    return this.withNames((...names) =>
      this.call('ebonds/selectAccount').pipe(map(relationshipsIn(...names))),
    );
  }

  /** Reads with what accounts are called: in the customer's profile, and in the market for those that it doesn't know. */
  private withNames<Answer>(
    ask: (profile: CustomerProfile | undefined, anyAccount: string) => Observable<Answer>,
  ): Observable<Answer> {
    return this.words$.pipe(
      take(1),
      switchMap((words) => ask(this.appStore.getCustomerProfile(), words.Txt_eBondsInpBuySell_FISAccount)),
    );
  }

  /** What keeps a relationship from dealing in bonds, or its buyers from some of them. */
  getW8BenCheck(relationshipId: string): Observable<EntryObstacle | undefined> {
    if (!this.rules.all.CHECKW8BEN) return of(undefined);
    return this.call('ebonds/checkW8Ben', { uri: [relationshipId] }).pipe(
      map(({ w8BenCheckFlag, relationship }): EntryObstacle | undefined => {
        const asksInvestor = this.rules.isEnhanced && this.rules.all.ACCREDITEDINVESTOR;
        if (asksInvestor && relationship?.accreditedInvestorFlag === false) return 'notAccredited';
        return w8BenCheckFlag === false ? 'taxForm' : undefined;
      }),
      catchError((why: unknown) =>
        why instanceof CallFailure && why.customCode === notAllowed
          ? of('notAllowed' as const)
          : throwError(() => why),
      ),
    );
  }

  /** From where he can pay for bonds, and where he can get the proceeds. */
  getSettlementAccounts() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('ebonds/settlementAccount').pipe(
      map(({ settlementAccount }) =>
        listed('settlementAccountId', settlementAccount).map((one) => payerIn(one, profile)),
      ),
    );
  }

  /**
   * Whether a relationship has the time to wait until the bond is paid back. Nothing, if they haven't said when they
   * need their money. Where the bond has no time, the bank decides on the order.
   */
  getRelaionshipTimeHorizon(
    relationshipId: string,
    { tenurePeriod }: BondRecord,
  ): Observable<boolean | undefined> {
    if (this.rules.all.NOTCHECKINVESTMENTTIMEHORIZON) return of(true);
    return this.call('ebonds/getBulkDetailsByCategory', { body: horizonQuery(relationshipId) }).pipe(
      map((reply) => {
        const years = readDecimal(reply.investmentTimeHorizon);
        if (!years || Number(years) === openHorizon) return undefined;
        return !tenurePeriod || Number(years) >= Number(tenurePeriod);
      }),
    );
  }

  /** With all on which it hangs whether a bond suits them. Whoever has no profile has said nothing of his time either. */
  withTime(investor: BondRelationship, bond: BondRecord): Observable<BondRelationship & Investor> {
    if (investor.needsProfile) return of(investor);
    return this.getRelaionshipTimeHorizon(investor.relationshipId, bond).pipe(
      map((hasTime) => ({ ...investor, hasTime })),
    );
  }

  /** What he can sell. */
  getHoldings(): Observable<readonly BondHolding[]> {
    return this.withNames((...names) =>
      forkJoin([this.call('ebonds/holdings'), this.bonds.getLimits()]).pipe(
        map(([{ holdings }, limits]) => listed((one) => holdingIn(one, limits, ...names), holdings)),
      ),
    );
  }

  /** Whether the customer has applied for an account that holds bonds. Not, if nobody knows. */
  fetchPendingApplication(): Observable<boolean> {
    const { pendingApplicationProductCode: productCode } = this.rules.all;
    return this.call('ebonds/fetchPendingApplication', { body: { productCode } }).pipe(
      map((reply) => (reply.applicationDetails ?? []).length > 0),
      catchError(() => of(false)),
    );
  }

  /** Opens the accounts that have waited for it. */
  signTaxForm(whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ isForeignOwner: true })
      .request((body) => this.call('ebonds/signW8Ben', { body }), { whereToLook });
  }
}

const hasNumbersOnly = ({ investmentAccount }: BondRelationship): boolean =>
  investmentAccount.some(({ accountId, displayAccountNumber }) => accountId === displayAccountNumber);
