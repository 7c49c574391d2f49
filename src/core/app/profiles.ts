import { inject, Injectable, InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';
import { LoggerService } from '#core/analytics/loggers';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { LumoraPages } from './lumora-pages';
import { mainCard } from './main-card';

/** What the card dashboards know of the cards' transactions. */
export interface TxnJournal {
  /** Type "A": the transactions of all cards that belong to the accounts. */
  refreshAPICardTxnsList(
    cloakedNumbers: readonly string[],
    startIndex: string,
    cardType: 'A',
    isForced: boolean,
  ): Observable<unknown>;
}

/** Provided with the card dashboards. */
export const TXN_JOURNAL = new InjectionToken<TxnJournal>('journal of card transactions');

/** What the container makes of the customer's profile. */
@Injectable({ providedIn: 'root' })
export class Profiles {
  private readonly store = inject(AppStore);
  private readonly pages = inject(LumoraPages);
  private readonly journal = inject(TXN_JOURNAL, { optional: true });
  private readonly logger = inject(LoggerService).prettyLogger('Profiles');

  postPaymentUpdateProfile(profile: CustomerProfile): void {
    this.store._setCustomerProfile(profile);
    this.pages.refreshes.next({ refreshKey: 'CUSTOMERPROFILEREFRESH', payload: { response: profile } });
  }

  refreshProfileOnKTPayment(profile: CustomerProfile): void {
    const cards = accountsIn(profile, categories.cards)
      .map(({ cloakedAccountNo }) => cloakedAccountNo)
      .filter(Boolean);
    this.postPaymentUpdateProfile(profile);
    const known = cards.length > 0 ? cards : (this.store.getCustStore('cloakAccounts') ?? []);
    this.journal?.refreshAPICardTxnsList(known, '', 'A', true).subscribe({
      error: (error: unknown) => this.logger.error('refreshProfileOnKTPayment()', error),
    });
  }

  getCardIdViaCloakedNo(): string | undefined {
    const clusters = this.store.getCustomerProfile()?.accountClusters ?? [];
    const cards = clusters.find(({ catagoryCode }) => String(catagoryCode) === categories.cards);
    return cards && (mainCard(cards.objAccountInfoTab ?? [])?.cloakedAccountNo ?? '');
  }
}
