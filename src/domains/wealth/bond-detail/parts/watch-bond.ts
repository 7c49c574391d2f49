import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { screenSubmission } from '#core/step-up/submission';
import type { BondRecord } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Puts a bond on the customer's watchlist, or takes it off. */
@Component({
  selector: 'watch-bond',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row icon="star" [spinnerBtn]="change.isBusy" (click)="toggle(texts)">
          {{ isWatched ? texts.Btn_Remove : texts.Btn_Add }}
        </button>
      </div>
      <notice-box kind="bad" [text]="error(texts)" />
      @if (toolTipSaveFlag && !isWatched) {
        <div class="notice tip">
          <p>{{ texts.Txt_eBondsWatchlist_Ribbon_TipContent }}</p>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="texts.Lbl_CloseTip"
            (click)="closeSaveToolTip()"
          >
            <line-icon name="close" />
          </button>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .tip {
      display: flex;
      align-items: center;
    }

    .tip > p {
      flex: 1;
    }
  `,
})
export class WatchBond {
  private readonly bonds = inject(EbondsApiService);
  private readonly store = inject(AppStore);
  private readonly tags = bondTags();
  protected readonly texts$ = loadTexts('watchBond');
  protected readonly change = screenSubmission();
  protected toolTipSaveFlag = !this.store.getCustStore('ebonds-save-tooltip');

  @Input({ required: true }) bond!: BondRecord;
  /** As the bank has it; from then on as the customer changes it. */
  @Input({ required: true }) isWatched = false;
  /** Nobody knows whether the change has come through. */
  @Output() readonly doubted = new EventEmitter<void>();

  protected error(texts: Texts['watchBond']): string {
    const { refusal } = this.change;
    return refusal ? (reasonIn(refusal, texts) ?? texts.Err_Change) : '';
  }

  protected closeSaveToolTip(): void {
    this.store.addCustStore('ebonds-save-tooltip', true);
    this.toolTipSaveFlag = false;
  }

  protected toggle({ Txt_WhereToLook: text }: Texts['watchBond']): void {
    const { securityCode } = this.bond;
    this.tags.tap(this.isWatched ? 'unwatch' : 'watch');
    const plan = this.isWatched
      ? this.bonds.deleteBondsFormWatchlist(securityCode, { text })
      : this.bonds.addBondsToWatchlist(securityCode, { text });
    this.change.send(plan).subscribe(({ kind }) => {
      if (kind === 'unknown') this.doubted.emit();
      if (kind !== 'done') return;
      this.isWatched = !this.isWatched;
      this.change.renew();
    });
  }
}
