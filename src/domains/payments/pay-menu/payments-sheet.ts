import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import type { Observable } from 'rxjs';
import { controls } from '#core/controls/controls';
import { loadTexts } from './texts';
import { type WayToPay, WaysToPay } from './ways-to-pay';

/** The ways to pay, one of which the customer takes. */
@Component({
  selector: 'payments-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="sheetStatus" (resetContent)="closePayment100.emit()">
        <h2>{{ texts.Hdr_FooterMenu }}</h2>
        @if (ways$ | async; as ways) {
          <div>
            @for (way of ways; track way.text) {
              <button type="button" list-row [icon]="way.icon" (click)="begin(way)">
                {{ texts[way.text] }}
                @if (way.description && texts[way.description]; as description) {
                  <small>{{ description }}</small>
                }
              </button>
            } @empty {
              <p class="empty-list">{{ texts.Txt_None }}</p>
            }
          </div>
        } @else {
          <span class="spinner" role="status" [attr.aria-label]="texts.Lbl_Loading"></span>
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .spinner {
      margin: var(--space-5) auto;
    }
  `,
})
export class Payment100 implements OnChanges {
  private readonly waysToPay = inject(WaysToPay);
  protected readonly texts$ = loadTexts('Payment_100');
  protected ways$?: Observable<readonly WayToPay[]>;

  @Input({ required: true }) sheetStatus = false;
  /** The customer has chosen, or wants the sheet closed. */
  @Output() readonly closePayment100 = new EventEmitter<void>();

  /** What can be paid may have changed since it was open last. */
  ngOnChanges(): void {
    if (this.sheetStatus) this.ways$ = this.waysToPay.offered();
  }

  /** While the sheet goes down, it takes no second tap. */
  protected begin({ begin }: WayToPay): void {
    if (!this.sheetStatus) return;
    this.closePayment100.emit();
    begin();
  }
}
