/*
 * The entrance to help: it leads to the search, to frequent questions, to contacts and to
 * feedback. Some rows depend on whether the customer has signed on, whether he is on a phone, and
 * what the chat and the domain registry offer. Pages of help open through `open`, while the legacy
 * chat, the events, feedback and the app rating go through services of their own.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, map } from 'rxjs';
import { AppService } from '#core/app/app-service';
import { BridgeService } from '#core/bridge/bridge-service';
import { controls } from '#core/controls/controls';
import { DomainRegistry } from '#core/domains/registry';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { LoginService } from '#core/sign-on/login-service';
import { oftenAsked } from '../faq';
import { HelpChat } from '../help-chat';
import { HelpPage } from '../parts/help-page';
import { LegalLinks } from '../parts/legal-links';
import { QuestionLinks } from '../parts/question-links';
import { tagOf } from '../tags';
import { loadTexts } from '../texts';

/**
 * Serves twice, as the name looked up in the registry and as the deeplink to open, so the row
 * shows only if its own target is known.
 */
const events = 'LUMORA_EVENTBOOKING_HOMEPAGE';

/** Help and support: answers, ways to reach the bank, and what there is to say of the app. */
@Component({
  selector: 'help-support-menu',
  imports: [AsyncPipe, controls, HelpPage, LegalLinks, QuestionLinks],
  template: `
    @if (texts$ | async; as texts) {
      <help-page [title]="texts.Txt_HelpSupport_Header">
        <button type="button" class="field-box" (click)="open('search-faq-200')">
          <line-icon name="search" />
          {{ texts.Txt_HelpSupport_SearchFAQ }}
        </button>

        <card-section [title]="texts.Hdr_HelpSupport_Questions">
          <question-links [questions]="(questions$ | async) ?? []" />
        </card-section>

        <card-section [title]="texts.Hdr_HelpSupport_Contact">
          <button type="button" list-row (click)="open('get-in-touch-100')">
            {{ texts.Txt_HelpSupport_GetInTouch }}
          </button>
          @if (isCustomer && isOnPhone) {
            <button type="button" list-row (click)="open('chat-with-us-tnc-100')">
              {{ texts.Txt_HelpSupport_ChatWithUs }}
            </button>
          }
          @if (isCustomer && chat.echat; as key) {
            <button type="button" list-row [spinnerBtn]="isBusy" (click)="onEchat(key)">
              {{ texts.Txt_HelpSupport_eChat }}
            </button>
          }
          @if (isCustomer && (hasEvents | async)) {
            <button type="button" list-row (click)="LinkOutLumoraNetworkEvent()">
              {{ texts.Txt_HelpSupport_NetworkingEvents }}
            </button>
          }
        </card-section>

        <card-section [title]="texts.Hdr_HelpSupport_More">
          <button type="button" list-row (click)="ShareFeedBack(texts.Url_HelpSupport_ShareYourFeedback)">
            {{ texts.Txt_HelpSupport_Feedback }}
            <small>{{ texts.Txt_HelpSupport_Feedback_CopyText }}</small>
          </button>
          @if (isOnPhone) {
            <button type="button" list-row (click)="RateOurApp()">
              {{ texts.Txt_HelpSupport_Rate_Our_App }}
            </button>
          }
        </card-section>
        <legal-links />
      </help-page>
    }
  `,
  styles: `
    .field-box {
      align-items: center;
      padding-bottom: 0;
      color: var(--ink-soft);
      cursor: pointer;
    }
  `,
})
export class HelpSupportMenu {
  private readonly animation = inject(AnimationService);
  private readonly app = inject(AppService);
  private readonly bridge = inject(BridgeService);
  private readonly common = inject(CommonService);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Not private, because the template reads `echat` from it. It has to stand above `isOnPhone`,
   * which is set from it as the fields are initialized in order.
   */
  readonly chat = inject(HelpChat);

  readonly texts$ = loadTexts('HelpSupportMenu100');
  /**
   * The list is cut down by `oftenAsked`; until it has loaded, the template passes an empty one.
   */
  readonly questions$ = loadTexts('FAQ').pipe(map(({ QuestionsList }) => oftenAsked(QuestionsList)));
  readonly isCustomer = inject(LoginService).isLoggedIn;
  readonly isOnPhone = this.chat.isOnPhone;
  /**
   * A promise kept in a field, so the async pipe sees the same one at every check; a new one each
   * time would start the wait again. The row stays hidden until it resolves to true, and a failed
   * lookup counts as no events, leaving the rest of the menu as it is.
   */
  readonly hasEvents = inject(DomainRegistry)
    .has('links', events)
    .catch(() => false);
  /** The customer is on the way to the legacy pages. */
  isBusy = false;

  constructor() {
    const analytics = inject(AnalyticsEngine);
    analytics.openPage(tagOf('menu', this.common));
  }

  /**
   * Takes the last part of the path: "get-in-touch-100" becomes "../help/get-in-touch-100".
   */
  open(page: string): void {
    this.animation.routingService('forward', 'help', `../help/${page}`);
  }

  /**
   * The key is the value of `chat.echat` that made the row appear, so it is never empty here.
   */
  onEchat(key: string): void {
    // Taps during the spinner are dropped, so the way to the legacy pages is begun once.
    if (this.isBusy) return;
    this.isBusy = true;
    // `finalize` frees the row however the stream ends, by completion, by an error or by leaving
    // the page. Nothing is done with the values, but without `subscribe` a cold stream would not
    // start.
    this.chat
      .navigateToKT(key)
      .pipe(
        finalize(() => (this.isBusy = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe();
  }

  LinkOutLumoraNetworkEvent(): void {
    this.app.navigateWithDeeplink(events);
  }

  /**
   * The address comes with the texts, so it can differ from one set of texts to another without a
   * change here.
   */
  ShareFeedBack(address: string): void {
    this.common.openInBrowser(address);
  }

  /**
   * Goes over the bridge to the phone, which is why the template offers it only where `isOnPhone`
   * holds.
   */
  RateOurApp(): void {
    this.bridge.invokeAppRating('HelpSupport');
  }
}
