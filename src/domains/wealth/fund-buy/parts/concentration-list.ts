/*
 * Renders warning rows for one half of an order, one for each concentration item it is given. For
 * each row, textOf builds a text key from the half and the item's category, and resultOf turns the
 * result code into words. Neither keeps any state, so the inputs and the loaded texts decide all
 * that is shown. The threshold line appears only where the item carries an adjustment amount.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { showPercent } from '#base/money';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import type { ConcentrationItem } from '../../shared/fund-records';
import type { Half } from '../../shared/investment-methods';
import { loadTexts, type Texts } from '../texts';

/** How the texts call each half, ... */
const namesOfHalves = { once: 'OneTimeInv', monthly: 'MonthlyInv' } as const;

/** ... and what there would be much of. */
const names = {
  SINGLE_PRODUCT: 'SingleProd',
  PRODUCT_CATEGORY: 'ProdCat',
  ISSUER: 'IssuerCat',
} as const;

/** Where one half of an order puts much into one fund, one kind of product or one fund house. Empty, it shows nothing. */
@Component({
  selector: 'concentration-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (items.length) {
        <h2>
          {{ half === 'once' ? texts.Txt_OneTimeInv_Title : texts.Txt_ConcCheck_MonthlyInv }}
          {{ fundName }}
        </h2>
        <div class="card">
          @for (item of items; track item.category) {
            <div list-row icon="warning">
              <span [markup]="textOf(item, 'Text', texts) | safeMarkup: 'content'"></span>
              @if (item.thresholdAdjustmentAmount !== undefined) {
                <small
                  >{{ textOf(item, 'Threshold', texts) }}
                  {{ showPercent(item.thresholdAdjustmentAmount, utils.format) }}</small
                >
              }
              <strong [class.over]="item.categoryResult === 'F'">{{ resultOf(item, texts) }}</strong>
            </div>
          }
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    h2 {
      font-size: var(--text-m);
    }

    strong {
      display: block;
      font-size: var(--text-s);
    }

    .over {
      color: var(--bad);
    }
  `,
})
export class ConcentrationList {
  protected readonly texts$ = loadTexts('concentrationList');
  protected readonly utils = inject(AppUtils);
  /**
   * The template can reach only members of the class, so the imported function is held here.
   */
  protected readonly showPercent = showPercent;

  /**
   * Picks the heading and also the text keys in textOf.
   */
  @Input({ required: true }) half!: Half;
  @Input() fundName = '';
  @Input({ required: true }) items!: readonly ConcentrationItem[];

  /** The bank may know more kinds of places than the app. */
  protected textOf(
    { category }: ConcentrationItem,
    kind: 'Text' | 'Threshold',
    texts: Texts['concentrationList'],
  ): string {
    // For the half 'once', the category ISSUER and the kind 'Text', the key is
    // Txt_OneTimeInv_IssuerCatText. A category that isn't in names has no name, and falls back to
    // Txt_OtherText or Txt_OtherThreshold.
    const name = lookUp(names, category, undefined);
    return name ? texts[`Txt_${namesOfHalves[this.half]}_${name}${kind}`] : texts[`Txt_Other${kind}`];
  }

  protected resultOf({ categoryResult }: ConcentrationItem, texts: Texts['concentrationList']): string {
    // Only 'P' and 'F' have words. Another code is shown as it came, so a new one still appears in
    // the row. The template colours the row's result by the same 'F'.
    if (categoryResult === 'P') return texts.Txt_Trade_CategoryResult_Moderate;
    return categoryResult === 'F' ? texts.Txt_Trade_CategoryResult_Over : categoryResult;
  }
}
