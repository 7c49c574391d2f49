import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, switchMap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { noticeOf } from '../failures';
import { isViewed, type TransactionItem, withViewed } from '../items';
import type { Texts } from '../texts';
import { TransactionCornerAPIService } from '../transaction-corner-api-service';

/** The documents of an order. The customer opens each on his phone, and it counts as read. */
@Component({
  selector: 'order-documents',
  imports: [controls],
  template: `
    @if (item.documentDetails?.length) {
      <card-section [title]="texts.Hdr_Documents">
        @for (document of item.documentDetails; track $index) {
          <button
            type="button"
            list-row
            [icon]="isViewed(document) ? 'tick' : 'document'"
            [spinnerBtn]="loading === $index"
            (click)="readDocument($index)"
          >
            {{ titleOf($index) }}
            <small>{{
              isViewed(document)
                ? texts.Txt_DocDetails_DocumentStatusViewed
                : texts.Txt_DocDetails_DocumentStatusPending
            }}</small>
          </button>
        }
      </card-section>
    }
  `,
})
export class OrderDocuments {
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly phone = inject(BridgeService);
  private readonly utils = inject(AppUtils);
  private readonly destroyRef = inject(DestroyRef);
  @Input({ required: true }) item!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
  /** With one more that is read. */
  @Output() readonly itemChange = new EventEmitter<TransactionItem>();
  protected readonly isViewed = isViewed;
  /** The place of the one that is on its way. */
  protected loading?: number;

  protected titleOf(index: number): string {
    return this.item.documentDetails?.[index]?.documentDescription || this.texts.TC_Txt_DefaultDocumentName;
  }

  protected readDocument(index: number): void {
    if (this.loading !== undefined) return;
    this.loading = index;
    const pdfHeaderLabel = this.titleOf(index);
    const description = { pdfHeaderLabel, pdfFileName: `${pdfHeaderLabel}.pdf` };
    this.calls
      .getDocument(this.item, index)
      .pipe(
        switchMap((pdf) => this.phone.r47GetpdfStatment(pdf, description)),
        finalize(() => (this.loading = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: () => this.itemChange.emit(withViewed(this.item, index)),
        error: (failure: unknown) => this.utils.notifyError(noticeOf(failure, this.texts)),
      });
  }
}
