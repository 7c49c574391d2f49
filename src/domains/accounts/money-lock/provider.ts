/*
 * Keeps the state of one money lock and answers the pages' questions about it. `begin` notes the
 * account the customer comes from, `getHoldingAccount` loads the list, `choose` and `enterAmount`
 * fill in the rest, and `updateHoldingAmount` sends the lock. All of them share the road, and the
 * checks at the pages' entries read it, too. The order in it ties the sending to the result page.
 */
import { inject } from '@angular/core';
import { type Decimal, isPositive } from '#base/money';
import { accountLabel, fillIn, joined } from '#base/text';
import { Submission } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { Entry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { canLock, type HoldingAccount, type Locked, MoneyLocks, NO_ELIGIBLE_ACCOUNT } from './money-locks';
import { text } from './texts';

interface Road {
  /**
   * Passed to `send`, then read by `isLocked` and `summary`, so all three must use the same one.
   */
  readonly order: Submission<Locked>;
  /** He comes from the page of this account. */
  readonly meant?: string;
  readonly accounts?: readonly HoldingAccount[];
  readonly account?: HoldingAccount;
  /**
   * Kept as it was typed, so that the field shows the customer's own text and not a reformatted
   * number.
   */
  readonly typed?: string;
  /** What is typed, whether or not so much can be locked. */
  readonly amount?: Decimal;
}

export class MoneyLockFdm extends LumoraProviderBase {
  private readonly locks = inject(MoneyLocks);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope) }));
  private readonly money = this.appUtils.formatCurrencyHelper;

  hasAccounts = () => this.road.has('accounts');
  hasAccount = () => this.road.has('account');
  /**
   * Compares with the account as it is now, so an amount that was fine can fail after the balances
   * have been read again.
   */
  hasAmount = () =>
    this.road.live(({ account, amount }) => Boolean(account && amount && canLock(amount, account)));
  isLocked = () => this.road.live(({ order }) => order.isDone);

  begin({ params: { accountId } }: Entry) {
    // A parameter that isn't a single text is ignored, and the customer chooses from the list.
    this.road.begin({ meant: typeof accountId === 'string' ? accountId : undefined });
    return 'begun' as const;
  }

  getHoldingAccount() {
    const { meant } = this.road.state;
    return this.load(this.locks.getHoldingAccounts(), {
      ok: (accounts) => {
        // Leaves before the road is touched, so `hasAccounts` doesn't become true for an empty
        // list.
        if (accounts.length === 0) return 'Noaccount';
        const account = accounts.find(({ accountId }) => isSameAccount(this.profile, accountId, meant));
        // Hands on `meant` as well, so that a second search still knows the account he came from.
        this.road.begin({ accounts, meant, account });
        return account ? 'chosen' : 'Accountselection';
      },
      failed: ({ customCode }) => (customCode === NO_ELIGIBLE_ACCOUNT ? 'Noaccount' : 'error'),
    });
  }

  accountRows() {
    return this.road.state.accounts?.map((account) => {
      const { accountName, displayAccountNumber, currencyCode, availableAmount, totalLockedAmount } = account;
      // Used only in the note, and only where something is locked already.
      const amount = this.money(currencyCode, totalLockedAmount);
      return {
        title: accountName,
        value: availableAmount && this.money(currencyCode, availableAmount),
        note: joined(
          ' · ',
          displayAccountNumber,
          isPositive(totalLockedAmount) && fillIn(this.text.Txt_LockedAlready, { amount }),
        ),
        payload: account,
      };
    });
  }

  choose({ payload: account }: Tap<HoldingAccount>): void {
    // The amount was meant for the account chosen before, and may be too much for this one.
    this.road.set({ account, typed: undefined, amount: undefined });
  }

  accountName = () => this.road.live(({ account }) => account && accountLabel(account));

  amountField() {
    return this.road.live(({ account, typed, amount }) => {
      if (!account) return undefined;
      const { currencyCode: currency, availableAmount } = account;
      const hint =
        availableAmount && fillIn(this.text.Txt_Available, { amount: this.money(currency, availableAmount) });
      // An empty or zero amount is no error here, it just keeps Continue disabled. With 300
      // available, 500 turns the hint into the error. Without an available amount there is neither
      // hint nor error.
      const isTooMuch = isPositive(amount) && !canLock(amount, account);
      return fieldView({ value: typed, currency, hint, error: isTooMuch ? hint : undefined });
    });
  }

  enterAmount({ payload: typed }: Tap<string>): void {
    this.road.set({ typed, amount: this.appUtils.readTyped(typed) });
  }

  summary() {
    const account = this.road.need('account');
    const { currencyCode } = account;
    // There is no reply before the lock is sent, so the confirmation leaves out the row with the
    // total.
    const { totalLockedAmount } = this.road.state.order.reply ?? {};
    return [
      { title: this.text.Lbl_Account, value: accountLabel(account) },
      { title: this.text.Lbl_Amount, value: this.money(currencyCode, this.road.need('amount')) },
      ...(totalLockedAmount
        ? [{ title: this.text.Lbl_TotalLocked, value: this.money(currencyCode, totalLockedAmount) }]
        : []),
    ];
  }

  /**
   * Needs both account and amount, which the entry check of the confirmation ensures.
   */
  updateHoldingAmount() {
    const plan = this.locks.updateHoldingAmount(this.road.need('account'), this.road.need('amount'));
    return this.send(plan, {
      once: this.road.state.order,
      ok: () => 'NegativeToSuccess',
      // Starts reading the accounts again and answers without waiting for them. If the account is
      // missing from the new list, `account` becomes undefined and the pages that need it go back
      // to the start.
      failed: (why) => {
        // He may have spent some of it elsewhere.
        this.road.lookAgain(this.locks.getHoldingAccounts(), (accounts) => ({
          accounts,
          account: accounts.find(({ accountId }) => accountId === this.road.state.account?.accountId),
        }));
        return refused(why, this.text);
      },
    });
  }

  openPDFViewer(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: this.text.Url_Terms }, this.text.Common);
  }
}
