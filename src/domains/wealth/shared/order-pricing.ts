import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { type Day, today } from '#base/days';
import { isPositive } from '#base/money';
import { isSame } from '#base/same';
import { OffersApi } from '#business/api/offers-api';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';
import { missingAccounts, withNewAccounts } from './fund-accounts';
import { changeOrder, type PricedOrder } from './fund-draft';
import { FundInvestorsApi, type Investing } from './fund-investors-api';
import { FundOrdersApi } from './fund-orders-api';
import { lacksPayer, withPayers } from './fund-purchase';
import type {
  FundAccountKind,
  FundInvestor,
  FundPurchase,
  Misfit,
  PortfolioPurchase,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import type { FundRules } from './fund-rules';
import { eachHalf, type Half } from './investment-methods';
import { PlanDays } from './plan-days';

/** No account of the customer can pay for the order. */
export class NoPayer extends Error {}

/** The order doesn't suit the investor. */
export class Unsuited extends Error {
  constructor(readonly misfit: Misfit) {
    super(misfit);
  }
}

/** What a purchase of funds asks the bank for, step by step. The answers stand in the order. */
export abstract class OrderPricing {
  protected readonly investorsApi = inject(FundInvestorsApi);
  private readonly orders = inject(FundOrdersApi);
  private readonly offers = inject(OffersApi);
  private readonly planDays = inject(PlanDays);
  private readonly store = inject(AppStore);

  protected abstract get order(): PricedOrder;
  /** What the bank is asked to price. Nothing while something is missing. */
  protected abstract get wish(): FundPurchase | PortfolioPurchase | undefined;

  get rules(): FundRules {
    return this.store.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  investors(): Observable<Investing<FundInvestor>> {
    return this.investorsApi.getInvestors();
  }

  /** Once he has opened one. Fails as `Untaken`. */
  renewAccounts(): Observable<unknown> {
    return this.order.relationship?.opened ? this.askForAccounts() : of(this.order);
  }

  /** Which he has yet to open. He may have done so elsewhere since he has said who invests, so the bank is asked anew. */
  findMissingAccounts(): Observable<FundAccountKind | undefined> {
    const find = () => missingAccounts(this.order);
    return find() ? this.askForAccounts().pipe(map(find)) : of(undefined);
  }

  private askForAccounts(): Observable<unknown> {
    const { order } = this;
    return this.investors().pipe(
      tap(({ relationships }) => Object.assign(order, withNewAccounts(order, relationships))),
    );
  }

  /** From where the order will be paid, and what the bank makes of it. Fails as `NoPayer` or `Unsuited`. */
  price(): Observable<ReviewedPurchase> {
    return this.findPayers().pipe(
      switchMap(() => {
        const { order } = this;
        Object.assign(order, withPayers(order));
        if (isPositive(order.monthly.amount)) order.monthlyStartDate ??= this.usualDay;
        if (lacksPayer(order)) throw new NoPayer();
        return this.preprocess();
      }),
    );
  }

  /** When a savings plan begins if the customer chooses no day. */
  get usualDay(): Day {
    return this.planDays.usual(this.today);
  }

  /** When it begins on the day of the month that he chooses. */
  firstDayOn = (day: number): Day => this.planDays.on(day, this.today);

  protected get today(): Day {
    return today();
  }

  /** For each half by itself. */
  private findPayers(): Observable<unknown> {
    const { order } = this;
    return forkJoin(eachHalf((half) => this.payersFor(half))).pipe(
      tap((payers) =>
        changeOrder(
          order,
          eachHalf((half) => ({ payers: payers[half] })),
        ),
      ),
    );
  }

  /** The bank gives no reason for what it hasn't taken. Where money was short, the account says so by now. */
  countAnew(): void {
    const { order } = this;
    this.findPayers().subscribe({
      next: () => {
        const { payers, payer } = order.once;
        const now = payers.find(({ accountId }) => accountId === payer?.accountId);
        if (now) changeOrder(order, { once: { payer: now } });
      },
      error: () => {},
    });
  }

  private payersFor(half: Half): Observable<readonly SettlementAccount[]> {
    const { relationship, fund } = this.order;
    const { account, amount } = this.order[half];
    if (!isPositive(amount) || !relationship || !fund) return of([]);
    return this.investorsApi.getPayers(relationship, account, fund.fundCurrencyCode, half);
  }

  /** What the bank makes of the order as it is now. It takes none twice that it has refused. */
  review(): Observable<ReviewedPurchase> {
    const { reviewed, purchase } = this.order;
    const isCurrent = !purchase.refusal && isSame(this.wish, reviewed?.wish);
    return reviewed && isCurrent ? of(reviewed) : this.price();
  }

  /** An offer that has ended since the order was begun is given up: the customer can go on without it. */
  heedRefusal(why: unknown): void {
    const { fund } = this.order;
    if (!fund?.offer || !(why instanceof CallFailure) || why.customCode !== 'OFFER_OVER') return;
    this.offers.takeUp(fund.offer.campaignId);
    Object.assign(this.order, { fund: { ...fund, offer: undefined } });
  }

  private preprocess(): Observable<ReviewedPurchase> {
    const { order, wish } = this;
    if (!wish) throw new Error('The order is not whole');
    return this.orders.preprocess(wish).pipe(
      catchError((why: unknown) => {
        this.heedRefusal(why);
        throw why;
      }),
      tap((reviewed) => {
        if (reviewed.misfit) throw new Unsuited(reviewed.misfit);
        Object.assign(order, { reviewed });
      }),
    );
  }
}
