/*
 * Opens the chat, after a page of terms if these are still needed, else at once from the
 * constructor. Both ways meet in `open`, which waits for the outcome and then goes back or leaves
 * the customer on the terms. Declining goes back without opening anything.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { controls } from '#core/controls/controls';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { AnimationService } from '#core/routing/animation-service';
import { CommonService } from '#core/market/common-service';
import { HelpChat } from '../help-chat';
import { HelpPage } from '../parts/help-page';
import { TextSections } from '../parts/text-sections';
import { interactions, tagOf } from '../tags';
import { loadTexts } from '../texts';

/**
 * The way into the chat from everywhere. The customer accepts its terms, once in a session; from then on it opens by
 * itself. Behind it he finds himself where he has come from.
 */
@Component({
  selector: 'chat-terms',
  imports: [AsyncPipe, controls, HelpPage, TextSections],
  template: `
    @if (texts$ | async; as texts) {
      @if (hasTerms) {
        <help-page [title]="texts.Hdr_Page">
          <text-sections [sections]="texts.Sections" />
          <div class="page-actions">
            <zorv-button [text]="texts.Btn_Proceed" [spinnerBtn]="isBusy" (onTapEmitter)="proceed()" />
            <button type="button" class="button button-quiet" (click)="decline()">
              {{ texts.Btn_Decline }}
            </button>
          </div>
        </help-page>
      } @else {
        <help-page [title]="texts.Hdr_Chat">
          <p class="page-message" role="status">{{ texts.Txt_Opening }}</p>
        </help-page>
      }
    }
  `,
})
export class ChatTerms {
  private readonly chat = inject(HelpChat);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly animation = inject(AnimationService);
  private readonly destroyRef = inject(DestroyRef);
  readonly texts$ = loadTexts('ChatWithUsTnc100');
  /**
   * Read once, so the page keeps its form after the terms are accepted, and `open` still knows
   * whether there is a button to try again with.
   */
  readonly hasTerms = this.chat.needsTerms;
  isBusy = false;

  constructor() {
    if (this.hasTerms) this.analytics.openPage(tagOf('chatTerms', inject(CommonService)));
    else this.open();
  }

  proceed(): void {
    // A second tap while the chat is opening would otherwise report and open it twice.
    if (this.isBusy) return;
    this.tell('proceed');
    this.chat.acceptTerms();
    this.open();
  }

  decline(): void {
    this.tell('decline');
    this.goBack();
  }

  /** Whoever has not got there may try again by the button, if there is one. */
  private open(): void {
    this.isBusy = true;
    // Leaving the page ends the subscription, so a late answer can't send the customer back from
    // somewhere else. The DestroyRef is passed in because `proceed` runs outside an injection
    // context, where takeUntilDestroyed can't find it by itself.
    this.chat
      .callSessionLevelMFA()
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe((hasChatted) => {
        this.isBusy = false;
        // With terms and no chat, the page stays for another try. Without terms it goes back
        // either way, since only a message stands here.
        if (hasChatted || !this.hasTerms) this.goBack();
      });
  }

  private tell(interaction: keyof typeof interactions): void {
    const page_inter = interactions[interaction];
    this.analytics.triggerSiteCatalyst('ACTION', { page_inter }, page_inter);
  }

  private goBack(): void {
    // The same path as `chat` in public.ts; the two have to change together.
    this.animation.routingService('backward', 'help/chat-with-us-tnc-100', '');
  }
}
