import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { isRefusal } from '#core/calls/failure';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { fillIn } from '#base/text';
import { loadBusinessContent } from '../business-content';
import { faceOf, type MerchantGroup } from '../set-up/groups';
import { type Instalment, TollwayDataService } from '../tollway-data-service';
import { PayByCardRoad } from './road';
import { instalmentsText } from './texts';

/** What all pages on paying by card need. */
export abstract class PayByCardProvider extends LumoraProviderBase {
  protected readonly service = inject(TollwayDataService);
  protected readonly road = inject(PayByCardRoad);
  protected readonly content$ = loadBusinessContent();
  protected readonly instalmentsText = this.texts(instalmentsText);

  /** The kinds of payees that the market has. */
  protected get groups(): readonly MerchantGroup[] {
    return this.rule('tollwayMerchantGroups') || [];
  }

  /** Begins a payment, for whoever can pay by card at all. */
  protected beginRoad(): Observable<'eligible' | 'ineligible'> {
    const hasMerchants = this.groups.some((group) => faceOf(group) === 'merchant');
    const firstDay = this.service.apiTollwayEligibility().pipe(
      map((day) => day ?? addDays(today(), 1)),
      catchError((error: unknown) => {
        if (isRefusal(error)) return of(undefined);
        throw error;
      }),
    );
    const merchants = hasMerchants ? this.service.apiTollwayAXSMerchantList() : of([]);
    return this.withLoader(forkJoin({ firstDay, merchants, content: this.content$ })).pipe(
      map((known) => {
        this.road.begin(known);
        return known.firstDay ? 'eligible' : 'ineligible';
      }),
    );
  }

  protected money = (amount?: Decimal): string =>
    this.appUtils.formatCurrencyHelper(this.appUtils.getLocalCurrency(), amount);

  protected instalmentLines = (instalments: readonly Instalment[]): readonly Line[] =>
    instalments.map(({ installmentNumber: number, installmentAmount, installmentInterestAmount }) => ({
      title: fillIn(this.instalmentsText.Txt_Position, { number, count: instalments.length }),
      note: fillIn(this.instalmentsText.Txt_Interest, { amount: this.money(installmentInterestAmount) }),
      value: this.money(installmentAmount),
    }));
}
