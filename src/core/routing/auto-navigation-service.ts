import { inject, Injectable } from '@angular/core';
import type { Day } from '#base/days';
import { AppStore } from '#core/stores/app-store';

/** What the dashboard opens when it shows again. */
interface AutoNavigation {
  /** False: it shows as it always does. */
  needAutoNav: boolean;
  /** Such as "dashboard" or "settings". */
  tabState?: string;
  cardIndex?: number;
  transactionId?: string;
  /** Of the statement that is looked at. */
  statementDate?: Day;
  /** Runs when that is done, to end a page transition as a rule. */
  func?: () => void;
}

declare module '#core/stores/values' {
  interface CustomerValues {
    autoNavigation: AutoNavigation;
  }
}

@Injectable({ providedIn: 'root' })
export class AutoNavigationService {
  private readonly store = inject(AppStore);

  /** The record itself: what is changed in it is changed for all. */
  getAutoNavigationObj(): AutoNavigation {
    const record = this.store.getCustStore('autoNavigation') ?? { needAutoNav: false };
    this.storeAutoNavigationObj(record);
    return record;
  }

  storeAutoNavigationObj(record: AutoNavigation): void {
    this.store.addCustStore('autoNavigation', record);
  }

  setNeedAutoNavigation(isNeeded: boolean): void {
    this.getAutoNavigationObj().needAutoNav = isNeeded;
  }
}
