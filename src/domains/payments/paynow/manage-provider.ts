/*
 * Answers what the pages for linked numbers show and do, all of it out of the shared road.
 * landingScreenData has to come first, as it puts the bank's list there; choose then sets the
 * number that the later steps are about. A picked account is first ticked, then confirmed as
 * account, and becomes the number's own only through settle, once the bank has agreed.
 */
import { tap } from 'rxjs';
import { accountLabel, fillIn, noValue } from '#base/text';
import { lookUp } from '#base/words';
import type { Tap } from '#lumora/providers/calls';
import { webViewShower } from '../shared/shown-web-view';
import { type SourceAccount } from '../shared/source-account';
import { PayNowProvider } from './provider-base';
import type { Proxy } from './proxies';

const icons = { MOBILE: 'c-mobile', NRIC: 'c-profile' } as const;

/** Which of the customer's numbers are linked, and to what. */
export class ManagePayNowFdm extends PayNowProvider {
  private readonly manageProxyShowWebView = webViewShower('manageProxyShowwebviewNeeded');

  isBegun = () => this.road.has('accountProxyDetails');
  hasProxy = () => this.road.has('proxy');
  isDone = () => this.road.has('isDone');
  /**
   * Accounts are compared by accId because the reader makes a new object for each mention of one.
   * With the number linked to A, the accounts [A] give false and [A, B] give true.
   */
  hasOtherAccount = () =>
    this.road.live(({ sourceAccounts = [], proxy }) =>
      sourceAccounts.some(({ accId }) => accId !== proxy?.account?.accId),
    );
  hasUnlinked = () =>
    this.road.live(({ accountProxyDetails = [] }) => accountProxyDetails.some(({ account }) => !account));

  landingScreenData() {
    return this.load(this.api.managePayNowProxyList(), {
      ok: (list) => {
        this.road.begin(list);
        // The order matters: one linked number is enough for LANDING, even where sourceAccounts is
        // missing. After that a missing list gives ERROR, as nobody could tell the accounts, while
        // an empty one gives NO_ACCOUNT.
        if (list.accountProxyDetails.some(({ account }) => account)) return 'LANDING';
        if (!list.sourceAccounts) return 'ERROR';
        return list.sourceAccounts.length > 0 ? 'FIRST_TIME' : 'NO_ACCOUNT';
      },
      failed: () => 'ERROR',
    }).pipe(tap(this.manageProxyShowWebView));
  }

  proxyList = () =>
    this.road.live(({ accountProxyDetails = [] }) =>
      accountProxyDetails.flatMap((proxy) =>
        proxy.account
          ? [
              {
                title: proxy.displayProxyValue,
                note: accountLabel(proxy.account),
                imageIcon: lookUp(icons, proxy.proxyType, undefined),
                payload: proxy,
              },
            ]
          : [],
      ),
    );

  /**
   * Goes by the missing account alone, so a number with otherBank is listed too, but disabled and
   * with that bank in its note.
   */
  unlinkedProxies = () =>
    this.road.live(({ accountProxyDetails = [] }) =>
      accountProxyDetails
        .filter(({ account }) => !account)
        .map((proxy) => ({
          title: proxy.displayProxyValue,
          note: proxy.otherBank
            ? fillIn(this.text.Txt_Elsewhere, { bank: proxy.otherBank })
            : lookUp(this.text, `Lbl_${proxy.proxyType ?? ''}`, undefined),
          isDisabled: proxy.otherBank !== undefined,
          payload: proxy,
        })),
    );

  choose({ payload: proxy }: Tap<Proxy>): void {
    this.road.take(proxy);
  }

  /** What was chosen for a change that he has left is forgotten. */
  beginChange(): void {
    // Taking the same number again sets account back to the linked one and drops ticked. Whoever
    // confirmed B for a number at A and went back finds A again, and validAccSelection is false.
    this.road.take(this.road.need('proxy'));
  }

  displayProxyValue = () => this.road.live(({ proxy }) => proxy?.displayProxyValue);

  /** As the bank has it: what is only chosen does not count. */
  summary = () =>
    this.road.live(({ proxy }) => {
      if (!proxy) return undefined;
      const { proxyType, displayProxyValue, account, nickname } = proxy;
      return [
        { title: lookUp(this.text, `Lbl_${proxyType ?? ''}`, noValue), value: displayProxyValue },
        ...(account ? [{ title: this.text.Lbl_Account, value: accountLabel(account) }] : []),
        ...(nickname ? [{ title: this.text.Lbl_Nickname, value: nickname }] : []),
      ];
    });

  accountField = () => this.road.live(({ account }) => ({ chosen: account && accountLabel(account) }));

  /** The list opens with the confirmed account ticked. */
  setupSourceList() {
    const { account, sourceAccounts } = this.road.state;
    // Overwrites a tick that was left unconfirmed when the list was last open.
    this.road.set({ ticked: account });
    return sourceAccounts && this.road.state.proxy ? 'SOURCELIST' : 'lost';
  }

  linkPageAccountList = () =>
    this.road.live(({ sourceAccounts = [], ticked }) =>
      sourceAccounts.map((account) => ({
        title: account.accountName,
        note: account.displayAccountNumber,
        isChosen: account.accId === ticked?.accId,
        payload: account,
      })),
    );

  srcAccSelection({ payload: ticked }: Tap<SourceAccount>): void {
    this.road.set({ ticked });
  }

  hasTicked = () => this.road.has('ticked');

  confirmAccSelection(): void {
    this.road.set({ account: this.road.need('ticked') });
  }

  /** The account that the number is linked to already is no change. */
  validAccSelection = () =>
    this.road.live(({ proxy, account }) => account !== undefined && account.accId !== proxy?.account?.accId);

  /**
   * Hands the old nickname on because settle replaces account and nickname together; without it
   * the number would lose its nickname in the summary.
   */
  changeAccount() {
    const [proxy, account] = [this.road.need('proxy'), this.road.need('account')];
    return this.settle(this.api.changeAccount(proxy, account), { account, nickname: proxy.nickname });
  }

  /**
   * The empty object clears account and nickname of the chosen number. The list in the road stays
   * as it was until landingScreenData loads it again.
   */
  unlink() {
    return this.settle(this.api.unlink(this.road.need('proxy')), {});
  }

  changeTag = () => this.getPayNowBtnClickSiteCatalyst('PayNow Change Account', 'Save');
  unlinkTag = () => this.getPayNowBtnClickSiteCatalyst('PayNow Unlink', 'Unlink');
}
