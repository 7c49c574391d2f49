/*
 * Tells the customer which check stands in his way and offers ways on. `result` picks the words
 * through namesOfResults and also decides in putRight() where the main button leads, while
 * `needsCare` chooses between the money market and the fund explorer for the second one. The
 * parent opens the sheet by suitabilityCheckStatus and has to reset that on closePopUpEmitter.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { FundExchange } from '../fund-exchange';
import type { SuitabilityResult } from '../records';
import { asides, portfolioRoad } from '../road';
import { wayToRiskProfile } from '../../shared/way-to-risk-profile';
import { portfolioTags } from '../tags';
import { loadSuitabilityTexts, namesOfResults } from '../texts';

/** Why no portfolio suits the customer, and where he can put that right. */
@Component({
  selector: 'suitabilty-check-drawer',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let names = namesOfResults[state.isKrq ? 'krq' : 'standard'][result];
      <zorv-bottomsheet [status]="suitabilityCheckStatus" (resetContent)="closePopUpEmitter.emit()">
        <h2>{{ texts[names.title] }}</h2>
        <p [markup]="texts[names.text] | safeMarkup: 'content'"></p>
        <zorv-button [text]="texts[names.review]" (onTapEmitter)="putRight()" />
        @if (needsCare) {
          <zorv-button quiet [text]="texts.Btn_MoneyMarket" (onTapEmitter)="goToMMF()" />
        } @else {
          <zorv-button quiet [text]="texts.Btn_RDIPCheck_FundExplorer" (onTapEmitter)="goToFundExplorer()" />
        }
        @if (state.isKrq) {
          <button type="button" class="link" (click)="closePopUpEmitter.emit()">
            {{
              needsCare ? texts.Btn_Mfportfoliorecommendation_Cancel : texts.Btn_IRP1_Selectotherrelationship
            }}
          </button>
        }
        <button type="button" class="link" (click)="wayBack.leave(home)">
          {{ texts.Btn_BackToDashboard }}
        </button>
      </zorv-bottomsheet>
    }
  `,
  styles: ':host { text-align: center; }',
})
export class SuitabilitySheet {
  private readonly exchanges = inject(FundExchange);
  protected readonly wayBack = inject(WayBack);
  private readonly store = inject(AppStore);
  private readonly tags = portfolioTags();
  protected readonly state = portfolioRoad.state;
  private readonly openRiskProfile = wayToRiskProfile();
  protected readonly home = home;
  protected readonly namesOfResults = namesOfResults;
  /**
   * Has to stand below `state`, which it reads while the fields are set up in order.
   */
  protected readonly texts$ = loadSuitabilityTexts(this.state.isKrq);

  @Input() suitabilityCheckStatus = false;
  /** It stays while the sheet sinks. */
  @Input({ required: true }) result!: SuitabilityResult;
  @Input() relationshipId = '';
  @Output() readonly closePopUpEmitter = new EventEmitter<void>();

  /**
   * Parts the results in three: 'NO_ORDERS' leads to the contact aside and returns before the tag
   * for completing a profile, 'K&ECheckFailed' leads to the knowledge aside, and the others, such
   * as 'TenorCheckFailed', go to the risk profile.
   */
  protected putRight(): void {
    if (this.result === 'NO_ORDERS') return this.wayBack.leadOn(asides.contact);
    this.tags.completeProfile();
    // `by` follows the spread, so it wins over a field of that name in the relationship. Without a
    // relationship, the spread adds nothing and `by` goes alone.
    if (this.result !== 'K&ECheckFailed')
      return this.openRiskProfile(this.relationshipId, { ...this.state.relationship, by: 'requestFromXQB' });
    // Written before he is led on. It is a string, so a reader has to compare it: 'false' by
    // itself counts as true in a condition.
    this.store.addCustStore('KNEValid', 'false');
    this.wayBack.leadOn(asides.knowledge);
  }

  /** Other funds than those of the money market suit him no better than a portfolio. */
  protected get needsCare(): boolean {
    // Besides the second button, this also sets the label of the closing link that shows when
    // isKrq is true.
    return this.result === 'P2PCheckFailed' || this.result === 'TenorCheckFailed';
  }

  protected goToMMF(): void {
    this.wayBack.leadOn(asides.moneyMarket);
  }

  protected goToFundExplorer(): void {
    this.exchanges.search();
  }
}
