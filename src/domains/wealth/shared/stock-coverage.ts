import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { StockAgreementsApi } from './stock-agreements-api';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    isCoveredEmployeeSupported?: boolean;
    isPreclearanceReminderSupported?: boolean;
  }
}

/** Of what whoever works for a dealer in securities is reminded before he trades. */
export interface CoverageReminders {
  /** His employer's rules hold for him. */
  readonly isCovered?: boolean;
  /** He has to ask there first. */
  readonly hasToAsk?: boolean;
}

@Injectable({ providedIn: 'root' })
export class StockCoverage {
  private readonly common = inject(CommonService);
  private readonly stocks = inject(StockAgreementsApi);

  /** It never fails: nobody is kept from trading because there is no reminder. */
  reminders(): Observable<CoverageReminders> {
    if (!this.common.getFeatureRuleByKey('isCoveredEmployeeSupported')) return of({});
    const canRemind = this.common.getFeatureRuleByKey('isPreclearanceReminderSupported') === true;
    return this.stocks.getCoverageStatus().pipe(
      map(({ policyCoverageFlag: isCovered, preClearanceStockTradingFlag }) => ({
        isCovered,
        hasToAsk: isCovered && canRemind && preClearanceStockTradingFlag,
      })),
      catchError(() => of({})),
    );
  }
}
