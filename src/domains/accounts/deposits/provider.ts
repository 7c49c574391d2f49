import { inject } from '@angular/core';
import { map, type Observable, of, switchMap } from 'rxjs';
import { type BankAmount, showMoved } from '#base/money';
import { accountRow } from '#business/account-row';
import { ProfileApi } from '#business/api/profile-api';
import { accountOfCard } from '#business/cards/own-accounts';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { FeatureLinks } from '#business/feature-links';
import { showDay } from '#base/days';
import { behindMask, fillIn } from '#base/text';
import { availableBalance } from '#base/account-balances';
import { isDormant, isTimeDeposit } from '#base/account-states';
import { onlyOne, proposed, listedOrNone } from '#base/told';
import { LumoraPages } from '#core/app/lumora-pages';
import { DeeplinkService } from '#core/routing/deeplink-service';
import {
  type Account,
  accountBy,
  accountsIn,
  categories,
  isSameAccount,
} from '#core/stores/customer-profile';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { accountsForCheques } from '#domains/accounts/cheque-deposit/public';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { walletsLast } from '../shared/wallets-last';
import { LatestTransactions } from './latest-transactions';
import { depositText } from './texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers can lock money in an account. */
    isMoneyLockEnabled: boolean;
  }
}

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** By the product type of an account: what there is to see of it. */
    readonly accountDetails?: Readonly<Record<string, { readonly transactionsSupported?: boolean }>>;
  }
  interface FunctionsEligible {
    /** From an account's page, customers get to all of its transactions. The second is what newer apps read. */
    balanceLinkout?: { readonly enableForDeposit?: boolean };
    balanceLinkout_apr_2020?: { readonly enableForDeposit?: boolean };
  }
}

type CardService = 'activate' | 'changePin';

interface CardTask {
  readonly service: CardService;
  readonly cardId: string;
}

/** By the card's state. With one that is locked nothing can be done here. */
const cardServices: Readonly<Record<string, CardService>> = {
  ACT: 'changePin',
  DCT: 'activate',
  PBA: 'activate',
};

const chequeDeposit = 'LUMORA_MCD';

interface Shown {
  readonly accountId?: string;
  /** One of the accounts that it stands for, where the link has named that. */
  readonly memberId?: string;
}

/** Of the latest transactions: thousands would keep the page from taking a tap. */
const mostShown = 50;

const isAsleep = ({ productAccountStatusCode }: Account): boolean => isDormant(productAccountStatusCode);

/** Money comes and goes at any time. */
const isInUse = (account: Account): boolean => !isTimeDeposit(account) && !isAsleep(account);

export class DepositeFdm extends LumoraProviderBase {
  private readonly profileApi = inject(ProfileApi);
  private readonly transactions = inject(LatestTransactions);
  private readonly wallet = inject(PhoneWallet);
  private readonly features = inject(FeatureLinks);
  private readonly pages = inject(LumoraPages);
  private readonly deeplink = inject(DeeplinkService);
  private readonly ktHelper = inject(KtHelperService);
  private readonly text = this.texts(depositText);
  private readonly road = this.pageRoad((): Shown => ({}));
  /** The one that showed last: whoever comes back from another road finds it again. */
  private latest?: string;

  /**
   * Where the link names none, it is the first that is in use. No other takes the place of one that it names: the
   * customer finds all of his. After a reload nobody knows which it was.
   */
  setSelectedCardId({ params: { accountId } }: Entry) {
    const accounts = accountsIn(this.profile, categories.deposits)
      .filter((one) => !one.isInlineMessageDisplay)
      .toSorted(walletsLast(this.lumoraRules));
    if (accounts.length === 0) return 'noAccount';
    const isOne = (id: unknown) => (one: Partial<Pick<Account, 'cloakedAccountNo'>>) =>
      one.cloakedAccountNo === id;
    const accountWith = (id: unknown) =>
      accounts.find(
        (one) => isSameAccount(this.profile, one.cloakedAccountNo, id) || one.productList?.some(isOne(id)),
      );
    const first = this.deeplink.isRequestedDeeplink('LUMORA_DEPOSIT')
      ? proposed(accounts, (one) => !isAsleep(one))
      : onlyOne(accounts);
    const account = accountId ? accountWith(accountId) : (first ?? accountWith(this.latest));
    if (!account) return accountId ? 'elsewhere' : 'none';
    this.latest = account.cloakedAccountNo;
    const member = account.productList?.find(isOne(accountId));
    this.road.set({ accountId: account.cloakedAccountNo, memberId: member?.cloakedAccountNo });
    return 'shown';
  }

  accountName = () => this.ofAccount(({ accountName = '' }) => accountName);

  balance = () =>
    this.ofAccount((account) => {
      const { imageIcon, value } = accountRow(account, this.appUtils);
      return { imageIcon, value };
    });

  facts = () =>
    this.ofAccount((account) => {
      const { amount, currency } = availableBalance(account);
      return [
        ...(isAsleep(account) ? [{ title: this.text.Lbl_Status, value: this.text.Lbl_Inactive }] : []),
        ...(amount && isInUse(account)
          ? [{ title: this.text.Lbl_Available, value: this.money(currency, amount) }]
          : []),
        { title: this.text.Lbl_Number, value: account.accountNumber },
        ...this.cardsOf(account).flatMap(({ lastFourDigitsOfZorvCardNo: digits }) =>
          digits ? [{ title: this.text.Lbl_DebitCard, value: behindMask(digits) }] : [],
        ),
      ];
    });

  /** What the account's debit card needs, or what can be done with it. */
  getDepositeDisplayedCardActionButton = () =>
    this.ofAccount((account) => {
      const card = this.cardOf(account);
      const service = card && cardServices[card.zorvCardStatusCode ?? ''];
      if (!service || (service === 'changePin' && !this.ktHelper.hasLegacyPages)) return undefined;
      const texts = { activate: this.text.Btn_ActivateCard, changePin: this.text.Btn_ChangePin };
      return { text: texts[service], payload: { service, cardId: card.cloakedZorvCardNo } };
    });

  serveCard = ({ payload: { service } }: Tap<CardTask>) => service;
  activateCard = ({ payload: { cardId } }: Tap<CardTask>): void =>
    this.pages.leadOn('LUMORA_CARDACTIVATION', { cardId });
  cardToServe = ({ cardId }: CardTask) => ({ cardId });

  /** Anew after every change of the balances. */
  latestTransactions = () =>
    this.ofAccount((account) => account).pipe(
      switchMap((account) => this.transactions.of(account)),
      map((transactions) => {
        const note = (title: string) => ({ title, descValue: undefined, value: undefined });
        if (transactions.length === 0) return [note(this.text.Txt_NoTransactions)];
        const rows = transactions.slice(0, mostShown).map(({ amount, ...one }) => ({
          title: one.description,
          descValue: one.isPending ? this.text.Lbl_Pending : showDay(one.day),
          value: showMoved(this.money(one.currencyCode, amount), amount),
          ...(Number(amount) > 0 && { valueVariation: 'strong-positive' }),
        }));
        return transactions.length > mostShown
          ? [...rows, note(fillIn(this.text.Txt_Latest, { count: mostShown }))]
          : rows;
      }),
    );

  hasAllTransactions = () => this.ofAccount((one) => !one.isSummary && this.areAllListed(one));
  /** Of several accounts that stand as one. */
  hasGroupTransactions = () => this.ofAccount((one) => one.isSummary === true && this.areAllListed(one));

  /** Beyond the latest, the bank lists them for some products only, and never within digital wealth. */
  private areAllListed({ productType = '' }: Account): boolean {
    const { accountDetails = {}, functionsEligible = {} } = this.lumoraRules;
    const { balanceLinkout, balanceLinkout_apr_2020: newer } = functionsEligible;
    const isOffered = balanceLinkout?.enableForDeposit === true || newer?.enableForDeposit === true;
    const isListed = accountDetails[productType]?.transactionsSupported === true;
    return isOffered && isListed && !this.commonService.isKrqFlow;
  }

  /** A card that is in use, and pays in shops. */
  hasCardForWallet = () =>
    this.ofAccount((account) => {
      const card = this.cardOf(account);
      return card?.zorvCardStatusCode === 'ACT' && card.cardFace !== 'ATM';
    }).pipe(switchMap((isFit) => (isFit ? this.wallet.takesDebitCards() : of(false))));

  /** The way back from there leads to this account. */
  openWallet = () =>
    this.ofAccount((account) => {
      this.pages.leadOn('applePayDc', { cardNumber: this.cardOf(account)?.lastFourDigitsOfZorvCardNo });
    });

  /** As the phone and the legacy pages want to hear of the account whose transactions they show. */
  transactionViewLinkout() {
    const accountInfo = this.getAccountInfoForNative();
    return { accountId: accountInfo.cloakedAccountNo, accountInfo, isTransactionView: true };
  }

  /** Of several accounts that stand as one, it is the one that is meant. */
  private getAccountInfoForNative() {
    const { memberId } = this.road.state;
    const accountId = this.road.need('accountId');
    const { productType, categoryCode, productList = [] } = accountBy(this.profile, accountId) ?? {};
    return {
      productType,
      categoryCode,
      cloakedAccountNo: memberId ?? accountId,
      isGroupedAccount: productList.length > 1,
    };
  }

  private shownOne = () => ({ accountId: this.road.need('accountId') });

  /** What it earns, and when it is due, stands among the time deposits. */
  isTimeDeposit = () => this.ofAccount((account) => isTimeDeposit(account) && this.ktHelper.hasLegacyPages);

  canLockMoney = () =>
    this.ofAccount((account) => this.rule('isMoneyLockEnabled') === true && isInUse(account));

  canReactivate = () => this.ofAccount(isAsleep);

  /** A time deposit ends on its day, and an account that sleeps is closed at a branch. */
  canClose = () => this.ofAccount(isInUse);

  /** Where the market takes them by phone, and this account does. */
  canDepositCheque = () =>
    this.ofAccount(
      (account) =>
        this.rule('isCheckDepositPOCEnabled') &&
        accountsForCheques(this.profile, this.appUtils.getLocalCurrency()).some(
          (one) => one.cloakedAccountNo === account.cloakedAccountNo,
        ),
    ).pipe(switchMap(async (isFit) => isFit && (await this.features.isOffered(chequeDeposit))));

  /** The way back from there leads to this account. */
  depositCheque = (): Promise<void> => this.features.open(chequeDeposit, this.shownOne());

  /** The next page is about the same account. */
  takeAlong = () => ({ key: 'chosen', args: this.shownOne() }) as const;

  private cardsOf = ({ cloakedAccountNo }: Account) =>
    listedOrNone('accountNo', this.profile?.activeZorvCardDetails).filter(
      (card) => accountOfCard(this.profile, card)?.cloakedAccountNo === cloakedAccountNo,
    );

  /** Of several, such as a lost one and the one that replaces it, the one with which something can be done. */
  private cardOf = (account: Account) =>
    proposed(this.cardsOf(account), ({ zorvCardStatusCode = '' }) => zorvCardStatusCode in cardServices);

  private money(currency: string | undefined, amount: BankAmount): string {
    return this.appUtils.formatCurrencyHelper(currency, amount);
  }

  private ofAccount<View>(view: (account: Account) => View): Observable<View> {
    const accountId = this.road.need('accountId');
    return this.profileApi.getCategoryAndProductTypeData(categories.deposits).pipe(
      switchMap((accounts) => accounts.filter((one) => one.cloakedAccountNo === accountId)),
      map(view),
    );
  }
}
