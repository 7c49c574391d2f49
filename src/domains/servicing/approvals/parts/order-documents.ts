/*
 * Lists the documents of an order, each with an icon and a text for read or unread, and shows
 * nothing when there are none. A tap sends the row's index to OrderPapers, and the item that comes
 * back goes out through itemChange. The row turns to read only when the parent passes that new
 * item in again.
 */
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { noticeOf } from '../failures';
import { isViewed, type TransactionItem } from '../items';
import { documentTitle, OrderPapers } from '../order-papers';
import type { Texts } from '../texts';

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
            {{ documentTitle(item, $index, texts) }}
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
  private readonly papers = inject(OrderPapers);
  private readonly utils = inject(AppUtils);
  /**
   * Handed to takeUntilDestroyed explicitly, because readDocument runs on a tap, outside an
   * injection context.
   */
  private readonly destroyRef = inject(DestroyRef);
  @Input({ required: true }) item!: TransactionItem;
  @Input({ required: true }) texts!: Texts;
  /** With one more that is read. */
  @Output() readonly itemChange = new EventEmitter<TransactionItem>();
  protected readonly isViewed = isViewed;
  protected readonly documentTitle = documentTitle;
  /** The place of the one that is on its way. */
  protected loading?: number;

  protected readDocument(index: number): void {
    // While one document is on its way, taps on all rows are dropped. The comparison is with
    // undefined because the first row has index 0, which is falsy.
    if (this.loading !== undefined) return;
    this.loading = index;
    // finalize runs on success, on failure and when the page is left, so loading can't stay set
    // and block later taps.
    this.papers
      .readDocument(this.item, index, this.texts)
      .pipe(
        finalize(() => (this.loading = undefined)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: (item) => this.itemChange.emit(item),
        error: (failure: unknown) => this.utils.notifyError(noticeOf(failure, this.texts)),
      });
  }
}
