/*
 * Shows the kinds of products and lets the customer say on a sheet what he knows of one. A tap
 * puts the product on the sheet, change replaces it there with an edited copy, and keep sends out
 * the whole list with the answer in it. The component doesn't alter its own products: the list
 * shows an answer only when the parent hands the emitted array back in.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { SheetOn } from '#core/controls/sheet-on';
import type { KneProductEntry } from '../kne-service';
import { loadTexts, type Texts } from '../texts';

/** All kinds of products. On a sheet the customer says of each how he knows it, and how often he has traded in it. */
@Component({
  selector: 'known-products',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (product of products; track product.productCategory) {
          <button type="button" list-row [disabled]="isFixed" (click)="sheet.open(product)">
            {{ product.productCategoryDescription }}
            @if (product.knowledgeFlag) {
              <small>{{ product.sourceOfKnowledgeText }}</small>
              <small>{{ countOf(product, texts) }}</small>
              <small class="edit">{{ texts.Link_Edit }}</small>
            } @else {
              <small>{{ texts.Txt_Unknown }}</small>
            }
          </button>
        }
      </div>
      <zorv-bottomsheet [status]="sheet.isOpen" (resetContent)="sheet.close()">
        @if (sheet.about; as product) {
          <h2>{{ product.productCategoryDescription }}</h2>
          <zorv-custom-select
            [desc]="texts.Lbl_Source"
            [options]="sourcesIn(texts)"
            [chosen]="product.sourceOfKnowledgeText"
            (newValue)="change({ sourceOfKnowledgeText: $event })"
          />
          <zorv-mdTextBox
            valueType="number"
            [maxlength]="4"
            [labelText]="texts.Lbl_Transactions"
            [value]="product.transactionCount ? '' + product.transactionCount : ''"
            (onChangeEmitter)="change({ transactionCount: +$event })"
          />
          <zorv-button
            [text]="texts.Btn_Apply"
            [disabled]="!isExplained(product, texts)"
            (onTapEmitter)="keep({ knowledgeFlag: true })"
          />
          @if (product.knowledgeFlag) {
            <zorv-button quiet [text]="texts.Btn_Unknown" (onTapEmitter)="keep(unknown)" />
          }
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .edit {
      color: var(--action);
    }
    :disabled .edit {
      visibility: hidden;
    }
  `,
})
export class KnownProducts {
  protected readonly texts$ = loadTexts('kne200Content');
  /**
   * Source and count are emptied along with the flag, so that nothing of an earlier answer stays
   * with a product he says he doesn't know.
   */
  protected readonly unknown = {
    knowledgeFlag: false,
    sourceOfKnowledgeText: '',
    transactionCount: 0,
  };
  /** With what he says of it by then. */
  protected readonly sheet = new SheetOn<KneProductEntry>();

  /** As the customer has changed them so far. */
  @Input({ required: true }) products!: readonly KneProductEntry[];
  /**
   * Locks the rows, so no sheet opens. The edit link is then hidden but keeps its space, and the
   * rows don't change their height.
   */
  @Input() isFixed = false;
  @Output() readonly productsChange = new EventEmitter<readonly KneProductEntry[]>();

  protected countOf(
    { transactionCount }: KneProductEntry,
    { Txt_Transactions }: Texts['kne200Content'],
  ): string {
    return fillIn(Txt_Transactions, { count: transactionCount });
  }

  /** Who says that he has traded in something has done so at least once. */
  protected isExplained(
    { sourceOfKnowledgeText, transactionCount }: KneProductEntry,
    { Txt_Sources }: Texts['kne200Content'],
  ): boolean {
    // Only trading needs a count: with that source, 1 is enough, while 0 and a missing count,
    // which becomes NaN, are not. With another source the count doesn't matter.
    return (
      sourceOfKnowledgeText !== '' &&
      (sourceOfKnowledgeText !== Txt_Sources.TRADING || Number(transactionCount) > 0)
    );
  }

  /**
   * The text itself is the value, as sourceOfKnowledgeText holds the text and isExplained compares
   * it with Txt_Sources.TRADING. Codes here would break both that and the choice shown on the
   * sheet.
   */
  protected sourcesIn({ Txt_Sources }: Texts['kne200Content']) {
    return Object.values(Txt_Sources).map((text) => ({ value: text, label: text }));
  }

  protected change(values: Partial<KneProductEntry>): void {
    const { about: product } = this.sheet;
    // A copy, so the product in the list stays as it was until keep; typing on the sheet alone
    // emits nothing.
    if (product) this.sheet.about = { ...product, ...values };
  }

  protected keep(values: Partial<KneProductEntry>): void {
    this.change(values);
    // Read after change, which has put a new object there, and before the sheet is closed, so as
    // not to depend on what it holds afterwards.
    const { about: edited } = this.sheet;
    this.sheet.close();
    if (!edited) return;
    // Simple and complex ones can be of one category, of which the customer is asked once.
    const { productCategory, knowledgeFlag, sourceOfKnowledgeText, transactionCount } = edited;
    // Only the three answers are carried over. If a simple and a complex product both have the
    // category BND, both get them, but each keeps its own description and complexity.
    const answer = { knowledgeFlag, sourceOfKnowledgeText, transactionCount };
    this.productsChange.emit(
      this.products.map((one) => (one.productCategory === productCategory ? { ...one, ...answer } : one)),
    );
  }
}
