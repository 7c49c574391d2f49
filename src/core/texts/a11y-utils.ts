import { inject, Injectable } from '@angular/core';
import { amountInWords, moneyFormat, readTyped } from '#base/money';
import { CommonService } from '#core/market/common-service';

/** Texts as screen readers should say them. */
@Injectable({ providedIn: 'root' })
export class A11YUtils {
  private readonly common = inject(CommonService);

  /** "1,234.50 Hong Kong dollars" for "HKD 1,234.50". */
  formatCurrencyToWordsHelper(text: string): string {
    const [, currency = '', written] = /^([A-Z]{3})\s(.+)$/.exec(text) ?? [];
    const amount = readTyped(written, moneyFormat(this.common.countryCode));
    return amount ? amountInWords(currency, amount, this.common.getCurrentLocale()) : text;
  }
}
