/*
 * Turns a deposit's details into titled lines and gives subclasses the deposit service, the visit
 * and two sets of words. termsLines is the centre: it formats amounts with money and rates with
 * figure and percent, and has pairText and tenorName word the rest. Words whose key is built from
 * a code are looked up with Reflect.get and checked to be a string, so a code without words falls
 * back to something else. A line may come back without a value; dropping it is left to the caller.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { type BankAmount, showAmount, showPercent } from '#base/money';
import { fillIn } from '#base/text';
import type { HeaderView } from '#lumora/engine/views';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import type { Line } from '#lumora/providers/views';
import { BellquayDeposits } from './bellquay-deposits';
import type { PremiumDepositDetails, TenorCode } from './records';
import { BellquayVisit } from './visit';
import { centreText, reviewText } from './texts';

/** What the pages on deposits in two currencies share. */
export abstract class BellquayProvider extends LumoraProviderBase {
  protected readonly deposits = inject(BellquayDeposits);
  protected readonly visit = inject(BellquayVisit);
  protected readonly words = this.texts(centreText);
  protected readonly reviewWords = this.texts(reviewText);
  protected readonly money = this.appUtils.formatCurrencyHelper;

  protected readonly figure = (rate: BankAmount) => showAmount(rate, this.appUtils.format);
  protected readonly percent = (rate: BankAmount) => showPercent(rate, this.appUtils.format, 2);

  /** The pages within the app and those behind the phone's own screens have words of their own. */
  protected get isInApp(): boolean {
    // Compared with true itself, so a flag that is not set yet counts as outside the app.
    return this.visit.state.isInApp === true;
  }

  /** The market has a word of its own for the way out, which screen readers say. */
  protected titled(titleText: string, ariaLabel: string): HeaderView {
    return { titleText, a11yHeader: { leftIcon: { ariaLabel } } };
  }

  protected pairText({
    baseCurrencyCode: base,
    alternateCurrencyCode: alternate,
  }: PremiumDepositDetails): string {
    return fillIn(this.reviewWords.Txt_Pair, { base, alternate });
  }

  /** What was agreed on. */
  protected termsLines(details: PremiumDepositDetails, tenor: TenorCode | undefined): readonly Line[] {
    const { baseCurrencyCode, principalAmount, interestRate, interestAmount, valueDate, maturityDate } =
      details;
    // Serves twice: as the note under the interest where its amount is known, and as the value
    // itself where it is not.
    const interest = fillIn(this.reviewWords.Txt_Interest, { percent: this.percent(interestRate) });
    const dates = { from: showDay(valueDate), until: showDay(maturityDate) };
    // The lines show in this order. Without a tenor, the line for the term has no value though its
    // note still carries the dates, and BellquayReviewFdm.summary filters by value.
    return [
      {
        title: this.reviewWords.Lbl_Amount,
        value: this.money(baseCurrencyCode, principalAmount),
        note: this.pairText(details),
      },
      interestAmount
        ? {
            title: this.reviewWords.Lbl_Interest,
            value: this.money(baseCurrencyCode, interestAmount),
            note: interest,
          }
        : { title: this.reviewWords.Lbl_Interest, value: interest },
      { title: this.reviewWords.Lbl_Strike, value: this.figure(details.strikePrice) },
      { title: this.reviewWords.Lbl_BreakEven, value: this.figure(details.breakEvenRate) },
      {
        title: this.reviewWords.Lbl_Runs,
        value: tenor && this.tenorName(tenor),
        note: fillIn(this.reviewWords.Txt_Runs, dates),
      },
    ];
  }

  /** The usual ones have names of their own. */
  protected tenorName(code: TenorCode): string {
    // "WEEK_1" looks for Lbl_WEEK_1. Where there is no such label, the code is split at the
    // underscore: "MONTH_3" gives the unit MONTH and the count "3", which goes into Txt_Months.
    const name: unknown = Reflect.get(this.words, `Lbl_${code}`);
    if (typeof name === 'string') return name;
    const [unit, count] = code.split('_');
    return fillIn(unit === 'WEEK' ? this.words.Txt_Weeks : this.words.Txt_Months, { count });
  }

  /** By the bank's code, from "01" to "06". */
  protected riskLines(code: string): readonly Line[] {
    // Number drops the leading zero, so "03" finds Txt_product_risk_level_3. A code without a text
    // gives an empty list, which adds no line where the caller spreads it.
    const value: unknown = Reflect.get(this.words, `Txt_product_risk_level_${Number(code)}`);
    return typeof value === 'string' ? [{ title: this.reviewWords.Lbl_Risk, value }] : [];
  }
}
