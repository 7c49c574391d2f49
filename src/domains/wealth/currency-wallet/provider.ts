import { inject } from '@angular/core';
import Big from 'big.js';
import { map, of } from 'rxjs';
import { showAmount } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { isSet, onlyOne, proposed } from '#base/told';
import { ProfileApi } from '#business/api/profile-api';
import type { AddedCurrency, Enrolment, WalletAccount, WalletCard } from '../shared/wallet-api';
import { StorageService } from '#core/device/storage-service';
import { Submission } from '#core/step-up/submission';
import { categories, isChild } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { refused } from '#lumora/providers/views';
import { keepFlows } from '#lumora/providers/visit';
import { currencyNamed } from '../shared/currency-names';
import { NativeEntry } from '../shared/native-entry';
import { currencyClick, type DashboardClick, dashboardClick, dashboardView } from './page-tags';
import { selectText, text } from './page-texts';
import {
  accountsFor,
  canEnrol,
  drawnOnNow,
  NwalletApiService,
  furtherCurrencies,
  hasWallet,
  isReminderDue,
  leftOut,
  linkableTo,
  linkedTo,
  nextChoice,
  notChanged,
  ownAccount,
  topsUp,
} from './wallets';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** At each so many visits, customers are reminded of auto top-up. */
    nomaraLumoraRule?: {
      readonly autoTopupReminder?: number;
      /** Customers get the currencies of their segment only. */
      readonly isSegmentedCurrencyRestrictionEnabled?: boolean;
      /** By segment. A segment that isn't there gets all. */
      readonly segmentCurrencies?: Readonly<Record<string, readonly string[]>>;
    };
  }
}

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The wallet is turned on and off on its first page; elsewhere the customer's settings have that. */
    enable_isQXP3_0: boolean;
  }
}

interface Visit {
  readonly cards?: readonly WalletCard[];
  /** The one that the pages are about. */
  readonly cardId?: string;
  readonly isReminded: boolean;
  /** How many of his cards had one when he began something for which another needs it. */
  readonly walletsBefore?: number;
  /** One change: after it, the first page begins anew. */
  readonly change: Submission;
  /** Of several accounts in a currency, the ids of those from which the card is to pay. */
  readonly picked: readonly string[];
  readonly enrolment?: Enrolment;
  readonly isEnded?: true;
  /** He has just turned auto top-up on. */
  readonly isToppedUp?: true;
  /** The account that he looks at, or wants the card to pay from. */
  readonly account?: WalletAccount;
  /** The currency that the card is to get. */
  readonly currency?: string;
  readonly added?: AddedCurrency;
  /** He has gone to trade, and may come back with another account or balance. */
  readonly isAway?: boolean;
  /** What a unit of each currency costs in that of the card. */
  readonly rates: ReadonlyMap<string, string>;
}

const visitCount = 'QXP3_LANDING_PAGE_VISITING_COUNT';
/** On the first page. The others stand behind "See All". */
const fewCurrencies = 3;

/** A debit card pays in foreign currencies from the customer's own accounts. */
export class MultiCurrencyWalletFdm extends LumoraProviderBase {
  private readonly wallets = inject(NwalletApiService);
  private readonly profiles = inject(ProfileApi);
  private readonly storage = inject(StorageService);
  private readonly entry = inject(NativeEntry);
  private readonly money = this.appUtils.formatCurrencyHelper;
  private readonly text = this.texts(text);
  private readonly selectText = this.texts(selectText);
  private readonly visit = this.flow((scope): Visit => ({
    isReminded: false,
    change: new Submission(scope),
    picked: [],
    rates: new Map(),
  }));

  /**
   * Also after each change: the bank says how things stand. Whoever comes to set up a card is not asked about another, and
   * goes back once that is done, if he has come from the middle of something.
   */
  arrive({ params }: Entry) {
    const wanted = params['cardId'];
    const walletsBefore = this.walletsBefore(params);
    const { cardId = wanted } = this.visit.state;
    const isReminded = this.visit.state.isReminded || wanted !== undefined;
    return this.load(this.wallets.cards(), {
      ok: (cards) => {
        if (cards.filter(hasWallet).length > (walletsBefore ?? cards.length)) return 'joined';
        const card = cards.find((one) => one.cardId === cardId) ?? proposed(cards, hasWallet);
        this.visit.begin({ cards, cardId: card?.cardId, isReminded, walletsBefore });
        return card ? 'shown' : 'none';
      },
      failed: () => 'error',
    });
  }

  private walletsBefore({ walletsBefore }: Entry['params']): number | undefined {
    return typeof walletsBefore === 'number' ? walletsBefore : this.visit.state.walletsBefore;
  }

  /** Back from where he has traded. */
  renew() {
    if (!this.visit.state.isAway) return undefined;
    this.visit.set({ isAway: false });
    return this.load(this.wallets.cards(), {
      ok: (cards) => this.visit.set({ cards }),
      failed: () => undefined,
    });
  }

  // What a wallet is

  learn({ params }: Entry) {
    this.visit.set({ walletsBefore: this.walletsBefore(params) });
    return 'shown' as const;
  }

  isCustomer = () =>
    this.profiles.getCustomerProfile().pipe(map(({ gwenrollstatus }) => gwenrollstatus === 'Y'));
  isNewcomer = () => this.isCustomer().pipe(map((isCustomer) => !isCustomer));

  /** His profile may not know yet of a card that has a wallet. */
  checkForEnrollment() {
    const { walletsBefore } = this.visit.state;
    const begins = { key: 'nomarasuccesspage', args: { walletsBefore } } as const;
    return this.load(this.wallets.cards(), {
      ok: (cards) => (cards.some(hasWallet) ? 'nomarafailurepage' : begins),
      failed: () => begins,
    });
  }

  /** On screens, too, he may be in the middle of something. */
  toSettings = () => {
    keepFlows();
    return { isAwaited: this.visit.state.walletsBefore === undefined ? undefined : true };
  };

  openTerms(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Url_Terms });
  }

  openAutoTopUpTNC(): void {
    this.openPdf({ docTitle: this.text.Lbl_TopUpTerms, docUrl: this.text.Url_TopUpTerms });
  }

  // The first page

  hasCard = () => this.visit.has('cardId');
  isOn = () => this.ofCard(hasWallet, false);
  isNewer = () => this.rule('enable_isQXP3_0') === true;
  isOlder = () => !this.isNewer();
  isOnNewer = () => this.ofCard((card) => this.isNewer() && hasWallet(card), false);
  warns = () => this.ofCard((card) => this.isNewer() && !hasWallet(card), false);

  autoTopupPopup() {
    const renewed = this.renew();
    if (renewed) return renewed.pipe(map(() => 'noop' as const));
    const { isReminded, cards = [] } = this.visit.state;
    const card = [this.card, ...cards].find((one) => hasWallet(one) && !topsUp(one));
    if (isReminded || !card || !this.isNewer()) return 'noop';
    this.visit.set({ isReminded: true });
    const visits = Number(this.storage.getItemLocalStorage(visitCount, 0)) + 1;
    this.storage.setItemLocalStorage(visitCount, visits);
    const every = this.lumoraRules.functionsEligible?.nomaraLumoraRule?.autoTopupReminder;
    if (!isReminderDue(visits, every)) return 'noop';
    // It is about the card that lacks it.
    this.visit.set({ cardId: card.cardId });
    return 'LUMORA_AUTOTOPUP_POPUP';
  }

  // The card

  cardLine = () =>
    this.ofCard(({ displayCardNumber: value }) => ({ title: this.text.Lbl_Card, value }), undefined);
  canChangeCard = () => this.visit.live(({ cards = [] }) => cards.length > 1);

  cardOptions = () =>
    this.visit.need('cards').map((card) => ({
      title: `${this.text.Lbl_Card} ${card.displayCardNumber}`,
      note: joined(' · ', accountLabel(card.primary), hasWallet(card) && this.text.Hdr_Enabled),
      value: card.primary && this.money(card.primary.currencyCode, card.primary.accountBalance),
      isChosen: card === this.card,
      payload: card.cardId,
    }));

  changeCard({ payload: cardId }: Tap<string>): void {
    this.visit.set({ cardId });
  }

  /** For the pages of other features. */
  cardToServe = () => ({ key: 'card', args: { cardId: this.card.cardId } }) as const;

  // Turning it on and off. Each switch stays as it is until the bank has said yes.

  enableZorvNomara = () => this.ofCard((card) => ({ switchValue: hasWallet(card) }), undefined);

  /** Who has no foreign account yet gets one with his first currency. */
  turnWallet({ payload: isOn }: Tap<boolean>) {
    this.visit.set({ picked: [] });
    if (!isOn) return 'off';
    if (canEnrol(this.card)) return this.nextStep();
    return this.further.length > 0 ? 'currency' : 'inValidDebitCardForGWEnrollment';
  }

  hasChoice = () => this.ofCard(() => this.choice.length > 0, false);
  accountTitle = () => {
    const currency = onlyOne([...new Set(this.choice.map(({ currencyCode }) => currencyCode))]);
    return fillIn(this.text.Hdr_Account, { currency });
  };
  accountOptions = () =>
    this.choice.map((account) => ({ ...this.lineOf(account), payload: account.accountId }));

  selectedCurrencyAccount({ payload: accountId }: Tap<string>) {
    this.visit.set({ picked: [...this.visit.state.picked, accountId] });
    return this.nextStep();
  }

  canEnrol = () => this.ofCard(canEnrol, false);
  wantedAccounts = () => this.wanted.map(this.lineOf);
  /** He may have no such account: then he gets one with his first currency. */
  letsBankChoose = () => this.ofCard(() => this.wanted.length === 0, false);
  confirmText = () => (this.wanted.length > 0 ? this.text.Txt_Confirm : this.text.Txt_ConfirmAny);

  enrollSelectedAccount() {
    return this.send(this.wallets.enrolment(this.card, this.wanted, this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      ok: (enrolment) => {
        this.visit.set({ enrolment });
        return 'nomarasuccesspage';
      },
      failed: (why) => refused(why, this.text),
      unknown: this.beInDoubt,
    });
  }

  isEnrolled = () => this.visit.has('enrolment');

  enrolledAccounts = () => {
    const missing = this.missing.map(({ accountId }) => accountId);
    const accounts =
      this.wanted.length > 0
        ? this.wanted.filter(({ accountId }) => !missing.includes(accountId))
        : drawnOnNow(this.visit.need('enrolment'));
    return accounts.map(this.lineOf);
  };

  enabledText = () =>
    this.wanted.length > 0 || this.enrolledAccounts().length > 0
      ? this.text.Txt_Enabled
      : this.text.Txt_EnabledAny;

  leftOutText = () => {
    const accounts = this.missing.map(({ displayAccountNumber }) => displayAccountNumber).join(', ');
    return accounts ? fillIn(this.text.Txt_LeftOut, { accounts }) : undefined;
  };

  turnOffMultiDCNomara() {
    return this.send(this.wallets.end(this.card, this.text.Txt_WhereToLook, true), {
      once: this.visit.state.change,
      ok: () => {
        this.visit.set({ isEnded: true });
        return this.isNewer() ? 'qxpLandingDisEnrollSuccess' : 'nomaraDisEnrollSuccess';
      },
      failed: ({ customCode }) => {
        if (customCode === 'serverUnavailable') return 'nomaraDisEnrollfailureR';
        return customCode && customCode !== notChanged
          ? 'nomaraDisEnrollfailureNR'
          : 'nomaraDisEnrollfailure';
      },
    });
  }

  isEnded = () => this.visit.has('isEnded');

  topUpSwitch = () => this.ofCard((card) => ({ switchValue: topsUp(card) }), undefined);

  turnTopUp({ payload: isOn }: Tap<boolean>) {
    this.visit.set({});
    return isOn ? 'on' : 'off';
  }

  enrollGWAutoTopup = () =>
    this.setTopUp(true, () => {
      this.visit.set({ isToppedUp: true });
      return 'gwConfirmationPage' as const;
    });

  isToppedUp = () => this.visit.has('isToppedUp');

  endAutoTopup = () =>
    this.setTopUp(false, () => {
      this.toast(this.text.Txt_TopUpIsOff, { variation: 'positive' });
      return 'done' as const;
    });

  // Its currencies

  yourNomara = () =>
    this.ofCard((card) => (hasWallet(card) ? this.linked(card).slice(0, fewCurrencies) : []), []);
  hasMoreCurrencies = () =>
    this.ofCard((card) => hasWallet(card) && linkedTo(card).length > fewCurrencies, false);
  currencyAccounts = () => this.ofCard(this.linked, []);

  canLink = () => this.ofCard((card) => hasWallet(card) && linkableTo(card).length > 0, false);
  otherAccounts = () =>
    this.ofCard(
      (card) =>
        linkableTo(card).map((account, index) => ({
          ...this.lineOf(account),
          sectionTitle: index === 0 ? this.text.Lbl_NotLinked : undefined,
          payload: account,
        })),
      [],
    );

  chooseAccount({ payload: account }: Tap<WalletAccount>): void {
    this.visit.set({ account });
  }

  hasAccount = () => this.visit.has('account');
  accountName = () => this.visit.need('account').accountName ?? this.visit.need('account').currencyCode;

  accountDetails = () => {
    const { displayAccountNumber, currencyCode, accountBalance } = this.visit.need('account');
    return [
      { title: this.text.Lbl_Number, value: displayAccountNumber },
      { title: this.text.Lbl_Balance, value: this.money(currencyCode, accountBalance) },
    ];
  };

  accountToShow = () =>
    ({ key: 'account', args: { accountId: this.visit.need('account').accountId } }) as const;

  /** The card's own account has nothing to exchange. */
  isForeign = () => !this.visit.need('account').primaryAccountFlag;
  /** To buy some of the account's currency. */
  accountToFill = () => {
    const { currencyCode, accountId } = this.visit.need('account');
    return this.pairWith(currencyCode, accountId);
  };

  linkText = () => {
    const { currencyCode: currency } = this.visit.need('account');
    const before = linkedTo(this.card).find(({ currencyCode }) => currencyCode === currency);
    return before
      ? fillIn(this.text.Txt_LinkInstead, { currency, account: before.displayAccountNumber })
      : fillIn(this.text.Txt_Link, { currency });
  };

  enrollSelectedLinkedAccountsForCcy() {
    const account = this.visit.need('account');
    return this.send(this.wallets.enrolment(this.card, [account], this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      ok: () => {
        this.toast(this.text.Txt_Linked, { variation: 'positive' });
        return 'linked';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  // A new one

  /** Whoever has foreign accounts, but no wallet, begins with these. */
  qxpAddCurrencyDeeplink({ params }: Entry) {
    this.entry.arriveBy(params);
    const isReady = this.visit.state.cards && (hasWallet(this.card) || linkableTo(this.card).length === 0);
    return isReady ? this.AddNewGWFxCurrency() : of('begin' as const);
  }

  /** Without their rates, currencies can be added all the same. */
  private AddNewGWFxCurrency() {
    const base = this.ownCurrency;
    return this.load(this.wallets.rates(base, this.further), {
      ok: (told) => {
        const rates = told.map(({ currencyCode: currency, rate }) => {
          // Of a cheap currency, four decimals would say next to nothing.
          const amount = `${base} ${showAmount(new Big(rate).toPrecision(5), this.appUtils.format)}`;
          return [currency, fillIn(this.text.Txt_Rate, { amount, currency })] as const;
        });
        this.visit.set({ rates: new Map(rates) });
        return 'shown';
      },
      failed: () => 'shown',
    });
  }

  getGwFxSelectCurrencyDetails = () =>
    joined(
      ' ',
      this.selectText.Txt_SelectForexCurrency_Desc1,
      this.card.displayCardNumber,
      this.selectText.Txt_SelectForexCurrency_Desc2,
    );

  getCurrencyManagerHeaderContent = () =>
    joined(' ', this.selectText.Txt_GWAccountDetails_desc1, this.selectText.Txt_GWAccountDetails_desc2);

  getCurrencyWithEFXrates = () =>
    this.further.map((currency) => ({
      title: this.nameOf(currency),
      note: this.visit.state.rates.get(currency),
      payload: currency,
    }));

  hasNoFurther = () => this.ofCard(() => this.further.length === 0, false);

  /** Those that the card can still get, as far as they are for this customer. */
  private get further(): readonly string[] {
    const { segmentCurrencies = {} } = this.lumoraRules.functionsEligible?.nomaraLumoraRule ?? {};
    const allowed = segmentCurrencies[this.getVZQValue()];
    return furtherCurrencies(this.card).filter((code) => allowed?.includes(code) ?? true);
  }

  /** His segment, if it matters: the beginning of the pricing group of his deposits, else of his own. */
  private getVZQValue(): string {
    const rule = this.lumoraRules.functionsEligible?.nomaraLumoraRule;
    if (!rule?.isSegmentedCurrencyRestrictionEnabled) return '';
    const { accountClusters = [], relationshipPricingGroup } = this.profile ?? {};
    const last = accountClusters
      .filter(({ catagoryCode }) => catagoryCode === categories.deposits)
      .flatMap(({ objAccountInfoTab = [] }) => objAccountInfoTab)
      .at(-1);
    return (last?.relationshipPricingGroup || (relationshipPricingGroup ?? '')).slice(0, 3).toLowerCase();
  }

  chooseCurrency({ payload: currency }: Tap<string>): void {
    this.visit.set({ currency });
  }

  hasCurrency = () => this.visit.has('currency');
  newAccountText = () =>
    fillIn(this.isHeld ? this.text.Txt_KnownAccount : this.text.Txt_NewAccount, {
      currency: this.visit.need('currency'),
    });

  /** He has an account in the currency already. */
  private get isHeld(): boolean {
    const currency = this.visit.need('currency');
    return linkableTo(this.card).some(({ currencyCode }) => currencyCode === currency);
  }

  currencyDetails = () => {
    const currency = this.visit.need('currency');
    const rate = this.visit.state.rates.get(currency);
    return [
      { title: this.text.Lbl_Currency, value: this.nameOf(currency) },
      ...(rate && !this.visit.state.added ? [{ title: this.text.Lbl_Rate, value: rate }] : []),
      { title: this.text.Lbl_Card, value: this.card.displayCardNumber },
    ];
  };

  currencyToBuy = () =>
    this.pairWith(this.visit.need('currency'), this.visit.state.added?.accountDetails?.accountId);

  /** On the way to an order, he may have got the currency that he was about to add. */
  comeBack = () =>
    this.renew()?.pipe(map(() => (this.further.includes(this.visit.need('currency')) ? 'missing' : 'held')));

  enrollSelectedCurrency() {
    const plan = this.wallets.addition(this.card, this.visit.need('currency'), this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: this.visit.state.change,
      ok: (added) => {
        this.visit.set({ added });
        return 'added';
      },
      // The bank opens no accounts for children.
      failed: (why) => refused(why, this.text, isChild(this.profile) ? this.text.Txt_TooYoung : undefined),
      unknown: this.beInDoubt,
    });
  }

  isAdded = () => this.visit.has('added');
  addedText = () => {
    const { newAccountOpenedFlag } = this.visit.need('added').accountDetails ?? {};
    return (isSet(newAccountOpenedFlag) ?? !this.isHeld) ? this.text.Txt_Added : this.text.Txt_AddedKnown;
  };

  // What the analytics hear

  /** Of a wallet that is on. */
  getCardlistDepositesSiteCatalyst = () =>
    this.visit.state.cardId !== undefined && hasWallet(this.card) ? dashboardView(this.customer) : undefined;
  getNomaraAddSiteCatalyst = () => dashboardClick(this.customer, 'add');
  getNomaraDetailSiteCatalyst = () => this.clickOnAccount('details');
  getNomaraBuySellCurrencyConversionSiteCatalyst = () => this.clickOnAccount('buy');
  getNomaraFutureOrderSiteCatalyst = () => this.clickOnAccount('futureOrder');
  getNomaraPriceAlertSiteCatalyst = () => this.clickOnAccount('priceAlert');
  getNomaraAlertOrderSiteCatalyst = () =>
    dashboardClick(this.customer, 'orders', this.getValue('DATA_OFFERS_PRODUCT_NAME'));
  getGwAddCurrencyClickSiteCatalyst = (currency: string) => currencyClick(this.nameOf(currency));

  private clickOnAccount(click: DashboardClick) {
    return dashboardClick(this.customer, click, this.visit.state.account?.accountName);
  }

  /** The account is the one from which the card pays: he may have others in that currency. */
  private pairWith(alternateCurrencyCode: string, accountId?: string) {
    const baseCurrencyCode = this.ownCurrency;
    this.visit.set({ isAway: true });
    return { key: 'pair', args: { baseCurrencyCode, alternateCurrencyCode, accountId } } as const;
  }

  /** That of the card's own account. */
  private get ownCurrency(): string {
    const account = ownAccount(this.card) ?? this.card.primary;
    return account?.currencyCode || this.appUtils.getLocalCurrency();
  }

  private get customer(): 'Retail' | 'QJV' {
    return this.commonService.customerType === 'RETAILONLY' ? 'Retail' : 'QJV';
  }

  /** He is told where to look. The reminder would lie over that, and can wait until his next visit. */
  private readonly beInDoubt = () => {
    this.visit.set({ isReminded: true });
    return 'unknown' as const;
  };

  private setTopUp<Outcome extends string>(isOn: boolean, ok: () => Outcome) {
    return this.send(this.wallets.topUp(this.card, isOn, this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      ok,
      failed: (why) => refused(why, this.text),
    });
  }

  private nextStep() {
    return this.choice.length > 0 ? 'nomaramultipleaccount' : 'nomaraenrollconfirm';
  }

  private get card(): WalletCard {
    const { cards = [], cardId } = this.visit.state;
    const card = cards.find((one) => one.cardId === cardId);
    if (!card) throw new Error('There is no card on these pages');
    return card;
  }

  /** Follows the card. A page on its way out may outlast it. */
  private ofCard<View, None>(view: (card: WalletCard) => View, none: None) {
    return this.visit.live(({ cardId }) => (cardId === undefined ? none : view(this.card)));
  }

  private get choice(): readonly WalletAccount[] {
    return nextChoice(this.card, linkableTo(this.card), this.visit.state.picked) ?? [];
  }

  private get wanted(): readonly WalletAccount[] {
    return accountsFor(linkableTo(this.card), this.visit.state.picked);
  }

  private get missing(): readonly WalletAccount[] {
    return leftOut(this.visit.need('enrolment'), this.wanted);
  }

  private readonly linked = (card: WalletCard) =>
    linkedTo(card).map((account) => ({ ...this.lineOf(account), payload: account }));

  private readonly lineOf = (account: WalletAccount) => {
    const { accountName, currencyCode, displayAccountNumber, accountBalance } = account;
    return {
      title: accountName ?? currencyCode,
      value: this.money(currencyCode, accountBalance),
      note: displayAccountNumber,
    };
  };

  private nameOf(currency: string): string {
    const name = currencyNamed(currency, this.commonService.getCurrentLocale());
    return name === currency ? currency : `${name} (${currency})`;
  }
}
