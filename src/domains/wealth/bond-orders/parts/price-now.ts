/*
 * Shows the price for the customer's side with its time, and asks for the bond anew when he taps.
 * The component keeps no record of its own: the answer leaves through bondChange, and the new
 * price shows once the parent hands it back in as bond.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { getDateString } from '#base/dates';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { type BondSide, priceNow, priceTimeOf } from '../../shared/bond-limits';
import { showPrice } from '../../shared/bond-prices';
import type { BondRecord } from '../../shared/bond-records';
import { BondsApi } from '../../shared/bonds-api';
import { loadTexts } from '../texts';

/** The price at which the customer deals at once, and a way to have the latest. */
@Component({
  selector: 'price-now',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div list-row>
        <small>{{ fillIn(texts.Lbl_Price, { time: time }) }}</small>
        {{ showPrice(bond.securityCurrencyCode, priceNow(bond, side), utils) }}
        <button end type="button" class="link" [attr.aria-busy]="isAsking || null" (click)="refreshDate()">
          {{ texts.Btn_Refresh }}
        </button>
      </div>
      @if (hasFailed) {
        <div class="failure"><notice-box kind="bad" [text]="texts.Err_Price" /></div>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .failure {
      padding-block-end: var(--space-4);
    }
  `,
})
export class PriceNow {
  private readonly bonds = inject(BondsApi);
  private readonly destroyed = inject(DestroyRef);
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('eBondsPriceNow');
  /**
   * A template reaches only members of its class, so the imported functions are made fields here.
   */
  protected readonly fillIn = fillIn;
  protected readonly priceNow = priceNow;
  protected readonly showPrice = showPrice;
  protected isAsking = false;
  protected hasFailed = false;

  @Input({ required: true }) bond!: BondRecord;
  @Input({ required: true }) side!: BondSide;
  /** Before the bank is asked. */
  @Output() readonly pressed = new EventEmitter<void>();
  @Output() readonly bondChange = new EventEmitter<BondRecord>();

  /**
   * A getter, so the time follows bond and side whenever the parent replaces them.
   */
  protected get time(): string {
    return getDateString(priceTimeOf(this.bond, this.side), 'HH:mm');
  }

  /** Where it fails, the price from before stays. */
  protected refreshDate(): void {
    // The button is only marked busy and can still be tapped, so this check keeps a second request
    // from starting beside the first.
    if (this.isAsking) return;
    // Comes after the check, so taps during a running request are not reported.
    this.pressed.emit();
    this.isAsking = true;
    this.hasFailed = false;
    // finalize runs on success, on failure and when the component is destroyed, so isAsking can't
    // stay true and block later taps.
    this.bonds
      .getProductDetails(this.bond.securityCode)
      .pipe(
        finalize(() => (this.isAsking = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (bond) => this.bondChange.emit(bond),
        error: () => (this.hasFailed = true),
      });
  }
}
