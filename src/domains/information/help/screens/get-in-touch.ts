/*
 * Lists the ways to reach the bank, each with a number to dial, and adds a row for the chat where
 * that can be used. The texts name a number by its key, and the number itself comes from the
 * settings. Which texts load and whether the chat shows is settled once, when the component is
 * created.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { settings } from '#base/settings';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { LoginService } from '#core/sign-on/login-service';
import { HelpChat } from '../help-chat';
import { HelpPage } from '../parts/help-page';
import { LegalLinks } from '../parts/legal-links';
import { chat } from '../public';
import { loadTexts } from '../texts';

/** Where to reach the bank. Customers who only have cards get to the card service. */
@Component({
  selector: 'get-in-touch',
  imports: [AsyncPipe, controls, HelpPage, LegalLinks],
  template: `
    @if (texts$ | async; as texts) {
      <help-page [title]="texts.Hdr_GetInTouch">
        @for (way of texts.Ways; track way.title) {
          @let number = numbers[way.number] ?? '';
          <section class="card">
            <h2>{{ way.title }}</h2>
            <p>{{ way.text }}</p>
            <a class="button button-quiet" [href]="'tel:' + number.replaceAll(' ', '')">{{ number }}</a>
          </section>
        }
        @if (canChat) {
          <div class="card">
            <button type="button" list-row icon="help" (click)="openChat()">
              {{ texts.Txt_HelpSupport_ChatWithUs }}
              <small>{{ texts.Txt_Chat }}</small>
            </button>
          </div>
        }
        <legal-links />
      </help-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-2);
    }

    a {
      margin-top: var(--space-2);
    }
  `,
})
export class GetInTouch {
  private readonly animation = inject(AnimationService);
  /**
   * Any other customer type, an unknown one included, gets the general texts.
   */
  readonly texts$ = loadTexts(
    inject(CommonService).customerType === 'CARDONLY' ? 'GetInTouch115' : 'GetInTouch110',
  );
  /**
   * Needs both: somebody who has signed on, and the app on a phone.
   */
  readonly canChat = inject(LoginService).isLoggedIn && inject(HelpChat).isOnPhone;
  /**
   * Looked up by the key in `way.number`. A key that isn't there gives an empty string, so that
   * `replaceAll` has something to work on. The link drops the spaces that the label keeps: "12 34
   * 56" is dialled as "tel:123456".
   */
  readonly numbers: Readonly<Record<string, string>> = settings.links;

  openChat(): void {
    this.animation.routingService('forward', '', chat);
  }
}
