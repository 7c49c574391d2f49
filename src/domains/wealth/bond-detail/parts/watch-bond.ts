/*
 * Shows whether a bond is on the watchlist, with one button that adds or removes it. `watched`
 * loads the bank's list as a set of security codes, and nothing is drawn until that has come.
 * `toggle` sends the change and alters the set only when the answer is 'done', so the button
 * follows the bank and not the tap. An unknown outcome loads the list again.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { map, tap } from 'rxjs';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { screenSubmission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import type { BondRecord } from '../../shared/bond-records';
import { BondsApi } from '../../shared/bonds-api';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** Puts a bond on the customer's watchlist, or takes it off. */
@Component({
  selector: 'watch-bond',
  imports: [AsyncPipe, controls],
  template: `
    @if (watched.value && (texts$ | async); as texts) {
      <div class="card">
        <button type="button" list-row icon="star" [spinnerBtn]="change.isBusy" (click)="toggle(texts)">
          {{ isWatched ? texts.Btn_Remove : texts.Btn_Add }}
        </button>
      </div>
      <notice-box kind="bad" [text]="error(texts)" />
      @if (toolTipSaveFlag && !isWatched) {
        <div class="notice tip">
          <p [markup]="texts.Txt_eBondsWatchlist_Ribbon_TipContent | safeMarkup: 'content'"></p>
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
  private readonly bonds = inject(BondsApi);
  private readonly store = inject(AppStore);
  private readonly tags = bondTags();
  protected readonly texts$ = loadTexts('ebonds200Content');
  protected readonly change = screenSubmission();
  /**
   * Read once, when the component is made, and kept as a field so that closing the tip hides it
   * right away. The store holds the opposite: true there means that the tip has been closed.
   */
  protected toolTipSaveFlag = !this.store.getCustStore('ebonds-save-tooltip');

  @Input({ required: true }) bond!: BondRecord;
  /** As the bank has it; from then on as the customer changes it. */
  protected readonly watched = new Loading(() =>
    this.bonds.getWatchlist().pipe(
      map((watched) => new Set(watched.map(({ securityCode }) => securityCode))),
      // After a lost answer, he can go on now that the bank has said how things stand.
      tap(() => this.change.renew()),
    ),
  );

  protected get isWatched(): boolean {
    // While the list isn't loaded, the comparison turns undefined into false.
    return this.watched.value?.has(this.bond.securityCode) === true;
  }

  protected error(texts: Texts['ebonds200Content']): string {
    const { refusal } = this.change;
    // A reason found in the texts goes before the general `Err_Change`. Without a refusal, the
    // notice gets no text.
    return refusal ? (reasonIn(refusal, texts) ?? texts.Err_Change) : '';
  }

  protected closeSaveToolTip(): void {
    this.store.addCustStore('ebonds-save-tooltip', true);
    this.toolTipSaveFlag = false;
  }

  protected toggle({ Txt_WhereToLook: text }: Texts['ebonds200Content']): void {
    // `isWatched` is a getter over the set, so it is fixed here: the answer has to be applied to
    // the state at the tap, even if the list has been loaded again in between.
    const { bond, isWatched } = this;
    this.tags.tap(isWatched ? 'unwatch' : 'watch');
    const plan = isWatched
      ? this.bonds.deleteBondsFormWatchlist(bond, { text })
      : this.bonds.addBondsToWatchlist(bond, { text });
    this.change.send(plan).subscribe(({ kind }) => {
      if (kind === 'unknown') this.watched.again();
      // A refusal leaves the set alone and reaches the customer through `error`.
      if (kind !== 'done') return;
      const { value: watched } = this.watched;
      // He has tapped before the bank could say what he watches.
      if (!watched) return this.watched.again();
      // Changed in place, without asking for the list again. After `add`, `isWatched` is true at
      // the next drawing and the button offers `Btn_Remove`.
      if (isWatched) watched.delete(bond.securityCode);
      else watched.add(bond.securityCode);
      this.change.renew();
    });
  }
}
