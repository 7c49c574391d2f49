import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { of } from 'rxjs';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { chat } from '#domains/information/help/public';
import { loadTexts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Whoever has a relationship manager can ask about funds on the live channel. */
    isMFTalvaneSupported: boolean;
  }
}

/** The way to somebody who answers questions about funds, where there is one. */
@Component({
  selector: 'ask-about-funds',
  imports: [AsyncPipe, controls],
  template: `
    @if ((isTalvaneSupported$ | async) && (texts$ | async); as texts) {
      <card-section [title]="texts.Hdr_Chat">
        <button type="button" list-row icon="help" (click)="openTalvane()">
          {{ text || texts.Btn_Chat }}<small>{{ texts.Txt_Chat }}</small>
        </button>
      </card-section>
    }
  `,
})
export class AskAboutFunds {
  private readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('FundSearchMutualFundComponent');
  protected readonly isTalvaneSupported$ = inject(CommonService).getFeatureRuleByKey('isMFTalvaneSupported')
    ? inject(ManagerChat).isThere$
    : of(false);
  /** What the page calls it, if it has words of its own. */
  @Input() text = '';

  protected openTalvane(): void {
    this.wayBack.leadOn(chat);
  }
}
