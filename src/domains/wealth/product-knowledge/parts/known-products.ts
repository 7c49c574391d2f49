import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { isExplained, type KneProductEntry, type KneProfile } from '../kne-service';
import { loadTexts, type Texts } from '../texts';

/** All kinds of products. On a sheet the customer says of each how he knows it, and how often he has traded in it. */
@Component({
  selector: 'known-products',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        @for (product of products; track product.productCode) {
          <button type="button" list-row [disabled]="isFixed" (click)="edit(product)">
            {{ product.productCategoryDescription }}
            @if (product.knowledgeFlag) {
              <small>{{ product.sourceOfKnowledgeText }}</small>
              <small>{{ countOf(product, texts) }}</small>
            } @else {
              <small>{{ texts.Txt_Unknown }}</small>
            }
          </button>
        }
      </div>
      <zorv-bottomsheet [status]="isEditing" (resetContent)="isEditing = false">
        @if (edited; as product) {
          <h2>{{ product.productCategoryDescription }}</h2>
          <zorv-custom-select
            [desc]="texts.Lbl_Source"
            [options]="sourcesIn(profile)"
            [chosen]="product.sourceOfKnowledge"
            (newValue)="selectSource(profile, $event)"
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
            [disabled]="!isExplained(product)"
            (onTapEmitter)="keep({ knowledgeFlag: true })"
          />
          @if (product.knowledgeFlag) {
            <zorv-button quiet [text]="texts.Btn_Unknown" (onTapEmitter)="keep(unknown)" />
          }
        }
      </zorv-bottomsheet>
    }
  `,
})
export class KnownProducts {
  protected readonly texts$ = loadTexts('kne200Content');
  protected readonly isExplained = isExplained;
  protected readonly unknown = {
    knowledgeFlag: false,
    sourceOfKnowledge: '',
    sourceOfKnowledgeText: '',
    transactionCount: 0,
  };
  /** Stays while its sheet sinks. */
  protected edited?: KneProductEntry;
  protected isEditing = false;

  @Input({ required: true }) profile!: KneProfile;
  /** As the customer has changed them so far. */
  @Input({ required: true }) products!: readonly KneProductEntry[];
  @Input() isFixed = false;
  @Output() readonly productsChange = new EventEmitter<readonly KneProductEntry[]>();

  protected countOf(
    { transactionCount }: KneProductEntry,
    { Txt_Transactions }: Texts['kne200Content'],
  ): string {
    return fillIn(Txt_Transactions, { count: String(transactionCount) });
  }

  protected sourcesIn({ sourceOfKnowledge }: KneProfile) {
    return sourceOfKnowledge.map(({ id, text }) => ({ value: id, label: text }));
  }

  protected edit(product: KneProductEntry): void {
    this.edited = product;
    this.isEditing = true;
  }

  protected selectSource({ sourceOfKnowledge }: KneProfile, id: string): void {
    const sourceOfKnowledgeText = sourceOfKnowledge.find((source) => source.id === id)?.text ?? '';
    this.change({ sourceOfKnowledge: id, sourceOfKnowledgeText });
  }

  protected change(values: Partial<KneProductEntry>): void {
    if (this.edited) this.edited = { ...this.edited, ...values };
  }

  protected keep(values: Partial<KneProductEntry>): void {
    this.change(values);
    const { edited } = this;
    this.isEditing = false;
    this.productsChange.emit(
      this.products.map((one) => (one.productCode === edited?.productCode ? edited : one)),
    );
  }
}
