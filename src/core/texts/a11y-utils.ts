import { inject, Injectable } from '@angular/core';
import { amountInWords, moneyFormat } from '#base/money';
import { CommonService } from '#core/market/common-service';

/** Texts as screen readers should say them. */
@Injectable({ providedIn: 'root' })
export class A11YUtils {
  private readonly common = inject(CommonService);

  /** "1,234.50 Hong Kong dollars" for "HKD 1,234.50". */
  formatCurrencyToWordsHelper(text: string): string {
    const [currency = '', ...amount] = text.split(' ');
    const format = moneyFormat(this.common.countryCode);
    return amountInWords(currency, amount.join(' '), format, this.common.getCurrentLocale());
  }

  /** A masked number with a word in place of each masked character. */
  formatStringReplacementHelper(text: string, mask: string, word: string): string {
    return mask ? text.replaceAll(mask, () => word) : text;
  }
}
