import { inject, Injectable } from '@angular/core';
import { forkJoin, type Observable, of } from 'rxjs';
import { isSame } from '#base/same';
import { Submission } from '#core/step-up/submission';
import { PageRoad } from '#lumora/providers/page-road';
import type { Link } from '../shared/fund-account-opening';
import type { lackFor } from '../shared/fund-costs';
import { type FundDraft, halfIn } from '../shared/fund-draft';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { BoughtFunds, FundInvestor, LinkableAccount, ReviewedPurchase } from '../shared/fund-records';
import type { Refusal } from '../shared/fund-tags';
import type { Hindrance } from '../shared/hindrances';
import { type Half, halvesOf, type Method } from '../shared/investment-methods';
import type { NamedFund } from '../shared/named-fund';
import { PlanDays } from '../shared/plan-days';
import { RiskSummaries } from '../shared/risk-summaries';
import { draftOf, type EndDate, noPayers, type Trade } from './trade';

interface Road extends Trade {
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
      payers: noPayers,
      method: 'once',
      once: {},
      monthly: {},
      payingFor: 'once',
      firstDay: days.usual(),
      usesOffer: true,
      hasAgreed: false,
      isSummaryShown: true,
    }));
  }

  get draft(): FundDraft {
    return draftOf(this.state);
  }

  /** Any other order has to be priced anew. */
  change(change: Partial<Road>): void {
    this.set({ ...change, reviewed: undefined });
  }

  askForPayers(halves: readonly Half[]): Observable<Trade['payers']> {
    const { draft } = this;
    const relationship = this.need('relationship');
    const { fundCurrencyCode: currency } = this.need('fund');
    const payersOf = (half: Half) =>
      halves.includes(half)
        ? this.investors.getPayers(relationship, halfIn(draft, half).account, currency, half)
        : of([]);
    return forkJoin({ once: payersOf('once'), monthly: payersOf('monthly') });
  }

  /** He has spent some of his money elsewhere. The form says how much is left, and who can still pay. */
  countAnew(): void {
    const { payers: before } = this.state;
    const halves = halvesOf('both').filter((half) => before[half].length > 0);
    this.lookAgain(this.askForPayers(halves), (payers) =>
      isSame(payers, before) ? {} : { payers, reviewed: undefined },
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
