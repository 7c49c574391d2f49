import { inject, Injectable } from '@angular/core';
import { forkJoin, type Observable, of } from 'rxjs';
import type { Day } from '#base/days';
import { isSame } from '#base/same';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Link } from '../shared/fund-account-opening';
import type { lackFor } from '../shared/fund-costs';
import { emptyHalves, type FundDraft, type Halves } from '../shared/fund-draft';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { withPayers } from '../shared/fund-purchase';
import type {
  BoughtFunds,
  FundInvestor,
  LinkableAccount,
  ReviewedPurchase,
  SettlementAccount,
} from '../shared/fund-records';
import type { Refusal } from '../shared/fund-tags';
import type { Hindrance } from '../shared/hindrances';
import { eachHalf, type Half, halvesOf, type Method } from '../shared/investment-methods';
import type { NamedFund } from '../shared/named-fund';
import { PlanDays } from '../shared/plan-days';
import { RiskSummaries } from '../shared/risk-summaries';
import type { EndDate, TypedHalf } from './trade';

type Payers = Readonly<Record<Half, readonly SettlementAccount[]>>;

interface Road extends Readonly<Omit<FundDraft, Half>>, Halves<TypedHalf> {
  readonly monthlyStartDate: Day;
  readonly order: Submission<BoughtFunds>;
  readonly named?: NamedFund;
  /** He has come from what he holds of it already: in this account. */
  readonly heldIn?: string;
  /** He was looking for a money-market fund. */
  readonly isFromTQ: boolean;
  readonly relationships: readonly FundInvestor[];
  /** He has gone to put something right. */
  readonly isAway: boolean;
  readonly method: Method;
  /** The half whose payers show. */
  readonly payingFor: Half;
  /** As he is about to choose it. */
  readonly end?: EndDate;
  readonly opening: Submission<object>;
  /** From where he will pay for funds, by currency. */
  readonly links?: readonly Link<LinkableAccount>[];
  /** Those whose accounts show. */
  readonly linking?: Link<LinkableAccount>;
  readonly hasAgreed: boolean;
  /** What the bank makes of just this order. */
  readonly reviewed?: ReviewedPurchase;
  /** Why it has refused the last one, and where the customer can put that right. */
  readonly refusal?: Refusal;
  readonly hindrance?: Hindrance;
  /** Of money, for what he wanted to buy at once. */
  readonly lack?: ReturnType<typeof lackFor>;
  readonly isSummaryShown: boolean;
}

/** One order, from the choice of who invests to its result. */
@Injectable({ providedIn: 'root' })
export class FundTradeRoad extends PageRoad<Road> {
  private readonly investors = inject(FundInvestorsApi);
  private readonly risks = inject(RiskSummaries);

  constructor() {
    const days = inject(PlanDays);
    super((scope) => ({
      order: new Submission(scope),
      opening: new Submission(scope),
      isFromTQ: false,
      relationships: [],
      isAway: false,
      method: 'once',
      ...emptyHalves,
      payingFor: 'once',
      monthlyStartDate: days.usual(),
      promoStatusFlag: true,
      hasAgreed: false,
      isSummaryShown: true,
    }));
  }

  /** With who pays for each half, also where he has yet to choose. */
  get draft() {
    return { ...this.state, ...withPayers(this.state) };
  }

  /** Any other order has to be priced anew. */
  change(change: Partial<Road>): void {
    this.set({ ...change, reviewed: undefined });
  }

  /** All else that he has said of a half stays. */
  changeHalves(changeOf: (half: Half) => Partial<TypedHalf>): void {
    this.change(eachHalf((half) => ({ ...this.state[half], ...changeOf(half) })));
  }

  askForPayers(halves: readonly Half[]): Observable<Payers> {
    const { state } = this;
    const relationship = this.need('relationship');
    const { fundCurrencyCode: currency } = this.need('fund');
    return forkJoin(
      eachHalf((half) =>
        halves.includes(half)
          ? this.investors.getPayers(relationship, state[half].account, currency, half)
          : of([]),
      ),
    );
  }

  /** He has spent some of his money elsewhere. The form says how much is left, and who can still pay. */
  countAnew(): void {
    const before = eachHalf((half) => this.state[half].payers);
    const halves = halvesOf('both').filter((half) => before[half].length > 0);
    this.lookAgain(this.askForPayers(halves), (payers) =>
      isSame(payers, before)
        ? {}
        : {
            ...eachHalf((half) => ({ ...this.state[half], payers: payers[half] })),
            reviewed: undefined,
          },
    );
  }

  /** Leads the customer to where he puts it right: to pages where the market wants them, else to the screens for it. */
  putRight(hindrance: Hindrance, cloakedRelNo: string): Hindrance | undefined {
    this.set({ isAway: true });
    const link = hindrance === 'knowledge' ? 'LUMORA_IRPKNE' : 'LUMORA_IRPFNA';
    if (this.risks.openPages(link, { cloakedRelNo }) !== 'screens') return undefined;
    this.keep();
    return hindrance;
  }

  /** Back from a screen, he finds his order again, which is priced anew. */
  override keep(): void {
    super.keep({ reviewed: undefined });
  }
}
