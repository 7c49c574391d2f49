/*
 * Shows one section of a fund as a list of labels and values. The template asks factsIn for the
 * lines, with the page's own words laid over the loaded texts, and says that nothing is known if
 * none are left. A line with a share of up to 100 gets a bar, whose length CSS takes from the
 * --share property. For holdings, inWords makes a sentence for screen readers, and the visible
 * label and value are then hidden from them so that nothing is read twice.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { joined } from '#base/text';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { A11YUtils } from '#core/texts/a11y-utils';
import type { FundRecord } from '../../shared/fund-records';
import { factsIn, type Section } from '../facts';
import { loadTexts, type Texts } from '../texts';

type Words = Texts['portfolio_trade_350'];

/** One chapter of what there is to say of a fund. Shares of a whole have a bar. */
@Component({
  selector: 'fund-facts',
  imports: [AsyncPipe],
  template: `
    @if (texts$ | async; as texts) {
      @let facts = factsIn(section, fund, { ...texts, ...words }, utils);
      @if (facts.length > 0) {
        <dl>
          @for (fact of facts; track $index) {
            @let spoken = inWords(fact, { ...texts, ...words });
            <div
              [class.shared]="fact.share !== undefined && fact.share <= 100"
              [style.--share.%]="fact.share"
            >
              <dt>
                @if (spoken) {
                  <span class="visually-hidden">{{ spoken }}</span>
                }
                <span [attr.aria-hidden]="!!spoken || null">
                  {{ fact.label }}
                  @if (fact.note) {
                    <small>{{ fact.note }}</small>
                  }
                </span>
              </dt>
              <dd [attr.aria-hidden]="!!spoken || null">{{ fact.value }}</dd>
            </div>
          }
        </dl>
      } @else {
        <p>{{ texts.Txt_NotKnown }}</p>
      }
      @if (section === 'risk' && !isUnexplained) {
        <p>{{ texts.Txt_RiskExposure_Explained }}</p>
      }
    }
  `,
  styles: `
    dl {
      margin: 0;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: var(--space-1) var(--space-4);
      padding-block: var(--space-3);
    }

    div + div {
      border-top: var(--hairline) solid var(--line);
    }

    div:first-child {
      padding-top: 0;
    }

    div:last-child {
      padding-bottom: 0;
    }

    dt {
      color: var(--ink-soft);
    }

    small {
      display: block;
    }

    dd {
      margin: 0 0 0 auto;
      font-variant-numeric: tabular-nums;
      font-weight: 600;
      text-align: end;
    }

    .shared::after {
      content: '';
      width: 100%;
      height: var(--space-1);
      border-radius: var(--radius-s);
      background: linear-gradient(to right, var(--series-1) var(--share), var(--neutral-soft) 0);
    }

    p {
      margin-top: var(--space-3);
      color: var(--ink-soft);
      font-size: var(--text-s);
    }
  `,
})
export class FundFacts {
  private readonly a11y = inject(A11YUtils);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('portfolio_trade_350');
  /**
   * A template reaches only what its class has, so the imported function is also a field.
   */
  protected readonly factsIn = factsIn;
  /**
   * Here only an explicit true counts. If the setting is missing, the risk section has its
   * explanation below the figures.
   */
  protected readonly isUnexplained =
    inject(AppStore).getGlobalConfig().functionsEligible.mutualFund?.separateBuyRSP === true;
  @Input({ required: true }) fund!: FundRecord;
  /**
   * Also decides on two extras: only 'holdings' gets spoken sentences, and only 'risk' can have
   * the explanation.
   */
  @Input({ required: true }) section!: Section;
  /** What the page has in words of its own. */
  @Input() words: Partial<Words> = {};

  /** What the fund holds, as one sentence: the figures alone don't say what they are of. */
  protected inWords(
    { label, value, share }: { readonly label: string; readonly value: string; readonly share?: number },
    texts: Words,
  ): string {
    // The empty string tells the template that there is no sentence. It then leaves out the hidden
    // text and does not set aria-hidden, so that label and value are read as they stand.
    if (this.section !== 'holdings') return '';
    // Several can have one name, such as the bonds of a state.
    const held = this.fund.mutualFundHoldingsList.find(
      (one) => one.holdingsName === label && one.holdingsWeightage === share,
    );
    // The line itself carries no bare amount, only a note in millions, so the full amount and its
    // currency come from the record. The empty object keeps this working when no holding fits.
    const { holdingsCurrencyCode: currency, fundHoldingsAmount: amount } = held ?? {};
    // First formatted with its currency, then turned into words that can be spoken. Without an
    // amount this stays empty.
    const worth =
      amount && this.a11y.formatCurrencyToWordsHelper(this.utils.formatCurrencyHelper(currency, amount));
    // The text that introduces the worth comes and goes together with it. A holding without an
    // amount is still named with its share of the fund, and the sentence has no gap.
    return joined(
      ' ',
      texts.Txt_TopHolding_Name,
      label,
      ...(worth ? [texts.Txt_TopHolding_Value, worth] : []),
      texts.Txt_TopHolding_OfFund,
      value,
    );
  }
}
