import { inject, Injectable } from '@angular/core';
import { foremost } from '#base/told';
import { CommonService } from '#core/market/common-service';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { PageRoad } from '#lumora/providers/page-road';
import { ownFirst } from '../shared/relationships';
import type { Answers } from './questions';
import type {
  Documents,
  Form,
  Investor,
  Market,
  Question,
  SettlementAccount,
  TradingAccount,
} from './securities-accounts';
import { settlementProducts } from './settlement';
import { mannerIn, type Stop } from './standing';

interface Road {
  readonly order: Submission<TradingAccount>;
  readonly addition: Submission<Documents>;
  readonly form?: Form;
  /** For whom he can open an account, or add markets to theirs. */
  readonly investors: readonly Investor[];
  readonly investor?: Investor;
  /** Why he can't open one: the name of the message. */
  readonly errorType?: string;
  /** How an application stands that he has made before. */
  readonly standing?: Stop;
  /** They have agreed to the terms before. */
  readonly hasAgreed?: boolean;
  /** He has told what he knows of investing. */
  readonly isReviewed?: true;
  readonly markets: readonly Market[];
  /** For which markets he has come: "US_CH_HK", or "CH_only". */
  readonly flow?: string;
  /** Whether he works for a company that deals in securities. */
  readonly isStaff?: boolean;
  readonly employerName: string;
  readonly answers: Answers;
  /** The question whose options show. */
  readonly asking?: Question;
  /** The market whose payers show. */
  readonly payingFor?: Market;
  /** What the customer has chosen to pay from, by market. */
  readonly chosenPayers: Readonly<Record<string, string>>;
  readonly opened?: TradingAccount;
  readonly added?: Documents;
}

/** Who comes for just one market need not name it again. The two of mainland China count as one. */
const soughtBy: Readonly<Record<string, readonly Market['key'][]>> = {
  US_only: ['US'],
  HK_only: ['HK'],
  CH_only: ['SH', 'SZ'],
};

/** The bank's records take no other characters. */
export const isEmployerName = (typed: string): boolean =>
  typed.trim() !== '' && /^[a-zA-Z0-9 ]*$/.test(typed);

/** One account for shares that is opened, or gets further markets, from the choice of who invests to the result. */
@Injectable({ providedIn: 'root' })
export class SecuritiesRoad extends PageRoad<Road> {
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);

  constructor() {
    super((scope) => ({
      order: new Submission(scope),
      addition: new Submission(scope),
      investors: [],
      markets: [],
      employerName: '',
      answers: {},
      chosenPayers: {},
    }));
  }

  /** The bank reviews what he knows of investing, in place of a few questions. */
  get takesReview(): boolean {
    return mannerIn(this.common) === 'review';
  }

  /** The customer also invests with others. */
  get isWithOthers(): boolean {
    return (this.state.form?.investors.length ?? 0) > 1;
  }

  /** Not everybody can trade on the same markets. */
  take(investor: Investor | undefined): void {
    const sought = soughtBy[this.state.flow ?? ''] ?? [];
    const markets = investor?.marketList.filter(({ key }) => sought.includes(key)) ?? [];
    this.set({ investor, markets, chosenPayers: {} });
  }

  /** He has said for which markets he wants an account, and whether he works for a dealer. */
  get hasMarkets(): boolean {
    const { investor, markets, isStaff, employerName } = this.state;
    const hasSaidWhere = isStaff === false || (isStaff === true && isEmployerName(employerName));
    return !investor?.account && markets.length > 0 && hasSaidWhere;
  }

  /** What pays on each of the chosen markets. */
  get payers() {
    return this.state.markets.flatMap((market) => {
      const payer = this.payerOf(market);
      return payer ? [[market, payer] as const] : [];
    });
  }

  /** The first of the preferred ones, unless he has chosen another. */
  payerOf(market: Market): SettlementAccount | undefined {
    const chosen = this.state.chosenPayers[market.key];
    return (
      this.payersFor(market).find(({ accountId }) => accountId === chosen) ??
      foremost(this.preferredPayers(market))
    );
  }

  /** Those of the most preferred product. Where the bank reviews his experience, he can take any other, too. */
  payersFor(market: Market): readonly SettlementAccount[] {
    if (!this.takesReview) return this.preferredPayers(market);
    return this.ownFirst(
      this.currencies
        .filter(({ currencyCode }) => currencyCode === market.currencyCode)
        .flatMap(({ eligibleProductDetails }) => eligibleProductDetails)
        .flatMap(({ eligibleSettlementAccounts = [] }) => eligibleSettlementAccounts),
    );
  }

  private preferredPayers({ currencyCode }: Market): readonly SettlementAccount[] {
    return this.ownFirst(settlementProducts(this.currencies)[currencyCode]?.eligibleSettlementAccounts ?? []);
  }

  private get currencies() {
    return this.store.getCustStore('eligibleSettlementAccForTradeAcc')?.currencyCodeList ?? [];
  }

  /** What he holds with others pays for the shares that he has with them. */
  private ownFirst(payers: readonly SettlementAccount[]): readonly SettlementAccount[] {
    return ownFirst(payers, this.store.getCustomerProfile(), this.state.investor?.relationshipId);
  }
}
