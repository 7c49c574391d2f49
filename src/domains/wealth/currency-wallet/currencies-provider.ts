/*
 * Supplies the lists of accounts that a card pays from or could pay from, and links one that the
 * customer chooses. chooseAccount puts the account into the visit, and the methods for details,
 * texts and orders take it from there. Those that use need rely on that choice, which the pages
 * check through hasAccount. Lists carry the whole account as their payload, so a tap hands it
 * straight back to chooseAccount.
 */
import { fillIn, joined } from '#base/text';
import type { WalletAccount, WalletCard } from '../shared/wallet-api';
import type { Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type DashboardClick, dashboardClick } from './page-tags';
import { selectText } from './page-texts';
import { WalletProvider } from './provider-base';
import { hasWallet, linkableTo, linkedTo } from './wallets';

/** On the first page. The others stand behind "See All". */
const fewCurrencies = 3;

/** The accounts from which a card pays, and those from which it could pay, too. */
export class WalletCurrenciesFdm extends WalletProvider {
  private readonly selectText = this.texts(selectText);

  /**
   * With five linked accounts this gives the first three, and hasMoreCurrencies is true. With
   * exactly three all are shown and it is false.
   */
  yourNomara = () =>
    this.visit.ofCard((card) => (hasWallet(card) ? this.linked(card).slice(0, fewCurrencies) : []), []);
  hasMoreCurrencies = () =>
    this.visit.ofCard((card) => hasWallet(card) && linkedTo(card).length > fewCurrencies, false);
  /**
   * The function is handed over by itself, which works because linked is an arrow function and
   * keeps its this.
   */
  currencyAccounts = () => this.visit.ofCard(this.linked, []);

  canLink = () => this.visit.ofCard((card) => hasWallet(card) && linkableTo(card).length > 0, false);
  /**
   * Only the first row carries the section title, so the heading appears once above the group, and
   * not at all when nothing can be linked.
   */
  otherAccounts = () =>
    this.visit.ofCard(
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
  /**
   * An account without a name goes by its currency code.
   */
  accountName = () => this.visit.need('account').accountName ?? this.visit.need('account').currencyCode;

  accountDetails = () => {
    const { displayAccountNumber, currencyCode, accountBalance } = this.visit.need('account');
    return [
      { title: this.text.Lbl_Number, value: displayAccountNumber },
      { title: this.text.Lbl_Balance, value: this.money(currencyCode, accountBalance) },
    ];
  };

  /**
   * The key picks the step in the page's call, and args go along to the page that it opens.
   */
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
    // If the card already pays from an account in this currency, the text names that account's
    // number, so the customer sees which one is concerned. Otherwise it speaks of the currency
    // alone.
    const before = linkedTo(this.visit.card).find(({ currencyCode }) => currencyCode === currency);
    return before
      ? fillIn(this.text.Txt_LinkInstead, { currency, account: before.displayAccountNumber })
      : fillIn(this.text.Txt_Link, { currency });
  };

  enrollSelectedLinkedAccountsForCcy() {
    const account = this.visit.need('account');
    return this.send(this.wallets.enrolment(this.visit.card, [account], this.text.Txt_WhereToLook), {
      once: this.visit.state.change,
      // The toast is the only word of success here, because 'linked' leads to the first page and
      // not to a page of its own.
      ok: () => {
        this.toast(this.text.Txt_Linked, { variation: 'positive' });
        return 'linked';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  getCurrencyManagerHeaderContent = () =>
    joined(' ', this.selectText.Txt_GWAccountDetails_desc1, this.selectText.Txt_GWAccountDetails_desc2);

  // What the analytics hear

  getNomaraDetailSiteCatalyst = () => this.clickOnAccount('details');
  getNomaraBuySellCurrencyConversionSiteCatalyst = () => this.clickOnAccount('buy');
  getNomaraFutureOrderSiteCatalyst = () => this.clickOnAccount('futureOrder');
  getNomaraPriceAlertSiteCatalyst = () => this.clickOnAccount('priceAlert');
  getNomaraAlertOrderSiteCatalyst = () => dashboardClick(this.customer, 'orders');

  /**
   * The account is read without need, so a click before any choice is still reported, just without
   * a name.
   */
  private clickOnAccount(click: DashboardClick) {
    return dashboardClick(this.customer, click, this.visit.state.account?.accountName);
  }

  /**
   * Shared by the short list on the first page and the full one, so that both show the same lines.
   */
  private readonly linked = (card: WalletCard) =>
    linkedTo(card).map((account) => ({ ...this.lineOf(account), payload: account }));
}
