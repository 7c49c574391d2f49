import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { addMonths, type Day, showDay, today } from '#base/days';
import { isPositive } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { onlyOne } from '#base/told';
import { accountBy, balanceOf, currencyOf, isSameAccount } from '#core/stores/customer-profile';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { daysWithoutPlans, firstDebitDay } from '../shared/cash-plan';
import { ChosenInvestor } from '../shared/chosen-investor';
import {
  accountsOf,
  fundAccountsOf,
  missingAccounts,
  Untaken,
  withAccountsFor,
  withNewAccounts,
} from '../shared/fund-accounts';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import { unitPriceOf } from '../shared/fund-lines';
import { FundPapers } from '../shared/fund-papers';
import { canUseOffer, missingForOffer, offerFor } from '../shared/fund-purchase';
import type {
  FundAccount,
  FundInvestor,
  FundOffer,
  FundOrderType,
  SettlementAccount,
} from '../shared/fund-records';
import type { FundRules } from '../shared/fund-rules';
import { FundsApi } from '../shared/funds-api';
import { type Half, halvesOf, type Method, nameOf } from '../shared/investment-methods';
import { fundIn, heldIn, isNotRecommended } from '../shared/named-fund';
import { TradeRoad } from './road';
import * as tags from './tags';
import { accountText, orderText } from './texts';
import {
  faultIn,
  fitting,
  type Barrier,
  barrierFor,
  isHardStop,
  isNewEnd,
  limitsOf,
  methodsFor,
  noPayers,
  type OpeningRules,
  payerFor,
} from './trade';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers open the fund account that an order needs on the way: one that takes all orders, ... */
    emf2EnableAccountOpening: boolean;
    /** ... or one for single orders or savings plans only. */
    emf2EnableSingleAccountOpening: boolean;
    /** The bank may know already that a customer has agreed to what that takes. */
    emf2AccountOpeningEnableCustomerAgreement: boolean;
    /** Analytics hear of each step of the way to a fund. */
    eMF2FlowRelationshipSelector: boolean;
  }
}

/** A relationship that can't buy the fund yet. */
interface Hindered {
  readonly relationshipId: string;
  readonly barrier: Barrier;
}

const rankOf = (barrier: Barrier): number => (barrier === 'unchecked' ? 0 : isHardStop(barrier) ? 2 : 1);

/** The customer hears of an offer from this percentage of its least amount on. */
const nearOffer = 70;

/** For whom a fund is bought, for how much, and from where it is paid. */
export class MutualFundTradeFdm extends LumoraProviderBase {
  private readonly papers = inject(FundPapers);
  private readonly funds = inject(FundsApi);
  private readonly investorsApi = inject(FundInvestorsApi);
  private readonly investor = inject(ChosenInvestor);
  private readonly road = inject(TradeRoad);
  private readonly text = this.texts(orderText);
  private readonly accountText = this.texts(accountText);

  // For whom

  /** Of the link. Whoever begins again, or comes back from his risk profile, means the same fund. */
  initMutualFundPayloadFromExplorer({ params }: Entry) {
    this.road.resume();
    const inLink = fundIn(params);
    const named = inLink ?? this.road.state.named;
    if (!named) return 'noFund' as const;
    const isFromTQ = inLink ? String(params['enterFromTQ']) === 'true' : this.road.state.isFromTQ;
    this.investor.choose(params);
    this.road.begin({
      named,
      isFromTQ,
      heldIn: inLink ? heldIn(params) : this.road.state.heldIn,
    });
    return this.withLoader(this.funds.getFundToBuy(named.fundCode, named.isinCode)).pipe(
      tap((fund) =>
        this.road.set({
          fund: this.rule('isMultiCurrencyPromoDIYEnabled') ? fund : { ...fund, offer: undefined },
        }),
      ),
      switchMap(() => this.findInvestors()),
      switchMap(() => this.takeHolder()),
      catchError((why: unknown) => {
        if (isNotRecommended(why)) return of('notRecommended' as const);
        throw why;
      }),
    );
  }

  /** Whoever holds it already buys more for the same people, into the same account, unless something stands against it. */
  private takeHolder() {
    if (!this.road.state.relationship?.mfAccount.some(this.isHolder)) return of('PROCEED' as const);
    return this.askForPayers().pipe(
      map((found) => (found === 'found' ? ('FROM_HOLDING' as const) : ('PROCEED' as const))),
      catchError(() => of('PROCEED' as const)),
    );
  }

  /** The link may name the account by another of its ids. */
  private readonly isHolder = ({ accountId }: FundAccount): boolean =>
    isSameAccount(this.profile, accountId, this.road.state.heldIn);

  fundLine = () => {
    const fund = this.road.need('fund');
    const price = unitPriceOf(fund, this.appUtils);
    const date = showDay(fund.netAssetValueDate);
    return { title: fund.fundName, descValue: fillIn(this.text.Txt_Price, { price, date }) };
  };

  hasNobody = () => this.road.live(({ relationships }) => relationships.length === 0);
  hasInvestors = () => this.road.live(() => this.investors.length > 0);

  investorOptions = () =>
    this.road.live(({ relationship }) =>
      this.investors.map((one) => ({
        title: one.relationshipTitle,
        note: fundAccountsOf([one]).map(this.labelOf).join(', ') || this.text.Txt_NoAccount,
        isChosen: one.relationshipId === relationship?.relationshipId,
        payload: one,
      })),
    );

  updateRelationshipId({ payload: relationship }: Tap<FundInvestor>): void {
    this.investor.choose(relationship);
    this.chooseRelationship(relationship);
  }

  hasSeveralAccounts = () => this.road.live(({ relationship }) => (relationship?.mfAccount.length ?? 0) > 1);

  accountOptions = () =>
    this.road.live(({ relationship, account }) => this.optionsOf(relationship?.mfAccount, account));

  clickMFAccountList = ({ payload }: Tap<FundAccount>): void => this.turnTo('account', payload);

  hasSeveralPlanAccounts = () =>
    this.road.live(
      ({ relationship }) =>
        this.rules.isRspAcctSupported === true && (relationship?.rspAccount.length ?? 0) > 1,
    );

  planAccountOptions = () =>
    this.road.live(({ relationship, planAccount }) => this.optionsOf(relationship?.rspAccount, planAccount));

  clickRSPAccountList = ({ payload }: Tap<FundAccount>): void => this.turnTo('planAccount', payload);

  /** A second tap takes the choice back. */
  private turnTo(kind: 'account' | 'planAccount', account: FundAccount): void {
    const isChosen = this.road.state[kind]?.accountId === account.accountId;
    this.road.change({ [kind]: isChosen ? undefined : account, payers: noPayers });
    const [method] = this.methods;
    if (method && !this.methods.includes(this.road.state.method)) this.setMethod(method);
  }

  private labelOf = ({ accountName, displayAccountNumber }: FundAccount): string =>
    joined(` ${this.accountText.Lbl_MF_Account_Dot} `, accountName, displayAccountNumber);

  private optionsOf(accounts: readonly FundAccount[] = [], chosen?: FundAccount) {
    return accounts.map((one) => ({
      title: this.labelOf(one),
      note: this.worthOf(one),
      isChosen: one.accountId === chosen?.accountId,
      payload: one,
    }));
  }

  /** As far as the bank has told it. */
  private worthOf({ accountId }: FundAccount): string | undefined {
    const account = accountBy(this.profile, accountId);
    const worth = account && balanceOf(account);
    return (
      worth &&
      `${this.accountText.Txt_MF_Mutual_Fund_Available_Balance} ${this.money(currencyOf(account), worth)}`
    );
  }

  /** Those that can put it right. */
  hinderedRows = () =>
    this.road.live(() =>
      this.hindered
        .filter(({ barrier }) => !isHardStop(barrier))
        .map((one) => ({
          ...this.hinderedLine(one),
          payload: { relationshipId: one.relationship.relationshipId, barrier: one.barrier },
        })),
    );

  getRelationshipDisclaimerData = () => {
    const { Lbl_MFRelation_Disclaimer: title, Lbl_MFRelation_Disclaimer_Icon: imageIcon } = this.accountText;
    const isShown =
      this.lumoraRules.functionsEligible?.mutualFundLumoraRule?.showRelationshipScreenDisclaimer === true;
    return isShown ? [{ title, imageIcon, payload: undefined }] : [];
  };

  getDisclaimerTncPDFViewer(): void {
    const { Lbl_MFRelation_Disclaimer: docTitle, Url_MFRelation_Disclaimer: docUrl } = this.accountText;
    if (docUrl) this.papers.open({ docTitle, docUrl });
  }

  /** They stand below those. */
  hardStopLines = () =>
    this.road.live(() =>
      this.hindered.filter(({ barrier }) => isHardStop(barrier)).map((one) => this.hinderedLine(one)),
    );

  putRight({ payload: { relationshipId, barrier } }: Tap<Hindered>) {
    if (barrier === 'unchecked') return this.findInvestors().pipe(map(() => undefined));
    return this.road.putRight(barrier === 'knowledge' ? 'knowledge' : 'profile', relationshipId);
  }

  /** Back from where he has put it right, he may be able to buy. */
  renewInvestors(): Observable<void> | undefined {
    if (!this.road.state.isAway) return undefined;
    this.road.set({ isAway: false });
    return this.findInvestors();
  }

  hinderedRelationship = ({ relationshipId }: Hindered) => ({ cloakedRelNo: relationshipId });

  /** And with them a way to invest. */
  hasRelationship = () => this.road.live(() => this.methods.length > 0);

  /** Also for an account that he has just opened. */
  findPayers() {
    return this.renewAccounts().pipe(
      switchMap(() => this.askForPayers()),
      catchError((why: unknown) => {
        if (!(why instanceof Untaken)) throw why;
        const reason = why.isUnseen ? this.text.Txt_visibility : this.text.Txt_Untaken;
        return of({ key: 'untaken', args: { reason } } as const);
      }),
    );
  }

  private renewAccounts(): Observable<unknown> {
    return this.road.need('relationship').opened
      ? this.askForInvestors((all) => this.road.change(withNewAccounts(this.road.draft, all)))
      : of(undefined);
  }

  /** For each half by itself, as far as these people can order it. */
  private askForPayers() {
    const { account, planAccount } = this.road.state;
    const relationship = this.road.need('relationship');
    const { fundCurrencyCode: currency } = this.road.need('fund');
    const halves = this.methods.flatMap(halvesOf);
    const payersOf = (half: Half, own: FundAccount | undefined, orderType: FundOrderType) =>
      halves.includes(half) ? this.investorsApi.getPayers(relationship, own, currency, orderType) : of([]);
    return this.withLoader(
      forkJoin({
        once: payersOf('once', account, 'BUY_AMOUNT'),
        monthly: payersOf('monthly', planAccount, 'RSP_AMOUNT'),
      }),
    ).pipe(
      map((payers) => {
        this.road.change({ payers });
        return payers.once.length + payers.monthly.length > 0 ? ('found' as const) : ('none' as const);
      }),
    );
  }

  // How much

  canOrder = () => {
    this.road.resume();
    return this.road.live(
      ({ fund, relationship, payers, order }) =>
        fund !== undefined &&
        relationship !== undefined &&
        payers.once.length + payers.monthly.length > 0 &&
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

  hasAmounts = () =>
    this.road.live((state) => halvesOf(state.method).every((half) => state[half].amount !== undefined));

  oncePayer = () => this.payerView('once');

  monthlyPayer = () => this.payerView('monthly');

  payOnce = (): void => this.road.set({ payingFor: 'once' });

  payMonthly = (): void => this.road.set({ payingFor: 'monthly' });

  payerOptions = () => {
    const { payers, payingFor } = this.road.state;
    const chosen = payerFor(this.road.state, payingFor);
    return payers[payingFor].map((payer) => ({
      title: payer.accountName,
      note: payer.displayAccountNumber,
      value: this.money(payer.currencyCode, payer.availableBalance),
      isChosen: payer.accountId === chosen?.accountId,
      payload: payer,
    }));
  };

  selectSettlementAccount({ payload: payer }: Tap<SettlementAccount>): void {
    const { payingFor } = this.road.state;
    this.road.change({ [payingFor]: { ...this.road.state[payingFor], payer } });
  }

  /** Whoever has no account for his order yet learns that he will open one. */
  getTradeDisclosure = () =>
    this.road.live(({ method }) => {
      const { Lbl_MFBuy_Disclosure, Lbl_MFBuy_DisclosureRSP } = this.text;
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

  firstDayView = () => this.road.live(({ firstDay }) => ({ chosen: showDay(firstDay) }));

  lastDayView = () =>
    this.road.live(({ lastDay }) => ({ chosen: lastDay ? showDay(lastDay) : this.text.Txt_UntilCancelled }));

  firstDays = () => {
    const firstDay = firstDebitDay(this.rule('isRSPT2EnhancementEnabled'));
    const lastDay = addMonths(today(), 3);
    return {
      title: this.getMFTradeHeaderText(),
      value: this.road.state.firstDay,
      firstDay,
      lastDay,
      closedDays: daysWithoutPlans(firstDay, lastDay),
    };
  };

  selectDebitDate({ payload: firstDay }: Tap<Day>): void {
    const { lastDay } = this.road.state;
    this.road.change({ firstDay, lastDay: lastDay && lastDay < firstDay ? undefined : lastDay });
  }

  getRspEndDateHeader(): void {
    const { lastDay: day } = this.road.state;
    this.road.set({ end: { isOpen: day === undefined, day } });
  }

  isChoosingEnd = () => this.road.has('end');

  untilCancelled = () =>
    this.road.live(({ end }) => ({
      text: this.text.Txt_UntilCancelled,
      checkboxInputs: { checked: end?.isOpen },
    }));

  selectRspEndDateType({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.road.set({ end: { isOpen: checked, day: checked ? undefined : this.road.state.lastDay } });
  }

  endDateView = () => this.road.live(({ end }) => ({ chosen: end?.day && showDay(end.day) }));

  lastDays = () => {
    const { firstDay, end } = this.road.state;
    return {
      title: this.text.Lbl_MFBuy_Rsp_Select_End_Date_Calendar,
      value: end?.day,
      opensAt: firstDay,
      firstDay,
      lastDay: addMonths(firstDay, 12 * 30),
    };
  };

  chooseLastDay({ payload: day }: Tap<Day>): void {
    this.road.set({ end: { isOpen: false, day } });
  }

  hasNewEnd = () => this.road.live(({ end, lastDay }) => end !== undefined && isNewEnd(end, lastDay));

  selectEndDate(): void {
    this.road.change({ lastDay: this.road.need('end').day });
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
    if (!this.road.state.usesOffer) return this.text.Txt_OfferKept;
    if (canUseOffer(this.road.draft)) return this.text.Txt_OfferUsed;
    const { only } = offer;
    if (only && !halvesOf(this.road.state.method).includes(only))
      return fillIn(this.text.Txt_OfferOnly, { method: nameOf(only, this.text.List_MFBuy_Investment) });
    return fillIn(this.text.Txt_OfferRange, {
      least: this.money(currency, offer.minAmount),
      most: this.money(currency, offer.maxAmount),
    });
  }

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

  applyOffer = (): void => this.road.change({ usesOffer: true });

  keepOffer = (): void => this.road.change({ usesOffer: false });

  openOfferTerms(): void {
    const { Link_MFBuy_Account_Opening_Terms: docTitle, Link_PromoCode_PDF: docUrl } = this.text;
    this.papers.open({ docTitle, docUrl });
  }

  // What the analytics hear

  getMFRelationshipHeaderWESLSiteCatalyst = () => tags.relationshipsShown(this.commonService.countryCode);

  investTypeCTASitecatalystWESL = ({ clickedItem }: Selection) => {
    const method = this.methods.find((one) => one === clickedItem);
    return method && tags.methodChosen(nameOf(method, this.text.List_MFBuy_Investment));
  };

  mfAmountCTASitecatalyst = () =>
    tags.entered('', this.text.Lbl_MFBuy_Account_Title, this.road.state.once.amount);

  rspAmountCTASitecatalyst = () =>
    tags.entered('', this.text.Lbl_MFBuy_Rsp_Lable, this.road.state.monthly.amount);

  accountCTASitecatalyst = ({ accountName }: SettlementAccount) =>
    this.road.state.payingFor === 'once'
      ? tags.entered(':select', this.text.Hdr_MFBuy_Main_Header, accountName)
      : tags.entered('', this.text.Lbl_MFBuy_Rsp_Title, accountName);

  getMFBuyDurationButtonSiteCatalyst = () => {
    const { Txt_UntilCancelled, Lbl_MFBuy_Rsp_Select_End_Date_Calendar } = this.text;
    return tags.durationChosen(
      this.road.state.end?.isOpen ? Txt_UntilCancelled : Lbl_MFBuy_Rsp_Select_End_Date_Calendar,
    );
  };

  /** For nobody else than the one for whom he has looked at funds, or may mean to buy, unless he says so. */
  private findInvestors(): Observable<void> {
    return this.askForInvestors((all) => {
      const holder = all.find(({ mfAccount }) => mfAccount.some(this.isHolder));
      const { relationshipId: investorId = holder?.relationshipId } = this.investor;
      const isUnsure = !investorId && this.hindered.some(({ barrier }) => barrier === 'unchecked');
      const chosen = onlyOne(
        this.investors.filter((one) => !isUnsure && (!investorId || one.relationshipId === investorId)),
      );
      if (chosen) this.chooseRelationship(chosen);
    });
  }

  private askForInvestors(take: (relationships: readonly FundInvestor[]) => void): Observable<void> {
    return this.load(this.investorsApi.getInvestors(), {
      ok: ({ relationships: found }) => {
        const all = found.map((one) => withAccountsFor(one, this.road.state.fund));
        // Where the market leaves his rating aside, only the bank can tell whether the fund is too risky.
        const isRated = this.lumoraRules.functionsEligible?.enableCustomerRiskRating !== false;
        const relationships = isRated ? all : all.map((one) => ({ ...one, riskRating: undefined }));
        this.road.set({ relationships });
        take(relationships);
      },
    });
  }

  private chooseRelationship(relationship: FundInvestor): void {
    const { relationship: known, once, monthly } = this.road.state;
    // Others pay from other accounts.
    if (relationship.relationshipId !== known?.relationshipId)
      this.road.set({ once: { ...once, payer: undefined }, monthly: { ...monthly, payer: undefined } });
    // He may have opened an account for others.
    this.road.state.opening.renew();
    const accounts = accountsOf(relationship, {}, this.isHolder);
    this.road.change({ relationship, ...accounts, payers: noPayers });
    const [method = 'once'] = this.methods;
    this.setMethod(method);
  }

  /** The half that is left out is forgotten. */
  private setMethod(method: Method): void {
    const { once, monthly } = this.road.state;
    const halves = halvesOf(method);
    this.road.change({
      method,
      once: halves.includes('once') ? once : {},
      monthly: halves.includes('monthly') ? monthly : {},
    });
  }

  private enter(half: Half, typed: string): void {
    const amount = fitting(this.road.need('fund'), half, this.appUtils.readTyped(typed));
    this.road.change({ [half]: { ...this.road.state[half], typed, amount, hasLeft: false } });
  }

  private leaveField(half: Half): void {
    this.road.set({ [half]: { ...this.road.state[half], hasLeft: true } });
  }

  private amountField(half: Half) {
    return this.road.live(({ fund, usesOffer, [half]: { typed, hasLeft } }) => {
      if (!fund) return undefined;
      const { fundCurrencyCode: currency } = fund;
      const { least, most } = limitsOf(fund, half);
      const amount = this.appUtils.readTyped(typed);
      const fault = faultIn(fund, half, amount);
      const missing =
        usesOffer && !fault ? missingForOffer(offerFor(fund, half), amount, nearOffer) : undefined;
      const atLeast = isPositive(least)
        ? fillIn(this.text.Txt_Least, { amount: this.money(currency, least) })
        : undefined;
      const hint = missing
        ? fillIn(this.text.Txt_NearOffer, { amount: this.money(currency, missing.toFixed()) })
        : atLeast;
      const tooMuch = most && fillIn(this.text.Txt_Most, { amount: this.money(currency, most) });
      const error = fault === 'tooMuch' ? tooMuch : hint;
      return fieldView({ value: typed, currency, hint, error: fault && hasLeft ? error : undefined });
    });
  }

  private payerView(half: Half) {
    return this.road.live((state) => {
      const payer = payerFor(state, half);
      const balance = payer?.availableBalance && this.money(payer.currencyCode, payer.availableBalance);
      return { chosen: payer && joined(', ', accountLabel(payer), balance) };
    });
  }

  private offerTitle(percentage: string): string {
    return fillIn(this.text.Hdr_Offer, { percent: this.appUtils.amountFormatter(percentage) });
  }

  private hinderedLine({ relationship, barrier }: (typeof this.hindered)[number]) {
    const heading = fillIn(this.text.Hdr_Hindered, { rating: this.road.need('fund').riskRating });
    const first = this.hindered.find((one) => one.barrier !== 'unchecked');
    return {
      title: relationship.relationshipTitle,
      note: this.text[`Txt_${barrier}`],
      sectionTitle: relationship === first?.relationship ? heading : undefined,
    };
  }

  private get investors(): readonly FundInvestor[] {
    return this.road.state.relationships.filter((one) => !this.barrierFor(one));
  }

  /**
   * First those that couldn't be checked: of them nobody knows. The heading stands over the others, of whom those that can
   * put it right come first.
   */
  private get hindered() {
    return this.road.state.relationships
      .flatMap((relationship) => {
        const barrier = this.barrierFor(relationship);
        return barrier ? { relationship, barrier } : [];
      })
      .toSorted((one, other) => rankOf(one.barrier) - rankOf(other.barrier));
  }

  private barrierFor(relationship: FundInvestor): Barrier | undefined {
    return barrierFor(relationship, this.road.state.fund, this.rules, this.openingRules);
  }

  private get methods(): readonly Method[] {
    const { relationship, ...trade } = this.road.state;
    return relationship ? methodsFor(relationship, trade, this.rules, this.openingRules) : [];
  }

  private get rules(): FundRules {
    return this.appStore.getGlobalConfig().functionsEligible.mutualFund ?? {};
  }

  private get openingRules(): OpeningRules {
    const rules = this.lumoraRules.functionsEligible?.mutualFundLumoraRule ?? {};
    return {
      single: this.isDesktop
        ? rules.accountOpeningSingleFlag === true
        : this.rule('emf2EnableSingleAccountOpening'),
      both: this.isDesktop ? rules.accountOpeningFlag === true : this.rule('emf2EnableAccountOpening'),
      noneAcrossBorder: rules.checkGBAForAOFlag === true,
    };
  }

  private readonly money = this.appUtils.formatCurrencyHelper;
}
