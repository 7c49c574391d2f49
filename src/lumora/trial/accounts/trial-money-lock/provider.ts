/*
 * Holds the state of the money lock flow and makes its two service calls, one for the accounts and
 * one for the lock. Each step adds to a shared `Lock` record: loading stores the accounts, a tap
 * the account, typing the amount, and the reply the locked total. The `has…` and `isLocked` checks
 * read how far that record has got, which is what the pages use as conditions. Methods that use
 * `need` rely on the earlier step having been taken.
 */
import Big from 'big.js';
import { currencyDecimals, type Decimal } from '#base/money';
import { fillIn } from '#base/text';
import type { ServiceReply } from '#core/calls/reply';
import { Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, refused } from '#lumora/providers/views';
import { text } from './texts';

declare module '#lumora/stores/values' {
  interface SharedValues {
    /** An account's locked amount has changed. */
    isMoneyLockRefresh: boolean;
  }
}

interface HoldingAccount {
  readonly accountId: string;
  readonly accountName: string;
  readonly displayAccountNumber: string;
  readonly currencyCode: string;
  readonly availableAmount: Decimal;
}

interface Locked {
  readonly totalLockedAmount: Decimal;
}

/**
 * Optional fields are filled in the order of the steps, so a field that is present tells that its
 * step is done.
 */
interface Lock {
  readonly order: Submission<Locked>;
  readonly accounts?: readonly HoldingAccount[];
  readonly account?: HoldingAccount;
  /**
   * Kept apart from `amount`, so that the field still shows an entry that can't be locked.
   */
  readonly typed?: string;
  /** What is typed, while it can be locked. */
  readonly amount?: Decimal;
  readonly locked?: Locked;
}

const HOLD_REASON_CODE = 'MONEY_LOCK';
const NO_ELIGIBLE_ACCOUNT = 'NO_ELIGIBLE_ACCOUNT';

export class MoneyLockFdm extends LumoraProviderBase {
  private readonly text = this.texts(text);
  private readonly lock = this.flow((scope): Lock => ({ order: new Submission(scope) }));
  private readonly money = this.appUtils.formatCurrencyHelper;

  hasAccounts = () => this.lock.has('accounts');
  hasAccount = () => this.lock.has('account');
  hasAmount = () => this.lock.has('amount');
  isLocked = () => this.lock.has('locked');

  getHoldingAccount() {
    type Reply = ServiceReply<{ readonly holdDetails: readonly HoldingAccount[] }>;
    return this.load(this.lumoraController.post<Reply>('trialMoneyLock', 'holdingAccounts'), {
      ok: ({ holdDetails }) => {
        this.lock.begin({ accounts: holdDetails });
        return 'Accountselection';
      },
      // Only this one code leads to the page about missing accounts; other failures end as
      // 'error'.
      failed: ({ customCode }) => (customCode === NO_ELIGIBLE_ACCOUNT ? 'Noaccount' : 'error'),
    });
  }

  accountRows() {
    return this.lock.state.accounts?.map((account) => ({
      title: account.accountName,
      note: account.displayAccountNumber,
      value: this.money(account.currencyCode, account.availableAmount),
      payload: account,
    }));
  }

  /**
   * The amount was checked against the former account's balance, so it goes together with the text
   * typed for it.
   */
  choose({ payload: account }: Tap<HoldingAccount>): void {
    this.lock.set({ account, typed: undefined, amount: undefined });
  }

  accountName = () => this.lock.live(({ account }) => account?.accountName);

  amountField() {
    return this.lock.live(({ account, typed, amount }) => {
      if (!account) return undefined;
      const { currencyCode: currency, availableAmount } = account;
      const hint = fillIn(this.text.Txt_Available, { amount: this.money(currency, availableAmount) });
      // With 500 available, typing 600 leaves `amount` undefined, and as 600 is above zero the
      // hint doubles as the error. An empty field or a 0 has no amount either but shows no error.
      const isTooMuch = !amount && new Big(this.appUtils.readTyped(typed) ?? 0).gt(0);
      const error = isTooMuch ? hint : undefined;
      return fieldView({ value: typed, currency, decimals: currencyDecimals(currency), hint, error });
    });
  }

  /**
   * With 500 available, 500 fits, while 0 and 500.01 don't. Big compares the decimals exactly,
   * without the rounding of floating-point numbers.
   */
  enterAmount({ payload: typed }: Tap<string>): void {
    const amount = this.appUtils.readTyped(typed);
    const fits =
      amount && new Big(amount).gt(0) && new Big(amount).lte(this.lock.need('account').availableAmount);
    this.lock.set({ typed, amount: fits ? amount : undefined });
  }

  summary() {
    const { accountName, displayAccountNumber, currencyCode } = this.lock.need('account');
    const { amount, locked } = this.lock.state;
    // Undefined until the service has answered, which keeps the total off the confirmation.
    const total = locked && this.money(currencyCode, locked.totalLockedAmount);
    return [
      { title: this.text.Lbl_Account, value: `${accountName} ${displayAccountNumber}` },
      { title: this.text.Lbl_Amount, value: this.money(currencyCode, amount) },
      ...(total ? [{ title: this.text.Lbl_TotalLocked, value: total }] : []),
    ];
  }

  updateHoldingAmount() {
    const { accountId, currencyCode } = this.lock.need('account');
    const plan = this.steps
      .given({
        accountId,
        currencyCode,
        lockAmount: this.lock.need('amount'),
        holdReasonCode: HOLD_REASON_CODE,
      })
      .request((lock) => this.lumoraController.post<ServiceReply<Locked>>('trialMoneyLock', 'hold', lock), {
        whereToLook: 'accounts',
      });
    // The submission in `once` belongs to the flow's state, so repeated calls within the flow hand
    // over the same one.
    return this.send(plan, {
      once: this.lock.state.order,
      ok: (locked) => {
        // Stored before the outcome is returned, because the result page that it opens checks
        // `isLocked`.
        this.lock.set({ locked });
        this.setValue('isMoneyLockRefresh', true);
        return 'NegativeToSuccess';
      },
      failed: (why) => refused(why, this.text),
      unknown: () => 'unknown',
    });
  }

  openPDFViewer(): void {
    this.openPdf({ docTitle: this.text.Lbl_Terms, docUrl: '/public/terms' });
  }

  finish(): void {
    this.leave();
  }
}
