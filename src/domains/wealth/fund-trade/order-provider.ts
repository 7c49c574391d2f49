/*
 * Works out what the amounts page and its sheets show, and stores what the customer enters there.
 * The state lives in `road`: views read it through `live`, parts of the order such as amounts,
 * payers and dates are written with `change`, and matters of the screen such as `payingFor`,
 * `hasLeft` and `end` with `set`. The two halves, `once` and `monthly`, go through the same
 * private helpers, which take the half as a key. Two sheets rely on an earlier call: `payOnce` or
 * `payMonthly` before the payer list, and `getRspEndDateHeader` before the end date.
 */
import { inject } from '@angular/core';
import { addMonths, type Day, showDay, today } from '#base/days';
import { isPositive } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { consentView, fieldView } from '#lumora/providers/views';
import { daysWithoutPlans, firstDebitDay } from '../shared/cash-plan';
import { missingAccounts } from '../shared/fund-accounts';
import { unitPriceOf } from '../shared/fund-lines';
import { FundPapers } from '../shared/fund-papers';
import { amountError, canUseOffer, limitsOf, missingForOffer, offerFor } from '../shared/fund-purchase';
import type { FundOffer, SettlementAccount } from '../shared/fund-records';
import { type Half, halvesOf, nameOf } from '../shared/investment-methods';
import * as tags from './tags';
import { fitting, isNewEnd } from './trade';
import { FundTradeProvider } from './trade-provider';

/** The customer hears of an offer from this percentage of its least amount on. */
const nearOffer = 70;

/** For how much a fund is bought, from where that is paid, and for how long. */
export class MutualFundTradeFdm extends FundTradeProvider {
  private readonly papers = inject(FundPapers);

  fundLine = () => {
    const fund = this.road.need('fund');
    const price = unitPriceOf(fund, this.appUtils);
    const date = showDay(fund.netAssetValueDate);
    return { title: fund.fundName, descValue: fillIn(this.text.Txt_Price, { price, date }) };
  };

  // How much

  canOrder = () => {
    // Comes before the check, which has to judge the state as it stands afterwards.
    this.road.resume();
    // One half with a payer is enough: no account for a single purchase and two for a plan make 2,
    // which passes, while 0 + 0 does not.
    return this.road.live(
      ({ fund, relationship, once, monthly, order }) =>
        fund !== undefined &&
        relationship !== undefined &&
        once.payers.length + monthly.payers.length > 0 &&
        !order.isSpent,
    );
  };

  hasSeveralMethods = () => this.road.live(() => this.methods.length > 1);

  methodChoices = () =>
    this.road.live(({ method }) =>
      this.methods.map((one) => ({
        name: nameOf(one, this.text.List_MFBuy_Investment),
        value: one,
        checked: one === method,
      })),
    );

  chooseMethod({ payload: { clickedItem } }: Tap<Selection>): void {
    // The clicked item is looked up among the methods on offer, so an unknown one changes nothing.
    const method = this.methods.find((one) => one === clickedItem);
    if (method) this.setMethod(method);
  }

  buysOnce = () => this.road.live(({ method }) => halvesOf(method).includes('once'));

  buysMonthly = () => this.road.live(({ method }) => halvesOf(method).includes('monthly'));

  onceField = () => this.amountField('once');

  monthlyField = () => this.amountField('monthly');

  enterOnce = ({ payload }: Tap<string>): void => this.enter('once', payload);

  enterMonthly = ({ payload }: Tap<string>): void => this.enter('monthly', payload);

  leaveOnce = (): void => this.leaveField('once');

  leaveMonthly = (): void => this.leaveField('monthly');

  /**
   * Only the halves of the chosen method count. With a single purchase alone, an empty monthly
   * amount doesn't hold Next back.
   */
  hasAmounts = () =>
    this.road.live((state) => halvesOf(state.method).every((half) => state[half].amount !== undefined));

  oncePayer = () => this.payerView('once');

  monthlyPayer = () => this.payerView('monthly');

  payOnce = (): void => this.road.set({ payingFor: 'once' });

  payMonthly = (): void => this.road.set({ payingFor: 'monthly' });

  payerOptions = () => {
    const { payers, payer: chosen } = this.road.draft[this.road.state.payingFor];
    // Accounts are compared by id, so the mark survives when the list holds other objects for the
    // same accounts.
    return payers.map((payer) => ({
      title: payer.accountName,
      note: payer.displayAccountNumber,
      value: this.money(payer.currencyCode, payer.availableBalance),
      isChosen: payer.accountId === chosen?.accountId,
      payload: payer,
    }));
  };

  selectSettlementAccount({ payload: payer }: Tap<SettlementAccount>): void {
    const { payingFor } = this.road.state;
    // The half is replaced as a whole, so its other values are spread in first; without that, the
    // typed amount would be lost with the change of payer.
    this.road.change({ [payingFor]: { ...this.road.state[payingFor], payer } });
  }

  /** Whoever has no account for his order yet learns that he will open one. */
  getTradeDisclosure = () =>
    this.road.live(({ method }) => {
      const { Lbl_MFBuy_Disclosure, Lbl_MFBuy_DisclosureRSP } = this.text;
      // A method with both halves gets both disclosures, after the sentence on missing accounts. A
      // part that doesn't apply adds no entry, so the join leaves no stray spaces.
      const halves = halvesOf(method);
      return [
        ...(missingAccounts(this.road.draft)
          ? [this.text.Txt_MFBuy_Mutual_Funds_No_Available_Account_Tips]
          : []),
        ...(halves.includes('once') ? [Lbl_MFBuy_Disclosure] : []),
        ...(halves.includes('monthly') ? [Lbl_MFBuy_DisclosureRSP] : []),
      ].join(' ');
    });

  // How long each month

  getMFTradeHeaderText = (): string =>
    this.rule('isRSPT2EnhancementEnabled')
      ? this.text.Lbl_MFBuy_Rsp_Debit_Date_Label
      : this.text.Hdr_MFBuy_Rsp_Debit_Date;

  firstDayView = () => this.road.live(({ monthlyStartDate }) => ({ chosen: showDay(monthlyStartDate) }));

  /**
   * No end date is a valid answer here, not a gap: it means that the plan runs until it is
   * cancelled.
   */
  lastDayView = () =>
    this.road.live(({ monthlyEndDate: lastDay }) => ({
      chosen: lastDay ? showDay(lastDay) : this.text.Txt_UntilCancelled,
    }));

  /**
   * The closed days are worked out for the same span that the calendar offers, so both bounds have
   * to change together. On 10 March the last day to choose is 10 June; the first depends on the
   * market rule.
   */
  firstDays = () => {
    const firstDay = firstDebitDay(this.rule('isRSPT2EnhancementEnabled'));
    const lastDay = addMonths(today(), 3);
    return {
      title: this.getMFTradeHeaderText(),
      value: this.road.state.monthlyStartDate,
      firstDay,
      lastDay,
      closedDays: daysWithoutPlans(firstDay, lastDay),
    };
  };

  selectDebitDate({ payload: monthlyStartDate }: Tap<Day>): void {
    const { monthlyEndDate: end } = this.road.state;
    // A plan can't end before it starts. With an end on 5 June, a new first day of 10 June drops
    // the end and the plan runs until cancelled; an end on 10 June itself stays.
    const monthlyEndDate = end && end < monthlyStartDate ? undefined : end;
    this.road.change({ monthlyStartDate, monthlyEndDate });
  }

  getRspEndDateHeader(): void {
    const { monthlyEndDate: day } = this.road.state;
    // Starts a working copy, so that nothing in the order changes before the customer confirms. A
    // stored end of 5 June gives `isOpen: false` with that day; no stored end gives `isOpen: true`
    // without one.
    this.road.set({ end: { isOpen: day === undefined, day } });
  }

  /**
   * Guards both end date sheets, as their methods work on this copy.
   */
  isChoosingEnd = () => this.road.has('end');

  untilCancelled = () => this.road.live(({ end }) => consentView(this.text.Txt_UntilCancelled, end?.isOpen));

  selectRspEndDateType({ payload: { checked } }: BoxTap): void {
    // An open end never carries a day. Unticking brings back the day stored in the order, not one
    // picked in this sheet before ticking; where none is stored, the copy then has neither an open
    // end nor a day.
    this.road.set({ end: { isOpen: checked, day: checked ? undefined : this.road.state.monthlyEndDate } });
  }

  endDateView = () => this.road.live(({ end }) => ({ chosen: end?.day && showDay(end.day) }));

  /**
   * Reaches 12 * 30 = 360 months past the first debit day: a plan from 10 March 2030 can end on 10
   * March 2060 at the latest.
   */
  lastDays = () => {
    const { monthlyStartDate: firstDay, end } = this.road.state;
    return {
      title: this.text.Lbl_MFBuy_Rsp_Select_End_Date_Calendar,
      value: end?.day,
      opensAt: firstDay,
      firstDay,
      lastDay: addMonths(firstDay, 12 * 30),
    };
  };

  chooseLastDay({ payload: day }: Tap<Day>): void {
    // Clears the open end together with setting the day, so the tick box and the calendar row
    // can't both claim the choice.
    this.road.set({ end: { isOpen: false, day } });
  }

  hasNewEnd = () =>
    this.road.live(({ end, monthlyEndDate }) => end !== undefined && isNewEnd(end, monthlyEndDate));

  selectEndDate(): void {
    // With an open end the day is undefined, and writing that is what removes an earlier end date
    // from the order.
    this.road.change({ monthlyEndDate: this.road.need('end').day });
  }

  // The offer

  hasOffer = () => this.road.live(({ fund }) => fund?.offer !== undefined);

  offerRow = () =>
    this.road.live(({ fund }) =>
      fund?.offer
        ? [
            {
              title: this.offerTitle(fund.offer.feePercentage),
              note: this.offerNote(fund.offer, fund.fundCurrencyCode),
              imageIcon: 'c-offer',
              payload: undefined,
            },
          ]
        : [],
    );

  private offerNote(offer: FundOffer, currency: string): string {
    // The first reason that fits wins, so the order matters. An offer for monthly plans seen with
    // a single purchase names the method it needs, not the range, since no other amount would help
    // there.
    if (!this.road.state.promoStatusFlag) return this.text.Txt_OfferKept;
    if (canUseOffer(this.road.draft)) return this.text.Txt_OfferUsed;
    const { only } = offer;
    if (only && !halvesOf(this.road.state.method).includes(only))
      return fillIn(this.text.Txt_OfferOnly, { method: nameOf(only, this.text.List_MFBuy_Investment) });
    return fillIn(this.text.Txt_OfferRange, {
      least: this.money(currency, offer.minAmount),
      most: this.money(currency, offer.maxAmount),
    });
  }

  /**
   * Gives undefined for a fund without an offer. All four values are passed whichever text is
   * picked, and `offerWords` picks by the half to which the offer is limited.
   */
  getTileDescDynamicContent = () => {
    const { offer, fundCurrencyCode } = this.road.need('fund');
    return (
      offer &&
      `${this.offerTitle(offer.feePercentage)}. ${fillIn(this.offerWords(offer), {
        least: this.money(fundCurrencyCode, offer.minAmount),
        most: this.money(fundCurrencyCode, offer.maxAmount),
        count: offer.numberOfInstallments,
        date: showDay(offer.expiryDate),
      })}`
    );
  };

  /** For how many payments it holds is left out where nobody knows. */
  private offerWords({ only }: FundOffer): string {
    if (only === 'monthly') return this.text.Txt_OfferMonthly;
    return only === 'once' ? this.text.Txt_OfferOnce : this.text.Txt_Offer;
  }

  applyOffer = (): void => this.road.change({ promoStatusFlag: true });

  keepOffer = (): void => this.road.change({ promoStatusFlag: false });

  openOfferTerms(): void {
    const { Link_MFBuy_Account_Opening_Terms: title, Link_PromoCode_PDF: url } = this.text;
    this.papers.open({ title, url });
  }

  // What the analytics hear

  investTypeCTASitecatalystWESL = ({ clickedItem }: Selection) => {
    const method = this.methods.find((one) => one === clickedItem);
    return method && tags.methodChosen(nameOf(method, this.text.List_MFBuy_Investment));
  };

  mfAmountCTASitecatalyst = () =>
    tags.entered('', this.text.Lbl_MFBuy_Account_Title, this.road.state.once.amount);

  rspAmountCTASitecatalyst = () =>
    tags.entered('', this.text.Lbl_MFBuy_Rsp_Lable, this.road.state.monthly.amount);

  /**
   * Picking an account leaves `payingFor` as it is, so the tag names the right half whether it is
   * built before or after the pick is stored.
   */
  accountCTASitecatalyst = ({ accountName }: SettlementAccount) =>
    this.road.state.payingFor === 'once'
      ? tags.entered(':select', this.text.Hdr_MFBuy_Main_Header, accountName)
      : tags.entered('', this.text.Lbl_MFBuy_Rsp_Title, accountName);

  getMFBuyDurationButtonSiteCatalyst = () => {
    // Reads the working copy, so it tells what is being confirmed and not what the order held
    // before.
    const { Txt_UntilCancelled, Lbl_MFBuy_Rsp_Select_End_Date_Calendar } = this.text;
    return tags.durationChosen(
      this.road.state.end?.isOpen ? Txt_UntilCancelled : Lbl_MFBuy_Rsp_Select_End_Date_Calendar,
    );
  };

  private enter(half: Half, typed: string): void {
    const amount = fitting(this.road.need('fund'), half, this.appUtils.readTyped(typed));
    // Keeps the raw text beside the amount, so the field can show what was typed even if no amount
    // comes of it. Typing again also takes back `hasLeft`, which hides an error while it is being
    // corrected.
    this.road.change({ [half]: { ...this.road.state[half], typed, amount, hasLeft: false } });
  }

  private leaveField(half: Half): void {
    // Uses `set`, since leaving a field alters nothing about the order itself.
    this.road.set({ [half]: { ...this.road.state[half], hasLeft: true } });
  }

  private amountField(half: Half) {
    return this.road.live(({ fund, promoStatusFlag, [half]: { typed, hasLeft } }) => {
      if (!fund) return undefined;
      const { fundCurrencyCode: currency } = fund;
      const { least, most } = limitsOf(fund, half);
      const amount = this.appUtils.readTyped(typed);
      // Judged from the typed text and not from the stored amount, which may be undefined just
      // when there is a fault to explain.
      const fault = amountError(fund, half, amount);
      // Someone who has kept his offer for later isn't nudged, nor is anyone whose amount has a
      // fault. With an offer from 10,000 on, 8,000 is 80 percent and past the 70 of `nearOffer`,
      // so the hint can name the 2,000 still missing.
      const missing =
        promoStatusFlag && !fault ? missingForOffer(offerFor(fund, half), amount, nearOffer) : undefined;
      // A least amount of zero says nothing useful, so it gives no hint.
      const atLeast = isPositive(least)
        ? fillIn(this.text.Txt_Least, { amount: this.money(currency, least) })
        : undefined;
      const hint = missing
        ? fillIn(this.text.Txt_NearOffer, { amount: this.money(currency, missing.toFixed()) })
        : atLeast;
      const tooMuch = most && fillIn(this.text.Txt_Most, { amount: this.money(currency, most) });
      // With any fault `missing` is undefined, so the hint used as an error here is the least
      // amount and never the nudge towards the offer.
      const error = fault === 'tooMuch' ? tooMuch : hint;
      return fieldView({ value: typed, currency, hint, error: fault && hasLeft ? error : undefined });
    });
  }

  private payerView(half: Half) {
    return this.road.live(() => {
      const { payer } = this.road.draft[half];
      // An account without a known balance is shown by its label alone.
      const balance = payer?.availableBalance && this.money(payer.currencyCode, payer.availableBalance);
      return { chosen: payer && joined(', ', accountLabel(payer), balance) };
    });
  }

  private offerTitle(percentage: string): string {
    return fillIn(this.text.Hdr_Offer, { percent: this.appUtils.amountFormatter(percentage) });
  }
}
