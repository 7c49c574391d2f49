/*
 * Turns the state on the road into what the pages for finding and viewing a money-market fund
 * show, and writes the customer's taps back to it. Funds are loaded in the chosen sort order and
 * kept on the road; keyword and currency then only narrow what is there, while a new sort order
 * loads again. A tap on a row loads that fund's details and puts them on the road as `fund`, which
 * the details, settlement and purchase methods read. Outcomes go back as words such as 'begin',
 * 'SUCCESS' or 'NO_IRP', and the caller decides where they lead.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import type { BankAmount } from '#base/money';
import { fillIn, joined, noValue } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { FundRow } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import { showReturn } from '../shared/percent';
import { RiskSummaries } from '../shared/risk-summaries';
import { currenciesOf, matching, returnOf } from './cash';
import { MoneyMarket, sortOrders } from './money-market';
import { MoneyMarketRoad } from './page-road';
import { searchText, settlementText } from './page-texts';

/**
 * Merged into the rules the app knows, so that `rule` accepts this name below. It exists for the
 * type check alone.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The returns of money-market funds are those of the day, which the small print has to say. */
    isKRQmmfDynamicReturnEnabled: boolean;
  }
}

/** Customers look for a place for their money. */
export class MoneyMarketFundFdm extends LumoraProviderBase {
  private readonly market = inject(MoneyMarket);
  private readonly funds = inject(FundsApi);
  private readonly investors = inject(FundInvestorsApi);
  private readonly risks = inject(RiskSummaries);
  /**
   * Holds sort order, keyword, currency, funds and the chosen fund. The class keeps none of these
   * itself, so a change has to go through `set`.
   */
  private readonly road = inject(MoneyMarketRoad);
  private readonly searchText = this.texts(searchText);
  private readonly settlementText = this.texts(settlementText);

  /** Without the bank's rate, the calculators know nothing: whoever comes by the address begins at the start. */
  initMoneyMaretParams() {
    // The road is resumed before its state is read, as the next line decides by it. Only a missing
    // rate leads to 'begin'; a rate of 0 would still load the funds.
    this.road.resume();
    return this.road.state.ownRate === undefined ? ('begin' as const) : this.loadFunds();
  }

  /** Back from the purchase, he finds again what he has reckoned. */
  keepPlan = (): void => this.road.keep();

  private loadFunds() {
    // The sort order goes out with the call, so another order shows only after another load.
    return this.withLoader(this.market.funds(this.road.state.sortBy)).pipe(
      map((funds) => {
        this.road.set({ funds });
        return 'SUCCESS' as const;
      }),
    );
  }

  /** The app has none of its own. */
  searchPicture = () => this.searchText.Txt_Coffrel_Search_BgSrc || undefined;

  getSearchInput = () => this.road.live(({ keyword }) => ({ value: keyword }));

  searchByKeyword({ payload: keyword }: Tap<string>): void {
    // Needs no call: `fundRows` and `hasNoFund` apply the keyword to the funds already loaded.
    this.road.set({ keyword });
  }

  getSearchFooter = (): string => {
    const { Txt_CoffrelSearch_Disclaimer, Txt_CoffrelSearch_Disclaimer_Updated } = this.searchText;
    return this.rule('isKRQmmfDynamicReturnEnabled')
      ? Txt_CoffrelSearch_Disclaimer_Updated
      : Txt_CoffrelSearch_Disclaimer;
  };

  /** Of the market's options, one with a value is for the highest return. */
  getSearchSortFilterList = () =>
    this.searchText.List_MoneyMutualFund_Search_Sort_Options.map((option) => {
      // Taken by position: the first of `sortOrders` goes to options with a value, the second to
      // those without. Reordering that list would swap what the options do.
      const [highestReturn, soonest] = sortOrders;
      const value = option.value ? highestReturn : soonest;
      return { name: option.name, value, checked: value === this.road.state.sortBy };
    });

  sort({ payload: { clickedItem } }: Tap<Selection>) {
    // Looked up instead of cast, so only a known order or undefined gets onto the road. It has to
    // be set before `loadFunds`, which reads it from there.
    this.road.set({ sortBy: sortOrders.find((one) => one === clickedItem) });
    return this.loadFunds();
  }

  /** Where the market names only the choice of all, the currencies of the funds follow it. */
  getSearchMarketFilterList = () => {
    const named = this.searchText.List_MoneyMutualFund_Search_Markets_Options;
    const found = currenciesOf(this.road.state.funds ?? []).map((currency) => ({
      name: currency,
      value: currency,
    }));
    // With one named option and funds in USD and EUR, three options are shown; two named options
    // stay two, whatever the funds are in.
    return [...named, ...(named.length > 1 ? [] : found)].map((one) => ({
      ...one,
      checked: one.value === this.road.state.currency,
    }));
  };

  chooseCurrency({ payload: { clickedItem: currency = '' } }: Tap<Selection>): void {
    this.road.set({ currency });
  }

  fundRows = () =>
    this.road.live((state) =>
      matching(state.funds ?? [], state).map((fund) => {
        // Without an amount, the row gets neither a percentage nor the words for its period. The
        // whole fund goes along as payload and comes back to `clickFundSearchItem` as `listed`.
        const { amount, isOfYear } = returnOf(fund);
        const { Txt_OneYear, Txt_ThisYear, Txt_From } = this.searchText;
        const least = this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode);
        return {
          title: fund.fundName,
          value: amount && this.percent(amount),
          note: joined(
            ' · ',
            amount && (isOfYear ? Txt_OneYear : Txt_ThisYear),
            fillIn(Txt_From, { amount: least }),
          ),
          payload: fund,
        };
      }),
    );

  /**
   * Uses the same `matching` as the rows, so the two can't disagree. Funds that aren't loaded yet
   * count as none.
   */
  hasNoFund = () => this.road.live((state) => matching(state.funds ?? [], state).length === 0);

  /** The list knows some things that the details leave out, and may itself leave out what they have. */
  clickFundSearchItem({ payload: listed }: Tap<FundRow>) {
    return this.load(this.funds.getFundDetail(listed.fundCode, listed.isinCode), {
      ok: (fund) => {
        const { fundHouseName, oneYearReturn, yearToDateReturn, settlementDays } = listed;
        // Later entries win over the spread details. An empty `isinCode` gives way to the listed
        // one, but a minimum of 0 in the details stays, since `??` replaces only null and
        // undefined.
        this.road.set({
          fund: {
            ...fund,
            fundHouseName,
            oneYearReturn,
            yearToDateReturn,
            settlementDays,
            isinCode: fund.isinCode || listed.isinCode,
            minimumSubscriptionAmount: fund.minimumSubscriptionAmount ?? listed.minimumSubscriptionAmount,
          },
        });
        return 'success';
      },
      // Nothing is set here, so a fund chosen earlier stays on the road.
      failed: () => 'failure',
    });
  }

  /**
   * To be asked first: the name, the details and the purchase read the fund without a fallback of
   * their own.
   */
  hasFund = () => this.road.has('fund');
  fundName = () => this.road.need('fund').fundName;

  fundDetails() {
    const fund = this.road.need('fund');
    const { searchText: text } = this;
    const { amount, isOfYear } = returnOf(fund);
    return [
      { title: isOfYear ? text.Lbl_Return : text.Lbl_ReturnThisYear, value: this.percent(amount) },
      { title: text.Lbl_Risk, value: fillIn(text.Txt_Risk, { rating: fund.riskRating || undefined }) },
      { title: text.Lbl_Minimum, value: this.money(fund.minimumSubscriptionAmount, fund.fundCurrencyCode) },
      { title: text.Lbl_House, value: fund.fundHouseName ?? noValue },
    ];
  }

  /** There he can buy it, too. */
  openDetails = () => {
    const { fundCode, isinCode } = this.road.need('fund');
    return { key: 'details', args: { fundCode, isinCode, enterFromTQ: true } } as const;
  };

  /**
   * Compared with undefined because 0 days is an answer too, namely the same day.
   */
  tellsSettlement = () =>
    this.road.live(({ fund }) => fund?.settlementDays !== undefined || Boolean(fund?.customerCutOffTime));

  settlementDetails() {
    const { settlementDays: days, customerCutOffTime: time } = this.road.need('fund');
    const { settlementText: text } = this;
    const cutOff = time && fillIn(text.Txt_CutOff, { time });
    // Of a fund that doesn't tell, nobody knows.
    if (days === undefined) return [{ title: text.Lbl_Buy, note: cutOff }];
    // With 0 days both lines speak of the same day, with 1 both of the next. With 3, buying still
    // has the next-day text, while selling names the 3 days.
    const isSameDay = days === 0;
    const sold = isSameDay ? text.Txt_SameDay_Sell : text.Txt_NextDay_Sell;
    const bought = isSameDay ? text.Txt_SameDay_Buy : text.Txt_NextDay_Buy;
    return [
      { title: text.Lbl_Buy, note: joined(' ', cutOff, bought) },
      { title: text.Lbl_Sell, note: days > 1 ? fillIn(text.Txt_LaterDay_Sell, { days }) : sold },
    ];
  }

  /** Who has not said how much risk suits him can't invest yet. */
  checkIRP() {
    // Only an answer without ratings gives 'NO_IRP'; a call that fails lets the customer go on.
    return this.withLoader(this.investors.getRiskRatings()).pipe(
      map((ratings) => (ratings.size > 0 ? ('SUCCESS' as const) : ('NO_IRP' as const))),
      // The purchase asks again.
      catchError(() => of('SUCCESS' as const)),
    );
  }

  openRiskProfile = () => this.risks.openPages('LUMORA_IRPFNA', {});

  /** For the purchase. */
  selectedFund = () => {
    const { fundCode, isinCode, riskRating } = this.road.need('fund');
    // The fund travels as JSON text with just these three fields. 'coffrel' is also the entry
    // point that `takePlan` of the purchase screen looks for before it fills in a plan.
    return { selectedFund: JSON.stringify({ fundCode, isinCode, riskRating }), entryPoint: 'coffrel' };
  };

  private money(amount: BankAmount, currency: string): string {
    return this.appUtils.formatCurrencyHelper(currency, amount);
  }

  private percent(amount: BankAmount): string {
    return showReturn(amount, this.appUtils.format);
  }
}
