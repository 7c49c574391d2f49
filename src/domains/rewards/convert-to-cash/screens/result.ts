/*
 * Shows what a conversion came to: the cash in the title, then the points taken from the card,
 * what is left on it and the bank's reference. Card, request and reply are read from
 * conversionRoad's state as the component is created, so the steps before have to fill it first.
 * The one button leaves through WayBack with home as its target.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn, fillInName } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { home } from '#core/routing/home';
import { earnedWords } from '../../shared/earned-words';
import { leftOn } from '../../shared/reward-cards';
import { conversionRoad } from '../road';
import { loadTexts } from '../texts';

/** The cash that the customer has got, and what is left on the card. */
@Component({
  selector: 'conversion-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="fillInName(texts.Hdr_Converted, { amount })"
            [text]="fillIn(texts.Txt_Converted, { card: card.title + ' ' + card.number })"
          />
          <div class="card">
            <zorv-label-value
              [labelValue]="texts.Lbl_Taken"
              [contentValue]="earned(sent.pointsToConvert, card.rewardCategoryCode)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Left"
              [contentValue]="earned(leftOn(card, sent.pointsToConvert), card.rewardCategoryCode)"
            />
            <zorv-label-value
              [labelValue]="texts.Lbl_Reference"
              [contentValue]="receipt.transactionReferenceId"
            />
          </div>
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave(home)" />
        </div>
      </zorv-page>
    }
  `,
})
export class ConversionResult {
  private readonly utils = inject(AppUtils);
  protected readonly wayBack = inject(WayBack);
  protected readonly home = home;
  protected readonly texts$ = loadTexts('convertToCash700Contents');
  protected readonly earned = earnedWords();
  protected readonly fillIn = fillIn;
  protected readonly fillInName = fillInName;
  /**
   * The template hands it the card and the points just sent; the reply has no part in what is
   * shown as left.
   */
  protected readonly leftOn = leftOn;
  /** The route's guard has seen to it that they are there. */
  protected readonly receipt = conversionRoad.state.redemption.reply!;
  /**
   * Without a card or a sent request, working out the amount below would throw while the component
   * is created.
   */
  protected readonly card = conversionRoad.state.card!;
  protected readonly sent = conversionRoad.state.sent!;
  /**
   * Fields are set from top to bottom, so utils, card and sent have to stand above this one.
   */
  protected readonly amount = this.utils.formatCurrencyHelper(this.card.currency, this.sent.cashToRedeem);
}
