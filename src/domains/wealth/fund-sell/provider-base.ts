/*
 * Holds what selling and switching a held fund have in common: taking in the number of units,
 * checking it against the holding, and reacting when an order is refused. The road's state carries
 * both the text as typed and the number read from it: the field shows the first, and hasUnits
 * judges the second. New units drop both preconfirmations, so that no price outlives the number it
 * was made for. A refusal goes into the same state, and the holdings are then read again, so that
 * hint and checks follow what is left.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type Decimal, withCurrency } from '#base/money';
import { fillIn, noValue } from '#base/text';
import type { CallFailure } from '#core/calls/failure';
import type { Tap } from '#lumora/providers/calls';
import { fieldView } from '#lumora/providers/views';
import { type FundHolding, FundSellOrderService } from '../shared/fund-sales';
import { errorText, orderRefused } from '../shared/process-errors';
import { ReadingProvider } from '../shared/reading-provider';
import { HeldFundsRoad } from './page-road';
import { isSame } from './road';
import { text } from './texts';
import { availableIn, faultIn, showUnits, unitDecimals, unitsIn } from './units';

/** How much of a held fund is to go, for its sale and its switch alike. */
export abstract class HeldFundProvider extends ReadingProvider {
  protected readonly text = this.texts(text);
  private readonly errorText = this.texts(errorText);
  protected readonly road = inject(HeldFundsRoad);
  protected readonly sales = inject(FundSellOrderService);
  protected readonly money = this.appUtils.formatCurrencyHelper;

  fundName = () => this.road.need('holding').fundName;

  /** He may be back from where he has put something right. */
  protected isKnown(...keys: readonly (keyof HeldFundsRoad['state'])[]) {
    this.road.resume();
    return this.road.has(...keys);
  }

  unitsField = () =>
    this.road.live(({ holding, typed }) => {
      // Without a holding there is no limit to measure against, so there is no field either.
      if (!holding) return undefined;
      const { minimumUnitsForRedemption: least } = holding;
      const hint = fillIn(this.text.Txt_Available, { units: this.units(availableIn(holding)) });
      const units = this.appUtils.readTyped(typed);
      // A Decimal '0' is a string that isn't empty, so it is checked like any other number. Where
      // nothing could be read from the entry, there is no fault to show.
      const fault = units && faultIn(units, holding);
      const tooFew = fillIn(this.text.Txt_Least, { units: this.appUtils.amountFormatter(least) });
      // The fault 'tooFew' names the least that can be sold. Any other fault repeats the hint,
      // which already says how many units are available.
      return fieldView({
        value: typed,
        decimals: unitDecimals,
        hint,
        error: fault && (fault === 'tooFew' ? tooFew : hint),
      });
    });

  enterUnits({ payload: typed }: Tap<string>): void {
    const units = unitsIn(this.appUtils.readTyped(typed), this.road.need('holding'));
    this.road.set({ typed, units, sellPreconfirmation: undefined, switchPreconfirmation: undefined });
  }

  /**
   * Checks the stored number again, since countAnew can have replaced the holding after it was
   * typed: 50 units that were fine before are too many once 30 are left.
   */
  hasUnits() {
    this.road.resume();
    return this.road.live(
      ({ units, holding }) => units !== undefined && holding !== undefined && !faultIn(units, holding),
    );
  }

  /** Where the market has him read the key facts. */
  factsConsent = () => this.readingConsent(this.text.Txt_HasRead);

  openKeyFacts(): void {
    this.papers.open({ title: this.text.Lbl_KeyFacts, url: this.text.Url_KeyFacts });
  }

  /** The customer may have typed on while the bank was asked. */
  protected isStill(units: Decimal): boolean {
    return this.road.state.units === units;
  }

  /**
   * The refusal is stored first, as the error page takes its header and its way out from there.
   * The answer rests on the refusal alone and doesn't wait for the recount.
   */
  protected refused(refusal: CallFailure) {
    this.road.set({ refusal });
    this.countAnew();
    return orderRefused(refusal, this.reasons, this.text);
  }

  /** He may have sold some of them elsewhere. The form says how many are left. */
  private countAnew(): void {
    const before = this.road.need('holding');
    // A fund that has been sold off can be missing from the new list. This copy keeps its name,
    // account and currency, with nothing left to sell.
    const none = { ...before, unitHeld: '0' as Decimal };
    this.road.lookAgain(this.sales.getHoldings(), (all) => ({
      holding: all.find((one) => isSame(one, before)) ?? none,
    }));
  }

  protected get reasons() {
    return this.errorText.List_MutualFund_ProcessErrCodes_Mapping;
  }

  /**
   * Without a price the date is left out too, so that no day stands beside an empty value.
   */
  protected priceLine({ currencyCode, latestPrice, netAssetValueDate }: FundHolding) {
    return {
      title: this.text.Lbl_Price,
      note: latestPrice && showDay(netAssetValueDate),
      value: latestPrice ? withCurrency(currencyCode, this.units(latestPrice)) : noValue,
    };
  }

  protected referenceLines({ orderReferenceId: value }: { readonly orderReferenceId?: string } = {}) {
    return value ? [{ title: this.text.Lbl_Reference, value }] : [];
  }

  protected units(count: Decimal | undefined): string {
    return showUnits(count, this.appUtils.format);
  }
}
