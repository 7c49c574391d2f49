import { inject, Pipe, type PipeTransform } from '@angular/core';
import { type Markup, type MarkupList, safeMarkup } from '#base/markup';
import { maskNumber } from '#base/text';
import { AppStore } from '#core/stores/app-store';
import { accountBy } from '#core/stores/customer-profile';

/** Applies one of the formatting rules of the app utilities. */
@Pipe({ name: 'zorvFormatter' })
export class Formatter implements PipeTransform {
  transform<Value>(value: Value, rule: (value: Value) => string): string {
    return rule(value);
  }
}

/** Raises ®, * and other marks that lead to a footnote. The result is for `[markup]`. */
@Pipe({ name: 'zorvCommonSuperscript' })
export class CommonSuperscript implements PipeTransform {
  transform(text: string | null | undefined, list?: MarkupList): Markup {
    const raised = (text ?? '')
      .replace(/(<sup>)?([®†‡]|&reg;)/gi, (mark, isRaised) => (isRaised ? mark : `<sup>${mark}</sup>`))
      // Behind a word; elsewhere an asterisk hides a digit.
      .replace(/(\p{L})(\*+)(?![\w*])/gu, '$1<sup>$2</sup>');
    return safeMarkup(raised, list);
  }
}

/** The name that the customer gave an account, by the account's cloaked number. */
@Pipe({ name: 'accountNameFetcher' })
export class AccountNameFetcher implements PipeTransform {
  private readonly store = inject(AppStore);

  transform(accountId: string | undefined): string {
    return accountBy(this.store.getCustomerProfile(), accountId)?.accountName ?? '';
  }
}

/** The last four characters of an account number behind the mask. */
@Pipe({ name: 'cardNoFormatter' })
export class CardNoFormatter implements PipeTransform {
  private readonly store = inject(AppStore);

  transform(accountNumber?: string): string {
    return maskNumber(accountNumber, this.store.getGlobalConfig().getMaskCharacter());
  }
}
