import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, filter, startWith, switchMap, tap } from 'rxjs';
import { bankHasHeardLanguage, isLanguageUnheard } from '#base/language';
import { session } from '#base/session';
import { LoggerService } from '#core/analytics/loggers';
import { BankService } from '#core/calls/bank-service';
import { CommonService } from '#core/market/common-service';
import { signOns } from '#core/session/shared-news';

const headers = { 'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8' } as const;

/**
 * Has the bank write to a customer in the language in which he reads the app. He changes it on the legacy sign-on
 * page or in the phone's settings, so the bank hears of it once it knows who he is.
 */
@Injectable({ providedIn: 'root' })
export class BankLanguage {
  private readonly bank = inject(BankService);
  private readonly common = inject(CommonService);
  private readonly signOns = signOns();
  private readonly logger = inject(LoggerService);

  listen(): void {
    this.signOns
      .pipe(
        startWith(undefined),
        filter(() => session.state === 'customer' && isLanguageUnheard()),
        switchMap(() => this.processLocaleSwitch()),
      )
      .subscribe();
  }

  /** Where no answer comes, the next sign-on tells it again. Not every language is one in which the bank writes. */
  private processLocaleSwitch() {
    const uri = [this.common.getCurrentLocale()] as const;
    return this.bank.call('changeLanguage/processLocaleSwitch', { uri, headers }).pipe(
      tap(bankHasHeardLanguage),
      catchError((error: unknown) => {
        this.logger.error('processLocaleSwitch()', error);
        return EMPTY;
      }),
    );
  }
}
