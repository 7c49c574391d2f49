import { inject } from '@angular/core';
import Big from 'big.js';
import {
  catchError,
  distinctUntilChanged,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
  tap,
  timer,
} from 'rxjs';
import { decimalsOf } from '#base/money';
import { isSame } from '#base/same';
import { accountLabel, fillIn } from '#base/text';
import { dataOr } from '#business/api/answers';
import { FeatureLinks } from '#business/feature-links';
import type { HeaderView } from '#lumora/engine/views';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Tap } from '#lumora/providers/calls';
import { fieldView, refused } from '#lumora/providers/views';
import { careText } from '../shared/care-text';
import { NativeEntry } from '../shared/native-entry';
import { RiskSummaries } from '../shared/risk-summaries';
import { vcValidationCheck } from '../shared/vc-validation';
import type { ChosenTerms } from './bellquay-deposits';
import { BellquayProvider } from './provider-base';
import type { BellquayAccount, OfferedRate, OwnStrike, TenorCode, VerifyType } from './records';
import { DealRoad, type Ticks } from './road';
import {
  currenciesNamed,
  faultIn,
  getValidCHPS,
  isEligible,
  isHindered,
  isWithin,
  offeredTenor,
  type OwnField,
  ownStrike,
  ratesFor,
  strikeAndDistanceLimit,
} from './rules';
import * as tags from './tags';
import { appText, formText, relationshipText, setUpText, statusText } from './texts';

/** The two ways to an interest rate, which the market's list has as numbers. */
const methods = { offered: '1', own: '2' } as const;

/** The customer may still be typing. */
const pause = 400;

/** Who may place a deposit in two currencies, and what it is to be like. */
export class BellquaySetUpFdm extends BellquayProvider {
  private readonly road = inject(DealRoad);
  private readonly risks = inject(RiskSummaries);
  private readonly features = inject(FeatureLinks);
  private readonly entry = inject(NativeEntry);
  private readonly text = this.texts(setUpText);
  private readonly appWords = this.texts(appText);
  private readonly formWords = this.texts(formText);
  private readonly relationshipWords = this.texts(relationshipText);
  private readonly statusWords = this.texts(statusText);
  private readonly careWords = this.texts(careText);

  // Who may

  checkvcstatusWESL() {
    this.entry.arrive();
    const { chosenId } = this.visit.state;
    return this.load(this.deposits.getEligibility(), {
      ok: ({ relationshipDetails, vcStatus }) => {
        const withAccounts = relationshipDetails
          .filter(({ relationshipId }) => !chosenId || relationshipId === chosenId)
          .filter((one) => getValidCHPS(one).length > 0);
        const relationships = withAccounts.filter(isEligible);
        // What he holds alone, he can put right himself.
        const [hindered] = withAccounts
          .filter(isHindered)
          .toSorted((one, other) => Number(one.isJoint) - Number(other.isJoint));
        const [account, ...others] = relationships.flatMap(getValidCHPS);
        const only = others.length === 0 ? account : undefined;
        this.road.begin({
          relationships,
          vcStatus,
          account: only,
          disposal: only,
          hindered: relationships.length === 0 ? hindered : undefined,
        });
        if (hindered && relationships.length === 0) return 'CKA';
        // Without the bank's checks, nobody knows yet whether he may.
        if (relationships.length === 0) return withAccounts.length > 0 ? 'error' : 'noAccount';
        return this.careNotice ? 'care' : 'setup';
      },
    });
  }

  isHindered = () => this.road.has('hindered');

  /** What several people hold together, none of them can put right alone. */
  getCKAUpdateContent = () =>
    this.road.need('hindered').isJoint
      ? this.relationshipWords.Txt_CKA_description_joint
      : this.relationshipWords.Txt_CKA_description;

  canPutRight = () => this.road.live(({ hindered }) => hindered?.isJoint === false);

  remedies = () => {
    const { isJoint, verifyEntries = [] } = this.road.need('hindered');
    const missed = verifyEntries.filter(({ successFlag }) => successFlag === false && !isJoint);
    return [...new Set(missed.map(({ verifyType }) => verifyType))].map((verifyType) => ({
      title: this.text[`Btn_${verifyType}`],
      note: verifyType === 'CKA' ? undefined : this.text.Txt_RISK_PROFILE,
      imageIcon: verifyType === 'CKA' ? 'c-idea' : 'c-portfolio',
      payload: verifyType,
    }));
  };

  putRight({ payload: verifyType }: Tap<VerifyType>) {
    if (verifyType === 'CKA') return 'CKA' as const;
    return this.risks.openPages('LUMORA_IRPFNA', this.hinderedRelationship());
  }

  hinderedRelationship = () => ({ cloakedRelNo: this.road.need('hindered').cloakedRelNo });

  careHeader = () => (this.careNotice ? this.careWords[this.careNotice.scHeader] : '');

  careText = () => this.careNotice && this.careWords[this.careNotice.scText];

  careRow = () =>
    this.careNotice
      ? [{ title: this.statusWords.Btn_PSC_Linkout, imageIcon: 'c-people', payload: undefined }]
      : [];

  openAssessment = (): Promise<void> => this.features.open('LUMORA_SPECIALCARE');

  isOpen = () => this.road.live(({ relationships, order }) => relationships.length > 0 && !order.isSpent);

  /** What he has filled in is gone then. */
  goBack() {
    const { typed, alternate } = this.road.state;
    return typed || alternate ? 'unsaved' : 'empty';
  }

  /** The investors' home gets back whoever it has sent. Elsewhere, he goes on to all that he has. */
  exitSetupBellquay() {
    if (this.visit.state.isFromDashboard) return 'NAVIGATE_QJV_DASHBOARD';
    const { bizCode } = this.commonService.bizParams;
    return bizCode === 'SGJQW' ? 'NAVIGATE_R47' : 'NAVIGATE_VZQ_WEALTH_ANALYSIS';
  }

  getEbqSetUpHeader = (): HeaderView =>
    this.isInApp
      ? { titleText: this.appWords.Hdr_eBQ_Set_up }
      : this.titled(this.formWords.Hdr_Set_Up_Bellquay, this.formWords.Hdr_FO_Aria_Back);

  /** A sheet opens on what counts so far. */
  beginTicking(): void {
    const { account, tenor, offer, disposal } = this.road.state;
    this.road.set({ ticked: { account, tenor, offer, disposal } });
  }

  private tick(ticked: Ticks): void {
    this.road.set({ ticked: { ...this.road.state.ticked, ...ticked } });
  }

  // From where, and how much

  sourceView = () => this.road.live(({ account }) => ({ chosen: account && accountLabel(account) }));

  getAllSOFAccounts = () =>
    this.road.live(({ relationships, ticked }) =>
      relationships.flatMap(getValidCHPS).map((one) => this.accountOption(one, ticked?.account)),
    );

  tickSource = ({ payload: account }: Tap<BellquayAccount>): void => this.tick({ account });
  hasSource = () => this.road.live(({ ticked }) => ticked?.account !== undefined);

  /** Another account may have another currency: all that follows is chosen anew. */
  selectSettleToAccountSG(): void {
    const { account: before, ticked } = this.road.state;
    const account = ticked?.account;
    if (!account || account.accountId === before?.accountId) return;
    this.road.change({
      account,
      disposal: account,
      typed: undefined,
      amount: undefined,
      hasLeftAmount: false,
      alternate: undefined,
      rates: undefined,
      offer: undefined,
      own: undefined,
      settled: undefined,
    });
  }

  hasAccount = () => this.road.has('account');

  getNewEbqSetUpBaseCurrency = () =>
    this.road.live(({ account }) =>
      account
        ? [
            {
              title: this.isInApp
                ? this.appWords.Txt_eBQ_Base_currency
                : this.currencyWords.Txt_Base_Currency,
              value: this.currencyName(account.accountCurrencyCode),
            },
          ]
        : [],
    );

  amountField = () =>
    this.road.live(({ account, typed, hasLeftAmount }) => {
      if (!account) return undefined;
      const { accountCurrencyCode: currency, minimumAmount, availableBalance } = account;
      const fault = faultIn(this.appUtils.readTyped(typed), account);
      const hint =
        minimumAmount && fillIn(this.text.Txt_Least, { amount: this.money(currency, minimumAmount) });
      const most = fillIn(this.text.Txt_Most, { amount: this.money(currency, availableBalance) });
      const error = fault === 'tooMuch' ? most : (hint ?? this.text.Err_Amount);
      return fieldView({ value: typed, currency, hint, error: fault && hasLeftAmount ? error : undefined });
    });

  ebqSetupPrincipalAmountEvent({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    const fits = !faultIn(amount, this.road.need('account'));
    const { amount: before } = this.road.state;
    const isSameAmount = fits && amount && before && new Big(amount).eq(before);
    // "10,000" in place of "10000" changes nothing.
    if (isSameAmount) this.road.set({ typed, hasLeftAmount: false });
    else this.road.change({ typed, amount: fits ? amount : undefined, hasLeftAmount: false });
  }

  /** For another amount, the interest is chosen anew. */
  leaveAmount(): void {
    const { amount, settled = amount } = this.road.state;
    this.road.set({ hasLeftAmount: true, settled: amount ?? settled });
    if (amount && settled && !new Big(amount).eq(settled))
      this.road.change({ offer: undefined, own: undefined });
  }

  // In which currency else

  alternateView = () =>
    this.road.live(({ alternate }) => ({ chosen: alternate && this.currencyName(alternate) }));

  getNewEbqCurrencyList = () => {
    const { alternate } = this.road.state;
    return currenciesNamed(...this.currencyNames)
      .filter((one) => one !== this.road.need('account').accountCurrencyCode)
      .map((payload) => ({
        title: this.currencyName(payload),
        note: payload,
        isChosen: payload === alternate,
        payload,
      }));
  };

  ebqAlternateCurrencyEvent = ({ payload }: Tap<string>): Observable<void> => this.findRates(payload);

  hasRates = () => this.road.has('rates');

  getEbqSetUpSpotRateReference = () =>
    this.road.live(({ account, alternate, rates }) => {
      if (!account || !alternate || !rates?.foreignExchangeRate) return [];
      const rate = this.figure(rates.foreignExchangeRate);
      const values = { base: account.accountCurrencyCode, rate, alternate };
      return [{ title: this.appWords.Txt_eBQ_spot_fx_rate, value: fillIn(this.text.Txt_Rate, values) }];
    });

  // For how long, and for how much interest

  tenorView = () => this.road.live(({ tenor }) => ({ chosen: this.tenorName(tenor) }));

  tenorOptions = () =>
    this.road.live(({ rates, ticked }) =>
      rates?.tenors.map(({ tenorCode: payload }) => ({
        title: this.tenorName(payload),
        isChosen: payload === ticked?.tenor,
        payload,
      })),
    );

  tickTenor = ({ payload: tenor }: Tap<TenorCode>): void => this.tick({ tenor });

  /** Each has rates of its own, and other limits for what the customer has filled in himself. */
  chooseTenor(): void {
    const { tenor: before, ticked, own } = this.road.state;
    const tenor = ticked?.tenor ?? before;
    if (tenor === before) return;
    this.road.change({ tenor, offer: undefined });
    if (own) this.enterOwn(own.field, own.typed);
    this.leaveOwn();
  }

  getEbqSetUpRatePriceTitle = () =>
    this.isInApp ? this.appWords.Txt_eBQ_select_rate_and_price : this.formWords.Txt_Select_Your_Settings;

  methodChoices = () =>
    this.road.live(({ method }) =>
      this.appWords.List_BQ_Rate.map(({ value, name }) => ({
        name,
        value: String(value),
        checked: String(value) === methods[method],
      })),
    );

  /** Each way begins empty, and with the shortest time. */
  changeInvestmentMethod({ payload: { clickedItem } }: Tap<Selection>): void {
    const method = clickedItem === methods.own ? 'own' : 'offered';
    const { method: before, rates } = this.road.state;
    if (method === before) return;
    this.road.change({ method, tenor: offeredTenor(rates, 'WEEK_1'), offer: undefined, own: undefined });
  }

  takesOffer = () => this.road.live(({ rates, method }) => rates !== undefined && method === 'offered');
  takesOwn = () => this.road.live(({ rates, method }) => rates !== undefined && method === 'own');

  offerView = () => this.road.live(({ offer }) => ({ chosen: offer && this.interestText(offer) }));

  offerOptions = () =>
    this.road.live(({ rates, tenor, ticked }) =>
      ratesFor(rates, tenor).map((payload) => {
        const { strikePrice, foreignExchangeChangePercentage } = payload.currencyOptionDetails;
        const distance = this.percent(foreignExchangeChangePercentage);
        return {
          title: this.interestText(payload),
          note: fillIn(this.text.Txt_Offer, { strike: this.figure(strikePrice), distance }),
          isChosen: payload === ticked?.offer,
          payload,
        };
      }),
    );

  tickOffer = ({ payload: offer }: Tap<OfferedRate>): void => this.tick({ offer });
  hasOffer = () => this.road.live(({ ticked }) => ticked?.offer !== undefined);

  getEbqSetUpInterestRateEvent(): void {
    this.road.change({ offer: this.road.state.ticked?.offer });
  }

  strikeField = () => this.ownField('strikePrice');
  distanceField = () => this.ownField('foreignExchangeChangePercentage');
  interestField = () => this.ownField('interestRate');
  enterInterest = ({ payload }: Tap<string>): void => this.enterOwn('interestRate', payload);
  enterStrike = ({ payload }: Tap<string>): void => this.enterOwn('strikePrice', payload);
  enterDistance = ({ payload }: Tap<string>): void =>
    this.enterOwn('foreignExchangeChangePercentage', payload);

  leaveOwn(): void {
    const { own } = this.road.state;
    if (own) this.road.set({ own: { ...own, hasLeft: true } });
  }

  /** What the bank pays for it, as soon as it is known. */
  ownLines = () =>
    this.road
      .live(() => this.ownWish)
      .pipe(
        distinctUntilChanged((one, other) => isSame(one, other)),
        switchMap((wish) =>
          wish
            ? timer(pause).pipe(
                switchMap(() => this.deposits.getCustomRate(wish)),
                dataOr(null),
                startWith(null),
              )
            : of(null),
        ),
        tap((rate) => this.road.set({ customRate: rate ?? undefined })),
        map((rate) => {
          const { strikePrice, breakEvenRate } = rate?.currencyOptionDetails ?? {};
          return [
            { title: this.text.Lbl_OwnRate, value: this.percent(rate?.interestRate) },
            { title: this.text.Lbl_strikePrice, value: this.figure(strikePrice) },
            { title: this.text.Lbl_BreakEven, value: this.figure(breakEvenRate) },
          ];
        }),
      );

  // Where it goes

  disposalView = () => this.road.live(({ disposal }) => ({ chosen: disposal && accountLabel(disposal) }));

  disposalOptions = () =>
    this.road.live(({ relationships, account, alternate, ticked }) => {
      const relationship = relationships.find((one) => account && one.accountDetails.includes(account));
      return relationship?.accountDetails
        .filter(({ accountCurrencyCode: currency }) =>
          [account?.accountCurrencyCode, alternate].includes(currency),
        )
        .map((one) => this.accountOption(one, ticked?.disposal));
    });

  tickDisposal = ({ payload: disposal }: Tap<BellquayAccount>): void => this.tick({ disposal });

  chooseDisposal(): void {
    this.road.change({ disposal: this.road.state.ticked?.disposal });
  }

  strikeNote = () =>
    this.road.live(({ account, alternate }) =>
      account && alternate
        ? fillIn(this.text.Txt_Strike, { base: account.accountCurrencyCode, alternate })
        : undefined,
    );

  // What the bank makes of it

  canGoOn = () => this.road.live(() => this.wish !== undefined);

  preprocess() {
    const { wish } = this;
    if (!wish) return undefined;
    let isOutdated = false;
    const reviewed$ = this.askMissingRate().pipe(
      switchMap(() => this.deposits.preprocess(wish, this.chosenTerms)),
    );
    return this.load(reviewed$, {
      ok: (reviewed) => {
        // The customer may have typed on while the bank was asked. That he has left a field changes nothing.
        if (!isSame(this.wish, wish)) return undefined;
        const { rateValidity } = reviewed;
        this.road.change({ reviewed, endsAt: rateValidity && Date.now() + rateValidity * 1000 });
        return reviewed.concentrationReasons.length > 0 ? 'concentration' : 'review';
      },
      failed: (why) => {
        isOutdated = why.customCode === 'STRIKE_OUT_OF_RANGE';
        // Without it, nobody can decide, and the bank may not have said no.
        const lacksStrike = !why.customCode && !this.chosenTerms.strikePrice;
        return refused(why, this.text, lacksStrike ? this.text.Txt_NoStrike : this.text.Txt_Refused);
      },
    }).pipe(
      // He is to choose another among those that are on offer now.
      switchMap((outcome) =>
        isOutdated
          ? this.findRates(wish.alternateCurrencyCode).pipe(
              map(() => outcome),
              catchError(() => of(outcome)),
            )
          : of(outcome),
      ),
    );
  }

  /** What the bank gives for his own terms may not have come as he typed them. */
  private askMissingRate(): Observable<unknown> {
    const { ownWish } = this;
    const { method, customRate } = this.road.state;
    if (method !== 'own' || customRate || !ownWish) return of(null);
    return this.deposits.getCustomRate(ownWish).pipe(
      dataOr(null),
      tap((rate) => this.road.set({ customRate: rate ?? undefined })),
    );
  }

  /** The customer chooses his interest again. All else stays. */
  refreshFXrate = () => this.findRates(this.road.need('alternate')).pipe(map(() => 'refreshed' as const));

  // What the analytics hear

  getSetupBellquayPageLoad = () => (this.isInApp ? tags.setUpBegun : tags.setUpShown);

  getSiteCatOnSelectedTabClickAction = ({ clickedItem }: Selection) => {
    const chosen = this.appWords.List_BQ_Rate.find(({ value }) => String(value) === clickedItem);
    return this.isInApp
      ? tags.methodNamed(chosen?.name ?? '')
      : tags.methodTapped(clickedItem === methods.own ? 'own' : 'offered');
  };

  getSiteCatOnSelectTenorApplyAction = () => {
    const { tenor, ticked } = this.road.state;
    return tags.sheetTaps.tenor(`${this.tenorName(ticked?.tenor ?? tenor)}:Apply`);
  };

  getSiteCatOnSelectIntRateandStrikePriceApplyAction = () => {
    const offer = this.road.state.ticked?.offer;
    return tags.sheetTaps.rate(`${offer ? this.interestText(offer) : ''}:Apply`);
  };

  private findRates(alternate: string): Observable<void> {
    const { account } = this.road.state;
    const baseCurrencyCode = this.road.need('account').accountCurrencyCode;
    return this.load(this.deposits.getRates({ baseCurrencyCode, alternateCurrencyCode: alternate }), {
      ok: (rates) => {
        if (this.road.state.account !== account) return;
        const { disposal, tenor } = this.road.state;
        const fits = disposal && [baseCurrencyCode, alternate].includes(disposal.accountCurrencyCode);
        this.road.change({
          alternate,
          rates,
          offer: undefined,
          own: undefined,
          tenor: offeredTenor(rates, tenor),
          disposal: fits ? disposal : account,
        });
      },
    });
  }

  private ownField(field: OwnField) {
    return this.road.live(({ rates, tenor, own }) => {
      const limits = strikeAndDistanceLimit(ratesFor(rates, tenor), field);
      if (!limits) return undefined;
      const [lower, upper] = [this.figure(limits.lower), this.figure(limits.upper)];
      const hint = fillIn(this.text.Txt_Limits, { lower, upper });
      const isMeant = own?.field === field;
      const isWrong = isMeant && own.hasLeft && !own.value;
      return fieldView({
        value: isMeant ? own.typed : '',
        hint,
        error: isWrong ? hint : undefined,
        // A yen costs so little that its rate has seven.
        decimals: decimalsOf(limits.lower),
      });
    });
  }

  private enterOwn(field: OwnField, typed: string): void {
    const { rates, tenor, own } = this.road.state;
    // It has been emptied because the other one is filled in.
    if (!typed && own?.field !== field) return;
    const value = this.appUtils.readTyped(typed);
    const fits = isWithin(value, strikeAndDistanceLimit(ratesFor(rates, tenor), field));
    this.road.change({ own: { field, typed, value: fits ? value : undefined } });
  }

  /** A market can name them on either of the form's pages. */
  private get currencyWords() {
    return { ...this.formWords, ...this.text };
  }

  /** Where their names stand, and how the keys begin. */
  private get currencyNames(): [texts: object, prefix: string] {
    return this.isInApp ? [this.appWords, 'Txt_eBQ_CCYName_'] : [this.currencyWords, 'Txt_CCYName_'];
  }

  private currencyName(code: string): string {
    const [texts, prefix] = this.currencyNames;
    const name: unknown = Reflect.get(texts, prefix + code);
    return typeof name === 'string' && name ? name : code;
  }

  private accountOption(one: BellquayAccount, chosen?: BellquayAccount) {
    return {
      title: one.accountName,
      note: one.displayAccountNumber,
      value: this.money(one.accountCurrencyCode, one.availableBalance),
      isChosen: one.accountId === chosen?.accountId,
      payload: one,
    };
  }

  private interestText({ interestRate }: OfferedRate): string {
    return fillIn(this.text.Txt_Interest, { percent: this.percent(interestRate) });
  }

  private get pair() {
    const { account, alternate } = this.road.state;
    return (
      account &&
      alternate && { baseCurrencyCode: account.accountCurrencyCode, alternateCurrencyCode: alternate }
    );
  }

  private get ownWish() {
    const { pair } = this;
    const { own, tenor: tenorCode } = this.road.state;
    if (!pair || !own?.value) return undefined;
    return { ...pair, tenorCode, ...ownStrike(own.field, own.value) };
  }

  private get strike(): OwnStrike | undefined {
    const { method, offer, own } = this.road.state;
    if (method === 'own') return own?.value && ownStrike(own.field, own.value);
    return offer && { strikePrice: offer.currencyOptionDetails.strikePrice };
  }

  /** What he has chosen, or what the bank gives for his own terms. */
  private get chosenTerms(): ChosenTerms {
    const { method, offer, own, customRate } = this.road.state;
    const rate = method === 'own' ? customRate : offer;
    const mine = method === 'own' && own?.value ? ownStrike(own.field, own.value) : {};
    return { interestRate: rate?.interestRate, ...rate?.currencyOptionDetails, ...mine };
  }

  private get wish() {
    const { pair, strike } = this;
    const { account, amount, disposal, tenor: tenorCode } = this.road.state;
    if (!pair || !strike || !account || !amount || !disposal) return undefined;
    return {
      ...pair,
      ...strike,
      tenorCode,
      principalAmount: amount,
      accountId: account.accountId,
      disposalAccountId: disposal.accountId,
    };
  }

  private get careNotice() {
    return vcValidationCheck('others', 'BUY', this.road.state.vcStatus);
  }
}
