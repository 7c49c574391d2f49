/*
 * Gives the card payment pages a common start and common ways to write amounts, rewards, rates and
 * instalments. beginRoad asks for the first possible day, the merchants and the content side by
 * side, and puts all three into the shared PayByCardRoad, from which the pages then read. Its
 * answer tells whether the customer can go on. The formatting functions keep no state of their own
 * and look up country and currency at each call.
 */
import { inject } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { addDays, today } from '#base/days';
import type { Decimal } from '#base/money';
import { fillIn, fillInName } from '#base/text';
import { ifRefused } from '#business/api/answers';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { loadBusinessContent } from '../business-content';
import type { EasyPaymentPlan } from '../enrolments';
import { ratesOf, rateText, rateTitle } from '../rates';
import { faceOf, type MerchantGroup } from '../set-up/groups';
import { earnedText } from '../set-up/rewards';
import type { Instalment, PayingCard } from '../records';
import { TollwayDataService } from '../tollway-data-service';
import { PayByCardRoad } from './road';
import { instalmentsText, ratesText, resultText } from './texts';

/** What all pages on paying by card need. */
export abstract class PayByCardProvider extends LumoraProviderBase {
  protected readonly service = inject(TollwayDataService);
  protected readonly road = inject(PayByCardRoad);
  protected readonly content$ = loadBusinessContent();
  protected readonly instalmentsText = this.texts(instalmentsText);
  protected readonly ratesText = this.texts(ratesText);
  private readonly rewardText = this.texts(resultText);

  /** The kinds of payees that the market has. */
  protected get groups(): readonly MerchantGroup[] {
    return this.rule('tollwayMerchantGroups') || [];
  }

  /** Begins a payment, for whoever can pay by card at all. */
  protected beginRoad(): Observable<'eligible' | 'ineligible'> {
    const hasMerchants = this.groups.some((group) => faceOf(group) === 'merchant');
    // An answer without a day becomes tomorrow before ifRefused comes into play, so its undefined
    // stays undefined and leads to 'ineligible' below. Put the other way round, a refusal would
    // read as tomorrow.
    const firstDay = this.service.apiTollwayEligibility().pipe(
      map((day) => day ?? addDays(today(), 1)),
      ifRefused(of(undefined)),
    );
    // Without them he can still pay all others.
    const merchants = hasMerchants
      ? this.service.apiTollwayAXSMerchantList().pipe(catchError(() => of([])))
      : of([]);
    // forkJoin answers once all three have completed, so content$ has to complete, too. A failure
    // that neither source has caught for itself fails the whole start.
    return this.withLoader(forkJoin({ firstDay, merchants, content: this.content$ })).pipe(
      map((known) => {
        this.road.begin(known);
        return known.firstDay ? 'eligible' : 'ineligible';
      }),
    );
  }

  /**
   * An arrow function in a field keeps its this, so it can be handed on as a bare value, as the
   * review page does with reviewedFee.
   */
  protected money = (amount?: Decimal): string =>
    this.appUtils.formatCurrencyHelper(this.appUtils.getLocalCurrency(), amount);

  /** With one payment, or with all of a schedule. */
  protected earned = (card: PayingCard, terms: Parameters<typeof earnedText>[1] = {}): string =>
    earnedText(card, terms, this.rewardText, {
      country: this.commonService.countryCode,
      format: this.appUtils.format,
      currency: this.appUtils.getLocalCurrency(),
    });

  protected rateLines = (plan: EasyPaymentPlan): readonly Line[] =>
    ratesOf(plan, this.commonService.countryCode).map(({ rate, percent }) => ({
      title: rateTitle(rate, this.ratesText),
      value: rateText(percent, this.ratesText),
    }));

  /**
   * The count is the length of the list given: the second of twelve instalments gets number 2 and
   * count 12. A part of the schedule would therefore show a wrong total.
   */
  protected instalmentLines = (instalments: readonly Instalment[]): readonly Line[] =>
    instalments.map(({ installmentNumber: number, installmentAmount, installmentInterestAmount }) => ({
      title: fillInName(this.instalmentsText.Txt_Position, { number, count: instalments.length }),
      note: fillIn(this.instalmentsText.Txt_Interest, { amount: this.money(installmentInterestAmount) }),
      value: this.money(installmentAmount),
    }));
}
