/*
 * Shows up to three lines for one fund: what is bought once, what is bought monthly and its
 * dividend instruction. The figures come from the reviewed order in portfolioRoad.state; without a
 * review, or without a part for this fundCode, neither purchase line appears.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { portfolioRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** What a fund gets of the order, and what becomes of its earnings. Once it is placed, what the bank has taken counts. */
@Component({
  selector: 'fund-in-order',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      @for (line of linesIn(texts); track line) {
        <small>{{ line }}</small>
      }
    }
  `,
  styles: `
    small {
      display: block;
    }
  `,
})
export class FundInOrder {
  private readonly utils = inject(AppUtils);
  private readonly order = portfolioRoad.state.order;
  protected readonly texts$ = loadTexts('eMFPortfolioTrade_600');
  @Input({ required: true }) fundCode!: string;
  /** What the page calls what it earns. */
  @Input() earnings?: string;

  protected linesIn(texts: Texts['eMFPortfolioTrade_600']): readonly string[] {
    const { fund, purchase, reviewed } = this.order;
    const part = reviewed?.mutualFundOrderDetails.find(({ fundCode }) => fundCode === this.fundCode);
    const { once, monthly, unitCount } = part ?? {};
    const { reply } = purchase;
    // Until there is a reply, the reviewed amount is enough. Afterwards, each half also has to be
    // taken: if both have amounts but only reply.monthly.isTaken is true, just the monthly line
    // remains.
    const buysNow = once && (!reply || reply.once.isTaken);
    const buysMonthly = monthly && (!reply || reply.monthly.isTaken);
    const names: Readonly<Record<string, unknown>> = texts;
    const { dividendInstruction = '' } = part ?? {};
    // The key is made at run time, so that 'payout' looks up Txt_DivDistribution_PAYOUT. That is
    // why the texts are viewed as a loose record, and why the line is left out below unless a
    // non-empty string is found.
    const way = names[`Txt_DivDistribution_${dividendInstruction.toUpperCase()}`];
    const money = (amount: typeof once) => this.utils.formatCurrencyHelper(fund?.fundCurrencyCode, amount);
    const units = showAmount(unitCount, this.utils.format);
    return [
      ...(buysNow ? [fillIn(texts.Txt_OneTime, { amount: money(once), units })] : []),
      ...(buysMonthly ? [fillIn(texts.Txt_Monthly, { amount: money(monthly) })] : []),
      ...(typeof way === 'string' && way
        ? [`${this.earnings ?? texts.Txt_PortfolioRecap_DivDistribution} - ${way}`]
        : []),
    ];
  }
}
