import { inject } from '@angular/core';
import { map } from 'rxjs';
import { showDay } from '#base/days';
import { type Decimal, withCurrency } from '#base/money';
import { accountLabel, fillIn, noValue } from '#base/text';
import { onlyOne } from '#base/told';
import type { CallFailure } from '#core/calls/failure';
import { Submission } from '#core/step-up/submission';
import { accountBy, isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { FundVisit } from '../fund-explorer/public';
import { FundInvestorsApi } from '../shared/fund-investors-api';
import type { SettlementAccount } from '../shared/fund-records';
import {
  creditedIn,
  type FundHolding,
  FundSellOrderService,
  type SellPreconfirmation,
  type SoldFund,
} from '../shared/fund-sales';
import type { Refusal } from '../shared/fund-tags';
import { type Hindrance, hindranceOf } from '../shared/hindrances';
import { listedPapers } from '../shared/order-terms';
import { errorText, headerFor, orderRefused, reasonFor } from '../shared/process-errors';
import { ReadingProvider } from '../shared/reading-provider';
import { RiskSummaries } from '../shared/risk-summaries';
import {
  FundSwitchOrderService,
  type SwitchedFund,
  type SwitchPreconfirmation,
  type SwitchTarget,
} from './fund-switches';
import * as tags from './page-tags';
import { switchText, text } from './texts';
import { availableIn, faultIn, showUnits, unitDecimals, unitsIn, worthOf } from './units';

interface Road {
  readonly sale: Submission<SoldFund>;
  readonly change: Submission<SwitchedFund>;
  readonly holdings?: readonly FundHolding[];
  readonly holding?: FundHolding;
  /** Units as they stand in the field. */
  readonly typed?: string;
  /** What is typed, while so much can go. */
  readonly units?: Decimal;
  /** Those that can get the money of a sale. */
  readonly accounts?: readonly SettlementAccount[];
  readonly account?: SettlementAccount;
  /** What the bank makes of just these units, and this account. */
  readonly sellPreconfirmation?: SellPreconfirmation;
  readonly targets?: readonly SwitchTarget[];
  readonly target?: SwitchTarget;
  readonly switchPreconfirmation?: SwitchPreconfirmation;
  /** Below the result of a switch. */
  readonly showsSummary?: boolean;
  /** Why the last order couldn't go on. */
  readonly refusal?: Refusal;
}

/** What a customer holds of funds, which he can sell or switch. */
export class HeldFundsFdm extends ReadingProvider {
  private readonly investors = inject(FundInvestorsApi);
  private readonly sales = inject(FundSellOrderService);
  private readonly switches = inject(FundSwitchOrderService);
  private readonly risks = inject(RiskSummaries);
  private readonly visit = inject(FundVisit);
  private readonly text = this.texts(text);
  private readonly switchText = this.texts(switchText);
  private readonly errorText = this.texts(errorText);
  private readonly road = this.flow((scope): Road => ({
    sale: new Submission(scope),
    change: new Submission(scope),
  }));

  // What he holds

  /** A link can name the fund that he wants to switch, and the account that holds it if there are several. */
  getHoldings({ params }: Entry) {
    const { fundCode, accountId } = params;
    return this.load(this.sales.getHoldings(), {
      ok: ({ holdings }) => {
        const named = holdings.filter(
          (one) =>
            one.fundCode === fundCode &&
            (!accountId || isSameAccount(this.profile, one.mfAccountId, accountId)),
        );
        const holding = onlyOne(named);
        this.road.begin({ holdings, holding });
        if (holding) return 'named';
        return holdings.length > 0 ? 'found' : 'none';
      },
      failed: () => 'error',
    });
  }

  holdingRows = () =>
    this.road.state.holdings?.map((holding) => ({
      title: holding.fundName,
      value: this.money(holding.currencyCode, worthOf(holding)),
      note: fillIn(this.text.Txt_Holding, {
        units: this.units(availableIn(holding)),
        account: holding.displayAccountNumber,
      }),
      payload: holding,
    }));

  chooseHolding({ payload: holding }: Tap<FundHolding>): void {
    this.road.set({ holding });
  }

  hasHolding = () => this.isKnown('holding');
  fundName = () => this.road.need('holding').fundName;

  /** He may be back from where he has put something right. */
  private isKnown(...keys: readonly (keyof Road)[]) {
    this.road.resume();
    return this.road.has(...keys);
  }

  holdingLines() {
    const holding = this.road.need('holding');
    const { currencyCode, productRiskLevel } = holding;
    return [
      { title: this.text.Lbl_Worth, value: this.money(currencyCode, worthOf(holding)) },
      { title: this.text.Lbl_Held, value: this.units(availableIn(holding)) },
      this.priceLine(holding),
      { title: this.text.Lbl_Risk, value: productRiskLevel },
      { title: this.text.Lbl_Account, value: accountLabel(holding) },
    ];
  }

  /** For the same people, into the same account. */
  buyMore() {
    const { fundCode, mfAccountId: accountId } = this.road.need('holding');
    const { cloakedRelNo: relationshipId } = this.relationship();
    return { key: 'buy', args: { fundCode, relationshipId, accountId, HOLDINGS_ENTRANCE: 'BUY' } } as const;
  }

  // How much of it

  unitsField = () =>
    this.road.live(({ holding, typed }) => {
      if (!holding) return undefined;
      const { minimumUnitsForRedemption: least } = holding;
      const hint = fillIn(this.text.Txt_Available, { units: this.units(availableIn(holding)) });
      const units = this.appUtils.readTyped(typed);
      const fault = units && faultIn(units, holding);
      const tooFew = fillIn(this.text.Txt_Least, { units: this.appUtils.amountFormatter(least) });
      return fieldView({
        value: typed,
        decimals: unitDecimals,
        hint,
        error: fault && (fault === 'tooFew' ? tooFew : hint),
      });
    });

  enterUnits({ payload: typed }: Tap<string>): void {
    const units = unitsIn(this.appUtils.readTyped(typed), this.road.need('holding'));
    this.road.set({ typed, units, sellPreconfirmation: undefined, switchPreconfirmation: undefined });
  }

  hasUnits = () => this.isKnown('units');

  // The key facts and the terms, where the market has him read them

  factsConsent = () => this.readingConsent(this.text.Txt_HasRead);

  // The sale

  /** The bank proposes the account that gets the money. */
  beginSale() {
    const holding = this.road.need('holding');
    return this.load(this.investors.getSettlementAccoutsList(holding.mfAccountId, holding.currencyCode), {
      ok: ({ settlementAccount: accounts }) => {
        const account = creditedIn(accounts, holding);
        this.road.set({ accounts, account, typed: undefined, units: undefined });
        return account ? 'sell' : 'noAccount';
      },
    });
  }

  canSell = () => this.isKnown('holding', 'account');

  sellNext() {
    return this.hasKeyFacts ? 'uaeKeyfact' : this.sellMFPreconfirmCall();
  }

  sellMFPreconfirmCall() {
    return this.priceSale(this.road.need('account'));
  }

  cutOffHeader = (): string => headerFor(this.reasons, 'mfSellCutOffDay') ?? this.text.Hdr_CutOff;
  getErrorPageContent = () => reasonFor(this.reasons, 'mfSellCutOffDay');

  isPriced = () => this.road.has('sellPreconfirmation');

  sellSummary = () =>
    this.road.live(({ holding, units, account, sellPreconfirmation: priced }) =>
      holding && account && priced
        ? [
            { title: this.text.Lbl_MFSell_Confirm_FundName, value: holding.fundName },
            { title: this.text.Lbl_Account, value: accountLabel(holding) },
            { title: this.text.Lbl_Held, value: this.units(units) },
            this.priceLine(holding),
            { title: this.text.Lbl_OrderDate, value: showDay(priced.orderDate) },
            {
              title: this.text.Lbl_Credit,
              value: this.money(account.currencyCode, priced.totalCreditAmount),
            },
          ]
        : [],
    );

  creditedAccount = () =>
    this.road.live(({ account }) => ({
      chosen: account && accountLabel(account),
    }));

  accountOptions = () =>
    this.road.state.accounts?.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: this.money(account.currencyCode, account.availableBalance),
      isChosen: account === this.road.state.account,
      payload: account,
    }));

  /** The sale is priced anew, since the account can have another currency. */
  creditTo({ payload: account }: Tap<SettlementAccount>) {
    return this.priceSale(account);
  }

  marginNotice = () =>
    this.road.live(({ sellPreconfirmation }) =>
      sellPreconfirmation?.marginErosionAlertFlag ? this.text.Txt_Margin : undefined,
    );

  /** What has to wait for the fund's next dealing day is not sent before he knows. */
  confirmSale() {
    const { orderApplicableInNextCycleFlag } = this.road.need('sellPreconfirmation');
    return orderApplicableInNextCycleFlag ? 'nextDay' : this.sell();
  }

  sell() {
    return this.send(this.sales.confirmTransaction(this.road.need('sellPreconfirmation')), {
      once: this.road.state.sale,
      ok: () => 'done',
      failed: (why) => this.refused(why),
    });
  }

  isSold = () => this.road.live(({ sale }) => sale.reply !== undefined);

  soldLines() {
    const { reply } = this.road.state.sale;
    const account = this.road.need('account');
    return this.sellSummary().pipe(
      map((lines) => [
        ...this.referenceLines(reply),
        ...lines,
        { title: this.text.Lbl_CreditTo, value: accountLabel(account) },
      ]),
    );
  }

  // The switch

  findTargets() {
    return this.load(this.switches.getTargets(this.road.need('holding').fundCode), {
      ok: ({ funds: targets }) => {
        this.road.set({ targets });
        return targets.length > 0 ? 'found' : 'none';
      },
    });
  }

  hasTargets = () => this.isKnown('targets');

  /** Where he can look for others. */
  getSwitchEntryBrowse = () =>
    this.browseList
      .flatMap(({ list }) => list)
      .flatMap(({ title, list }) =>
        list.map((entry, index) => ({
          sectionTitle: index === 0 ? title.value : undefined,
          title: entry.title,
          imageIcon: 'c-search',
          payload: undefined,
        })),
      );

  /** Markets can have another one for phones. */
  private get browseList() {
    const { Hdr_SwitchEntry_Browse_list: usual, Hdr_SwitchEntry_Browse_list_Wesl: onPhones } =
      this.switchText;
    return this.isDesktop || onPhones.length === 0 ? usual : onPhones;
  }

  targetRows = () =>
    this.road.state.targets?.map((target, index, all) => ({
      sectionTitle:
        target.fundAssetTypeName === all[index - 1]?.fundAssetTypeName ? undefined : target.fundAssetTypeName,
      title: target.fundName,
      note: fillIn(this.text.Txt_Target, {
        risk: target.productRiskLevel,
        price: withCurrency(target.currencyCode, this.units(target.latestPrice)),
      }),
      payload: target,
    }));

  chooseTarget({ payload: target }: Tap<SwitchTarget>): void {
    this.road.set({ target, typed: undefined, units: undefined, showsSummary: false });
  }

  browse = () => ({ key: 'explorer', args: { isForSwitch: true } }) as const;

  /** He has found a fund among all. Not each can take the place of his. */
  takeFound() {
    const { fundCode } = this.visit.need('fund');
    const target = this.road.state.targets?.find((one) => one.fundCode === fundCode);
    if (!target) return 'none';
    this.chooseTarget({ payload: target });
    return 'taken';
  }

  questions = () => this.text.Questions;

  hasTarget = () => this.isKnown('holding', 'target');
  intoTarget = () => fillIn(this.text.Txt_Into, { fund: this.road.need('target').fundName });

  switchMFPreconfirmFromHoldings() {
    return this.hasKeyFacts ? 'uaeKeyfact' : this.switchMFPreconfirmCall();
  }

  switchMFPreconfirmCall() {
    const [holding, target, units] = [
      this.road.need('holding'),
      this.road.need('target'),
      this.road.need('units'),
    ];
    return this.load(this.switches.preconfirm(holding, target, units), {
      ok: (switchPreconfirmation) => {
        if (!this.isStill(units)) return undefined;
        this.road.set({ switchPreconfirmation });
        return 'SWITCH_PREPROCESS';
      },
      failed: (why) => this.refused(why),
    });
  }

  isSwitchPriced = () => this.road.has('switchPreconfirmation');

  switchSummary() {
    const { orderDate, switchInUnits } = this.road.need('switchPreconfirmation');
    const units = (count?: Decimal) => fillIn(this.text.Txt_Units, { units: this.units(count) });
    return [
      { title: this.text.Lbl_From, value: this.fundName() },
      { title: this.text.Lbl_Account, value: accountLabel(this.road.need('holding')) },
      { title: this.text.Lbl_Gives, value: units(this.road.need('units')) },
      { title: this.text.Lbl_Into, value: this.road.need('target').fundName },
      { title: this.text.Lbl_Gets, value: units(switchInUnits) },
      { title: this.text.Lbl_OrderDate, value: showDay(orderDate) },
    ];
  }

  confirmSwitch() {
    const { orderApplicableInNextCycleFlag } = this.road.need('switchPreconfirmation');
    return orderApplicableInNextCycleFlag ? 'nextDay' : 'acknowledge';
  }

  switchFund() {
    return this.send(this.switches.confirmTransaction(this.road.need('switchPreconfirmation')), {
      once: this.road.state.change,
      ok: () => 'done',
      failed: (why) => this.refused(why),
    });
  }

  isSwitched = () => this.road.live(({ change }) => change.reply !== undefined);

  /** The summary says it, too, but is closed at first. */
  switchedAccount = () => [
    { title: this.text.Lbl_Account, value: this.road.need('holding').displayAccountNumber },
  ];

  getMFSwitchConfirmSummaryExpandDetail = () =>
    this.road.live(({ showsSummary }) => [
      {
        title: showsSummary
          ? this.switchText.Lbl_MFSwitch_Confirm_HideSummary
          : this.switchText.Lbl_MFSwitch_Confirm_ShowSummary,
        accordionBody_layoutName: 'lvq-pg-mf-switch-confirm-summary-expand' as const,
      },
    ]);

  toggleSummary({ payload: { isCollapsed } }: Tap<{ readonly isCollapsed: boolean }>): void {
    this.road.set({ showsSummary: !isCollapsed });
  }

  switchedLines() {
    const { reply } = this.road.state.change;
    return reply && [...this.referenceLines(reply), ...this.switchSummary()];
  }

  // What the bank refuses

  getErrorPageHeader = (): string => {
    const { refusal } = this.road.state;
    return (refusal && headerFor(this.reasons, refusal.customCode)) ?? this.text.Hdr_Refused;
  };

  lacksProfile = () => this.isHinderedBy('profile');
  lacksKnowledge = () => this.isHinderedBy('knowledge');

  openRiskProfile = () => this.putRight('LUMORA_IRPFNA');
  openKnowledge = () => this.putRight('LUMORA_IRPKNE');

  /** Back from there, he finds his order again, which is priced anew. */
  private putRight(link: 'LUMORA_IRPFNA' | 'LUMORA_IRPKNE') {
    this.road.keep({ sellPreconfirmation: undefined, switchPreconfirmation: undefined });
    return this.risks.openPages(link, this.relationship());
  }

  relationship = () => ({
    cloakedRelNo: accountBy(this.profile, this.road.need('holding').mfAccountId)?.cloakedRelNo,
  });

  // Documents and tags

  openKeyFacts(): void {
    this.papers.open({ docTitle: this.text.Lbl_KeyFacts, docUrl: this.text.Url_KeyFacts });
  }

  openTerms(): void {
    this.papers.open({
      docTitle: this.text.Hdr_MFSell_PreProcess_TermsAndCondition,
      docUrl: this.text.URL_MFSell_PreProcess_TermsAndCondition_PDF,
    });
  }

  /** Where he has read the key facts, only the first. */
  getMFSellPreprocessTermAndConditions() {
    const { text } = this;
    return this.hasKeyFacts
      ? listedPapers(
          text.Txt_MFSell_Uae_PreProcess_TermsAndConditionContent.slice(0, 1),
          text.URL_MFSell_Uae_PreProcess_TermsAndCondition_PDF,
        )
      : listedPapers(
          text.Txt_MFSell_PreProcess_TermsAndConditionContent,
          text.URL_MFSell_PreProcess_TermsAndCondition_PDF,
        );
  }

  getMFSellPreprocessDisclaimers = () =>
    listedPapers(
      this.text.Txt_MFSell_PreProcess_DisclaimerContent,
      this.text.URL_MFSell_PreProcess_ImportantNotes_PDF,
    );

  openPaper({
    payload: { title: docTitle, url: docUrl },
  }: Tap<{ readonly title: string; readonly url: string }>): void {
    this.papers.open({ docTitle, docUrl });
  }

  getMFTradeSwitchEntryPageSiteCatalystWESL = () => tags.switchEntry(this.commonService.countryCode);
  getMFTradeSwitchPreconfirmPageSiteCatalystWESL = () => tags.switchReview(this.commonService.countryCode);

  getErrorSitecatalystPage = () => this.refusalTag(this.road.state.refusal);

  private priceSale(account: SettlementAccount) {
    const units = this.road.need('units');
    return this.load(this.sales.preconfirm(this.road.need('holding'), account, units), {
      ok: (sellPreconfirmation) => {
        if (!this.isStill(units)) return undefined;
        if (this.isPastCutOff(sellPreconfirmation)) {
          const customMessage = this.getErrorPageContent() ?? '';
          this.road.set({ refusal: { customCode: 'mfSellCutOffDay', customMessage } });
          return 'mfSellCutOffDay';
        }
        this.road.set({ account, sellPreconfirmation });
        return 'SELL_PREPROCESS';
      },
      failed: (why) => this.refused(why),
    });
  }

  /** The customer may have typed on while the bank was asked. */
  private isStill(units: Decimal): boolean {
    return this.road.state.units === units;
  }

  private refused(refusal: CallFailure) {
    this.road.set({ refusal });
    return orderRefused(refusal, this.reasons, this.text);
  }

  private get reasons() {
    return this.errorText.List_MutualFund_ProcessErrCodes_Mapping;
  }

  private isHinderedBy(hindrance: Hindrance) {
    return this.road.live(
      ({ refusal }) => refusal !== undefined && hindranceOf(refusal.customCode) === hindrance,
    );
  }

  /** The loan would be without cover until the fund's next dealing day. */
  private isPastCutOff(priced: SellPreconfirmation): boolean {
    return priced.orderApplicableInNextCycleFlag === true && priced.marginErosionAlertFlag === true;
  }

  private priceLine({ currencyCode, latestPrice, netAssetValueDate }: FundHolding) {
    return {
      title: this.text.Lbl_Price,
      note: latestPrice && showDay(netAssetValueDate),
      value: latestPrice ? withCurrency(currencyCode, this.units(latestPrice)) : noValue,
    };
  }

  private referenceLines({ orderReferenceId: value }: { readonly orderReferenceId?: string } = {}) {
    return value ? [{ title: this.text.Lbl_Reference, value }] : [];
  }

  private units(count: Decimal | undefined): string {
    return showUnits(count, this.appUtils.format);
  }

  private readonly money = this.appUtils.formatCurrencyHelper;
}
