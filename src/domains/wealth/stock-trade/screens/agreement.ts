/*
 * Shows the agreement that the list of agreements has put into the shared agreementRoad state, and
 * records there that it was given. Nothing is sent to the bank from here: the list screen reads
 * the ids in given and confirms all agreements together.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { agreementRoad } from '../road';
import { loadTexts } from '../texts';

/** One of the agreements, to read and to give. */
@Component({
  selector: 'stock-agreement',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (state.opened; as opened) {
        @let agreement = texts.Agreements[opened.id];
        <zorv-page>
          <page-header [title]="texts.Hdr_Page" />
          <main class="page-body">
            <h2>{{ agreement.Title }}</h2>
            @for (paragraph of agreement.Paragraphs; track paragraph) {
              <p>{{ paragraph }}</p>
            }
          </main>
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Agree" (onTapEmitter)="agree()" />
          </div>
        </zorv-page>
      }
    }
  `,
})
export class StockAgreement {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('ExchangeConsentDetail');
  /**
   * The same object that StockAgreements writes to. While opened is missing, the page stays empty.
   */
  protected readonly state = agreementRoad.state;

  protected agree(): void {
    const { opened, given } = this.state;
    // The array is readonly, so a new one takes its place. The check keeps each id in it once,
    // even when he reads and agrees again.
    if (opened && !given.includes(opened.id)) this.state.given = [...given, opened.id];
    this.animation.routingService('backward', '', '');
  }
}
