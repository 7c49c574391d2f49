/*
 * Warns on a screen that no card can pay. If the profile has a card that the customer locked
 * himself, the notice names it and offers a button to the card settings; otherwise it shows the
 * text that the host screen passes in. Only the first case waits for the texts of this domain.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, Input } from '@angular/core';
import { fillInName } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { textsOf } from '#core/controls/page-texts';
import { AppStore } from '#core/stores/app-store';
import { lockedCardIn } from '#core/stores/customer-profile';
import { cardSettings } from '#domains/cards/card-settings/public';
import content from './texts/postlogin.en.json';

const loadTexts = textsOf('postlogin', content);

/** Says on a screen that the customer has no card to pay with, or that he has locked it himself. */
@Component({
  selector: 'no-card-notice',
  imports: [AsyncPipe, controls],
  template: `
    @if (card) {
      @if (texts$ | async; as texts) {
        <notice-box
          kind="warn"
          [title]="fillInName(texts.Hdr_Locked, { card: card.accountName })"
          [text]="texts.Txt_Locked"
        />
        <button type="button" class="link" (click)="openSettings()">{{ texts.Btn_Unlock }}</button>
      }
    } @else {
      <notice-box kind="warn" [text]="text" />
    }
  `,
})
export class NoCardNotice {
  private readonly wayBack = inject(WayBack);
  /**
   * Looked up once, when the notice is created: a later change of the profile doesn't alter one
   * already on the screen.
   */
  protected readonly card = lockedCardIn(inject(AppStore).getCustomerProfile());
  protected readonly texts$ = loadTexts('lockedCard');
  /**
   * A template reaches only members of its class, so the imported function needs a field.
   */
  protected readonly fillInName = fillInName;

  /** For whoever has no card at all. */
  @Input({ required: true }) text!: string;

  protected openSettings(): void {
    // Encoded because the query is put together by hand, where a character such as & or + in the
    // number would change its meaning. The button appears only with a card, so the fallback is
    // there for the type.
    const id = encodeURIComponent(this.card?.cloakedAccountNo ?? '');
    this.wayBack.leadOn(`${cardSettings}?cardListcloakedNo=${id}`);
  }
}
