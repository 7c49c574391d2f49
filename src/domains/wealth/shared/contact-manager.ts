/*
 * Shows a button that leads to the chat with the manager, and nothing until it is known that there
 * is one and the texts have arrived.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { chat } from '#domains/information/help/public';
import { loadBondOrderTexts } from './bond-order-texts';

/** The way to the customer's relationship manager, where there is one. He comes back to his bond. */
@Component({
  selector: 'contact-manager',
  imports: [AsyncPipe, controls],
  template: `
    @if ((isThere$ | async) && (texts$ | async); as texts) {
      <button type="button" class="link" (click)="gotoTalvane()">
        {{ texts.Txt_OrderStatus_ContactRM }}
      </button>
    }
  `,
  styles: ':host { display: contents; }',
})
export class ContactManager {
  private readonly wayBack = inject(WayBack);
  protected readonly isThere$ = inject(ManagerChat).isThere$;
  /**
   * The template subscribes to these only after isThere$ has given true, as the condition stops at
   * its first false part. Its result is the texts themselves.
   */
  protected readonly texts$ = loadBondOrderTexts('eBondsOrderStatus_100');

  protected gotoTalvane(): void {
    this.wayBack.leadOn(chat);
  }
}
