/*
 * Shows what the bank's review found about concentration and asks whether he wants to go on all
 * the same. The findings come from order.reviewed in the shared draft, so the order has to be
 * reviewed before this page has anything to list. Neither button changes the draft: one leads
 * back, the other on to the review step that the order names.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { halvesOf } from '../../shared/investment-methods';
import { ConcentrationList } from '../parts/concentration-list';
import { fundPurchaseRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

/** With his order, the customer would have put much into one fund, one kind of product or one fund house. */
@Component({
  selector: 'fund-concentration',
  imports: [AsyncPipe, ConcentrationList, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Txt_AgreeConcCheck_Title" [backLabel]="texts.Txt_Aria_Back" />
        <main class="page-body">
          @for (text of paragraphs(texts); track text) {
            <p>{{ text }}</p>
          }
          @if (order.reviewed?.concentrationCheckResult; as found) {
            @for (half of halves; track half) {
              <concentration-list
                [half]="half"
                [fundName]="order.fund?.fundName ?? ''"
                [items]="found[half]"
              />
            }
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_LowerBuyAmount" (onTapEmitter)="goBack()" />
          <zorv-button quiet [text]="texts.Btn_AgreeConcCheck_Proceed" (onTapEmitter)="goOn()" />
        </div>
      </zorv-page>
    }
  `,
})
export class FundConcentration {
  private readonly animation = inject(AnimationService);
  protected readonly texts$ = loadTexts('concentration');
  /**
   * Both halves are passed on, whether or not he buys in both ways. The list is given the findings
   * for its own half.
   */
  protected readonly halves = halvesOf('both');
  protected readonly order = fundPurchaseRoad.state;

  protected paragraphs(texts: Texts['concentration']): readonly string[] {
    const { Txt_AgreeConcCheck_Text1: first, Txt_AgreeConcCheck_Text2: second } = texts;
    // Empty texts are dropped, so a text left blank makes no empty paragraph.
    return [first, second, texts.Txt_AgreeConcCheck_Text3, texts.Txt_AgreeConcCheck_Text4].filter(Boolean);
  }

  protected goOn(): void {
    // Taken from the draft and not from steps, since the page for the review depends on the kind
    // of fund.
    this.animation.routingService('forward', '', this.order.reviewStep);
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
