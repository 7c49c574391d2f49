import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { dataOr } from '#business/api/answers';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AppService } from '#core/app/app-service';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { BundlesApi, ownBundle } from './bundles';
import { getPelvantoDashboardSiteCatalyst } from './tags';

/** For the dashboard of the cards: the bundle that a card has with what that gives back, or an offer of one. */
export interface BundleBanner {
  readonly kind: 'bundle' | 'newBundle';
  /** Words of the banner, by the names of their places. */
  readonly about: Readonly<Record<'bundle' | 'percent' | 'fee' | 'back', string>>;
}

@Injectable({ providedIn: 'root' })
export class BundleBanners {
  private readonly api = inject(BundlesApi);
  private readonly utils = inject(AppUtils);
  private readonly common = inject(CommonService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly app = inject(AppService);

  /** Nothing where the card can have none, or the bank can't tell what one brings and costs. */
  on(cardId: string): Observable<BundleBanner | undefined> {
    return this.api.getBundles().pipe(
      dataOr(null),
      map((data) => {
        const held = data?.find((card) => card.cardId === cardId);
        if (!held) return undefined;
        const { currencyCode, monthlyFee, percentBack, subscription } = held;
        if (!subscription && (percentBack === undefined || !monthlyFee)) return undefined;
        return {
          kind: subscription ? 'bundle' : 'newBundle',
          about: {
            bundle: ownBundle(held)?.title ?? held.title,
            percent: percentBack === undefined ? '' : this.utils.amountFormatter(percentBack),
            fee: this.utils.formatCurrencyHelper(currencyCode, monthlyFee),
            back: this.utils.formatCurrencyHelper(currencyCode, subscription?.givenBack),
          },
        };
      }),
    );
  }

  /** With what the banner has said. */
  open(cardId: string, words: Parameters<typeof getPelvantoDashboardSiteCatalyst>[1]): void {
    const { overwriteData, action } = getPelvantoDashboardSiteCatalyst(this.common.customerType, words);
    this.analytics.triggerSiteCatalyst('ACTION', overwriteData, action);
    this.app.navigateWithDeeplink('LUMORA_PELVANTO', { cardId });
  }
}
