/*
 * Shows a bottom sheet with the funds picked for comparison and lets the customer settle a pick
 * beyond the limit. The parent owns both the list and the open state: picks and isOpen come in,
 * and changes go out through picksChange, compare and closed. A fund at index mostCompared counts
 * as the extra one, and the sheet then offers to replace an earlier fund instead of to compare.
 * Cancelling the replacement or closing the sheet drops it.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import type { FundRow } from '#domains/wealth/shared/fund-records';
import { mostCompared } from '../search';
import { tellKrqTap, tellPage } from '../tags';
import { loadTexts } from '../texts';

/** The funds that are about to be compared. One too many takes the place of another, or goes. */
@Component({
  selector: 'picked-funds',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="close()">
        @if (isReplacing && newest) {
          <h2>{{ texts.Hdr_Replace }}</h2>
          <p>{{ fillIn(texts.Txt_Replace, { fund: newest.fundName }) }}</p>
          <div class="card">
            @for (fund of earlier; track fund.fundCode) {
              <button type="button" list-row (click)="replace(fund)">{{ fund.fundName }}</button>
            }
          </div>
          <zorv-button quiet [text]="texts.Btn_Cancel" (onTapEmitter)="cancelReplace()" />
        } @else {
          <h2>{{ texts.Hdr_Picked }}</h2>
          <div class="card">
            @for (fund of picks; track fund.fundCode) {
              <div list-row>{{ fund.fundName }}</div>
            }
          </div>
          @if (newest) {
            <p>{{ texts.Txt_TooMany }}</p>
            <zorv-button [text]="texts.Btn_SelectedFund_ReplaceThisFund" (onTapEmitter)="goToReplace()" />
          } @else {
            <zorv-button
              [text]="texts.Btn_ComapreFunds_Apply"
              [disabled]="picks.length < 2"
              (onTapEmitter)="compareFunds()"
            />
          }
        }
      </zorv-bottomsheet>
    }
  `,
  styles: `
    .card {
      box-shadow: none;
    }

    p {
      text-align: center;
    }
  `,
})
export class PickedFunds implements OnChanges {
  private readonly analytics = inject(AnalyticsEngine);
  protected readonly texts$ = loadTexts('FundSearchLandingComponent');
  protected readonly fillIn = fillIn;
  protected isReplacing = false;

  @Input() isOpen = false;
  @Input({ required: true }) picks!: readonly FundRow[];
  @Output() readonly picksChange = new EventEmitter<readonly FundRow[]>();
  @Output() readonly compare = new EventEmitter<void>();
  @Output() readonly closed = new EventEmitter<void>();

  /**
   * Acts when isOpen itself has changed to true; a new list of picks alone leaves the current view
   * as it is. Angular sets the inputs before this call, so newest already fits the picks passed
   * along with the opening.
   */
  ngOnChanges({ isOpen }: { readonly isOpen?: unknown }): void {
    if (!isOpen || !this.isOpen) return;
    this.isReplacing = false;
    tellPage(this.analytics, true, this.newest ? 'tooMany' : 'picked');
  }

  protected get earlier(): readonly FundRow[] {
    return this.picks.slice(0, mostCompared);
  }

  /** The one too many. */
  protected get newest(): FundRow | undefined {
    // Undefined as long as there are at most mostCompared picks. If the limit is 3, picks A, B, C,
    // D give D here and A, B, C as earlier.
    return this.picks[mostCompared];
  }

  protected goToReplace(): void {
    tellKrqTap(this.analytics, 'tooMany', 'Replace a Fund');
    tellPage(this.analytics, true, 'replace');
    this.isReplacing = true;
  }

  protected replace(fund: FundRow): void {
    const { newest } = this;
    tellKrqTap(this.analytics, 'replace', 'Replace');
    this.isReplacing = false;
    // The newcomer takes the place of the chosen fund, so replacing B in A, B, C, D emits A, D, C.
    // The match is by object identity, which holds because the buttons are built from the same
    // rows.
    if (newest) this.picksChange.emit(this.earlier.map((one) => (one === fund ? newest : one)));
  }

  protected cancelReplace(): void {
    tellKrqTap(this.analytics, 'replace', 'Cancel');
    this.isReplacing = false;
    this.picksChange.emit(this.earlier);
  }

  protected compareFunds(): void {
    tellKrqTap(this.analytics, 'compare', 'Compare');
    this.compare.emit();
  }

  protected close(): void {
    tellKrqTap(this.analytics, 'picked', 'Close');
    // The extra fund goes before closed is emitted, so the parent hears of the shortened list
    // first.
    if (this.newest) this.picksChange.emit(this.earlier);
    this.closed.emit();
  }
}
