import { inject, Injectable, InjectionToken } from '@angular/core';
import {
  catchError,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  type Observable,
  skip,
  startWith,
  switchMap,
  tap,
} from 'rxjs';
import { fieldsIn } from '#base/flow';
import { legacyRecord } from '#base/legacy-record';
import { screenOwner } from '#base/screen-owner';
import { LoggerService } from '#core/analytics/loggers';
import { BridgeService } from '#core/bridge/bridge-service';
import { AppController } from '#core/calls/app-controller';
import { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { screenOwners } from '#core/session/shared-news';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories, type CustomerProfile, profileIn } from '#core/stores/customer-profile';
import { LumoraPages } from './lumora-pages';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** A refresh brings the balances that have changed, and no others. */
    TWCOToggle?: boolean;
  }
}

/** What keeps the transactions of cards. It stands above this folder, so the app's root provides it. */
export interface TxnJournal {
  /** Asks for those of these cards anew. */
  refreshAPICardTxnsList(cardIds: readonly string[]): Observable<unknown>;
}

export const TXN_JOURNAL = new InjectionToken<TxnJournal>('journal of card transactions');

/** What the container makes of the customer's profile. */
@Injectable({ providedIn: 'root' })
export class Profiles {
  private readonly store = inject(AppStore);
  private readonly controller = inject(AppController);
  private readonly phone = inject(BridgeService);
  private readonly owners = screenOwners();
  private readonly pages = inject(LumoraPages);
  private readonly common = inject(CommonService);
  private readonly journal = inject(TXN_JOURNAL, { optional: true });
  private readonly logger = inject(LoggerService).prettyLogger('Profiles');

  /** Money may have moved while the legacy pages or the phone had the screen, whichever way leads back from them. */
  listen(): void {
    this.owners
      .pipe(
        startWith(screenOwner.current),
        map(() => screenOwner.showsContainer),
        distinctUntilChanged(),
        skip(1),
        filter((isBack) => isBack && this.store.getCustomerProfile() !== undefined),
        switchMap(() => this.refreshed()),
      )
      .subscribe((profile) => this.refreshProfileOnKTPayment(profile));
  }

  /**
   * The profile with its accounts and cards as the bank has them now. Nothing comes when the bank doesn't say.
   *
   * @param known what the bank needn't repeat; else all that the app knows.
   */
  refreshed(known?: CustomerProfile): Observable<CustomerProfile> {
    const form = {
      screenName: 'ktro_accountSummary',
      refreshBalanceInfo: 'true',
      refreshCustInfo: 'true',
    } as const;
    return this.controller.step('payments/refreshProfile', '', form).pipe(
      tap((reply) => this.tellLegacyPages(reply)),
      map((reply) => {
        // It comes without a word on its success: the accounts are the answer.
        if (!reply?.accountClusters) throw new CallFailure(200, JSON.stringify(reply));
        const { TWCOToggle } = this.store.getGlobalConfig().functionsEligible;
        return profileIn(fieldsIn(reply), known ?? this.store.getCustomerProfile(), TWCOToggle);
      }),
      catchError((error: unknown) => {
        this.logger.error('refreshed()', error);
        return EMPTY;
      }),
    );
  }

  /** Those of one of the two apps show the balances, too, where the market has their payments. */
  private tellLegacyPages(reply: unknown): void {
    if (this.store.getGlobalConfig().getIsQJVFlow() && legacyRecord()?.pnt?.pntAsAdaWithoutRefreshCall)
      this.common.executeKTAndReturnVoid({ signature: 'KT.pnt.pntAsAdaWithoutRefreshCall', args: [reply] });
  }

  /**
   * After a change. The phone's own screens show the balances, too. The cards' transactions are renewed also where the
   * bank can't say how the accounts stand.
   *
   * @param withTransactions not after the bank's no: whoever reads them reads on where he is.
   */
  renew(withTransactions = true): void {
    this.refreshed().subscribe({
      next: (profile) => {
        this.postPaymentUpdateProfile(profile);
        this.phone.setAccountRefresh({ refreshBalanceInfo: 'true' });
      },
      complete: () => withTransactions && this.refreshTransactions(),
    });
  }

  postPaymentUpdateProfile(profile: CustomerProfile): void {
    this.store._setCustomerProfile(profile);
    this.pages.refreshes.next({ refreshKey: 'CUSTOMERPROFILEREFRESH', payload: { response: profile } });
  }

  refreshProfileOnKTPayment(profile: CustomerProfile): void {
    this.postPaymentUpdateProfile(profile);
    this.refreshTransactions();
  }

  /** Those of all cards of the profile. */
  private refreshTransactions(): void {
    const cards = accountsIn(this.store.getCustomerProfile(), categories.cards)
      .map(({ cloakedAccountNo }) => cloakedAccountNo)
      .filter(Boolean);
    const known = cards.length > 0 ? cards : (this.store.getCustStore('cloakAccounts') ?? []);
    if (known.length === 0) return;
    this.journal?.refreshAPICardTxnsList(known).subscribe({
      error: (error: unknown) => this.logger.error('refreshTransactions()', error),
    });
  }
}
