import { AsyncPipe } from '@angular/common';
import { Component, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { ConcentrationItem } from '../../shared/fund-records';
import { loadTexts, type Texts } from '../texts';

/** How the texts call what there would be much of. */
const names = {
  SINGLE_PRODUCT: 'SingleProd',
  PRODUCT_CATEGORY: 'ProdCat',
  ISSUER: 'IssuerCat',
} as const satisfies Readonly<Record<ConcentrationItem['category'], string>>;

/** Where one half of an order puts much into one fund, one kind of product or one fund house. Empty, it shows nothing. */
@Component({
  selector: 'concentration-list',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (items.length) {
        <h2>
          {{ half === 'OneTimeInv' ? texts.Txt_OneTimeInv_Title : texts.Txt_ConcCheck_MonthlyInv }}
          {{ fundName }}
        </h2>
        <div class="card">
          @for (item of items; track item.category) {
            <div list-row icon="warning">
              <span [markup]="texts[keyOf(item, 'Text')] | safeMarkup: 'content'"></span>
              @if (item.thresholdAdjustmentAmount !== undefined) {
                <small>{{ texts[keyOf(item, 'Threshold')] }} {{ item.thresholdAdjustmentAmount }}%</small>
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

  @Input({ required: true }) half!: 'OneTimeInv' | 'MonthlyInv';
  @Input() fundName = '';
  @Input({ required: true }) items!: readonly ConcentrationItem[];

  protected keyOf<Kind extends 'Text' | 'Threshold'>({ category }: ConcentrationItem, kind: Kind) {
    return `Txt_${this.half}_${names[category]}${kind}` as const;
  }

  protected resultOf({ categoryResult }: ConcentrationItem, texts: Texts['concentrationList']): string {
    if (categoryResult === 'P') return texts.Txt_Trade_CategoryResult_Moderate;
    return categoryResult === 'F' ? texts.Txt_Trade_CategoryResult_Over : categoryResult;
  }
}
