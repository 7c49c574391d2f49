import { inject, Injectable } from '@angular/core';
import { Subject } from 'rxjs';
import {
  currencyDecimals,
  formatAmount,
  groupAmount,
  type MoneyFormat,
  moneyFormat,
  parseAmount,
} from '#base/money';
import { CommonService } from './common-service';

/** An error for the customer. A `CallFailure` is one too; without texts the popup shows its own. */
export interface ErrorNotice {
  readonly customTitle?: string;
  readonly customMessage?: string;
}

/** Money as the market writes it, and what is shared besides. Screens may hold any operation as a function. */
@Injectable({ providedIn: 'root' })
export class AppUtils {
  private readonly common = inject(CommonService);

  private get format(): MoneyFormat {
    return moneyFormat(this.common.countryCode);
  }

  readonly getThousandSeparator = (): string => this.format.thousands;
  readonly getDecimalSeparator = (): string => this.format.decimal;
  readonly getCurrencySymbol = (): string => this.format.symbol;
  /** Currency code. */
  readonly getLocalCurrency = (): string => this.format.currency;

  /** The amount grouped, with exactly that many decimals: by default those of the local currency. */
  readonly formatAmount = (
    amount: number | string,
    decimals = currencyDecimals(this.format.currency),
  ): string => formatAmount(amount, decimals, this.format);

  /** The amount grouped, its decimals as they are. */
  readonly amountFormatter = (amount: number | string): string => groupAmount(amount, this.format);

  /** The amount while it is typed; with `complete`, its decimals are filled up. */
  readonly amountDecorator = (amount: number | string, complete: boolean): string =>
    complete ? this.formatAmount(amount) : this.amountFormatter(amount);

  /** The two rules that templates apply to an amount one after the other, and the first without decimals. */
  readonly amountThousandSeparatorHelper = (amount: number | string): string => this.formatAmount(amount);
  readonly amountFormatterHelper = this.amountFormatter;
  readonly amountDecoratorHelperWithoutDecimal = (amount: number | string): string =>
    this.formatAmount(amount, 0);

  /** "HKD 1,234.50"; without a currency the amount alone. */
  readonly formatCurrencyHelper = (currency: string, amount: number | string): string =>
    `${currency} ${formatAmount(amount, currencyDecimals(currency), this.format)}`.trim();

  /** `NaN` for a text that is no amount. */
  readonly parseNumber = (amount: string): number => parseAmount(amount, this.format);
  readonly parseNumberWithCurrency = (currency: string, amount: string): number =>
    this.parseNumber(amount.replace(currency, ''));

  /** What the container's error popup is to show. */
  readonly errors = new Subject<ErrorNotice>();

  notifyError(error: ErrorNotice): void {
    this.errors.next(error);
  }

  /** The sharper images of a fine screen are ready: the page may use them. */
  switchBodyClass(): void {
    document.body.classList.toggle('high-resolution', devicePixelRatio > 1);
  }
}
