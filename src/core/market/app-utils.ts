import { inject, Injectable } from '@angular/core';
import {
  type BankAmount,
  currencyDecimals,
  type Decimal,
  type MoneyFormat,
  moneyFormat,
  readTyped,
  showAmount,
  showWithCurrency,
  type Written,
} from '#base/money';
import { CommonService } from './common-service';
import { type ErrorNotice, ErrorNotices } from './error-notices';

export type { ErrorNotice, WhereToLook } from './error-notices';

/** Money as the market writes it, and what is shared besides. Screens may hold any operation as a function. */
@Injectable({ providedIn: 'root' })
export class AppUtils {
  private readonly common = inject(CommonService);
  private readonly notices = inject(ErrorNotices);

  get format(): MoneyFormat {
    return moneyFormat(this.common.countryCode);
  }

  readonly getThousandSeparator = (): string => this.format.thousands;
  readonly getDecimalSeparator = (): string => this.format.decimal;
  readonly getCurrencySymbol = (): string => this.format.symbol;
  /** Currency code. */
  readonly getLocalCurrency = (): string => this.format.currency;

  /** The bank's amount grouped, with exactly that many decimals: by default those of the local currency. */
  readonly formatAmount = (amount: BankAmount, decimals = currencyDecimals(this.format.currency)): Written =>
    showAmount(amount, this.format, decimals);

  /** The bank's amount grouped, its decimals as they are. */
  readonly amountFormatter = (amount: BankAmount): Written => showAmount(amount, this.format);

  /** The amount while it is typed; with `complete`, its decimals are filled up. */
  readonly amountDecorator = (amount: BankAmount | Written, complete: boolean): Written =>
    complete ? this.formatAmount(this.ofText(amount)) : this.amountFormatterHelper(amount);
  readonly amountFormatterHelper = (amount: BankAmount | Written): Written =>
    showAmount(this.ofText(amount), this.format);
  readonly amountDecoratorHelperWithoutDecimal = (amount: BankAmount): Written =>
    this.formatAmount(amount, 0);

  /** "HKD 1,234.50"; without a currency the amount alone. */
  readonly formatCurrencyHelper = (currency: string | null | undefined, amount: BankAmount): Written =>
    showWithCurrency(currency, amount, this.format);

  /** The local currency goes by its sign, any other by its code. */
  readonly currencyLabel = (currency: string): string =>
    currency === this.getLocalCurrency() ? this.getCurrencySymbol() : currency;

  /** "$ 1,234.50", where the customer is at home. */
  readonly formatWithSign = (currency: string | undefined, amount: BankAmount): Written =>
    this.formatCurrencyHelper(currency && this.currencyLabel(currency), amount);

  /** What the customer has typed, as the bank takes it. Nothing for what is no amount. */
  readonly readTyped = (text: string | null | undefined): Decimal | undefined => readTyped(text, this.format);

  /** What the customer has typed as a number, to compare with; `NaN` for what is no amount. */
  readonly parseNumber = (text: string | null | undefined): number => Number(this.readTyped(text));

  readonly errors = this.notices.errors;
  readonly hasReadErrors = this.notices.hasReadErrors;

  notifyError(error: ErrorNotice, tryAgain?: () => void): void {
    this.notices.notifyError(error, tryAgain);
  }

  /** The sharper images of a fine screen are ready: the page may use them. */
  switchBodyClass(): void {
    document.body.classList.toggle('high-resolution', devicePixelRatio > 1);
  }

  /** A text in the market's notation is read as one; all else is left to the reader of the bank's amounts. */
  private ofText(amount: BankAmount | Written): BankAmount {
    return typeof amount === 'string' ? (this.readTyped(amount) ?? String(amount)) : amount;
  }
}
