/*
 * Shows the cards chosen on the report road one last time, sends them to be blocked and moves on
 * by the outcome. The chosen cards are read from the shared visit when the component is created,
 * and the visit's own order sends them, so its busy state drives the buttons here. While the
 * request runs, the service can ask for consent, which opens a sheet over the page. The sorted
 * reply goes back into the visit: if no card was left out, the results replace this template in
 * place, otherwise another screen takes over.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Observable, type Subscriber } from 'rxjs';
import { settings } from '#base/settings';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { isTransitCard, SelectedCardLimit, sortOut } from '../cards';
import { LostAndReplaceService } from '../lost-and-replace-service';
import { CardList } from '../parts/card-list';
import type { CardResults } from '../records';
import { chosenIn, roads, steps } from '../road';
import { type Content, loadTexts } from '../texts';
import { Results } from './results';

/** The last look at the cards that are about to be blocked. */
@Component({
  selector: 'block-cards',
  imports: [AsyncPipe, CardList, controls, Results],
  template: `
    @if (areBlocked) {
      <card-results />
    } @else if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="goMoreCardSelection()" />
        <main class="page-body">
          <h2>
            {{ texts.Txt_ReportLostPreConfHeading2 }} {{ cards.length }}
            {{ texts.Txt_ReportLostPreConfHeading3 }}
          </h2>
          <cardlist class="card" [cardListData]="cards" />
          <button type="button" class="link" [disabled]="order.isBusy" (click)="goMoreCardSelection()">
            {{ canAdd ? '+ ' + texts.Lbl_ReportLostPreConfDisc2 : texts.Lbl_ReportLostPreConfDisc1 }}
          </button>
          <p>{{ texts.Lbl_ReportLostTermsnConditions }}</p>
          @if (showHideDisclaimer) {
            <notice-box
              kind="warn"
              [text]="
                texts.Txt_ReportLostOctopusNotificationDesc1 + texts.Txt_ReportLostOctopusNotificationDesc2
                  | safeMarkup
              "
            />
            <button
              type="button"
              class="link"
              [markup]="texts.reportLost_Octopus_Card_TermsCondtions | safeMarkup"
              (click)="showPDF(texts)"
            ></button>
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          @if (error) {
            <call-us text="" />
          }
          <zorv-button
            [text]="texts.Lbl_ReportLostInfoBlockNow"
            [spinnerBtn]="order.isBusy"
            (onTapEmitter)="reportLostCards(texts)"
          />
        </div>
        <zorv-bottomsheet [status]="!!consent" (resetContent)="consent?.complete()">
          <h2>{{ texts.Hdr_Consent }}</h2>
          <p>{{ texts.Txt_Consent }}</p>
          <cardlist
            class="card"
            [cardListData]="cards"
            [chosen]="agreed"
            (cardSelectEmitter)="agreed = $event"
          />
          <zorv-button
            [text]="texts.Btn_Consent"
            [disabled]="!agreed.length"
            (onTapEmitter)="consent?.next(agreed)"
          />
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class ReportLost400Component {
  private readonly service = inject(LostAndReplaceService);
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  private readonly state = roads.report.state;

  protected readonly texts$ = loadTexts('ReportLost_400');
  protected readonly order = this.state.order;
  /**
   * Fixed when the screen is created. The page, the ids offered for consent and the sorting of the
   * reply all work from this one array, so a later change of the choice can't make them disagree.
   */
  protected readonly cards = chosenIn(this.state);
  /** There is another card that could be blocked, too. */
  protected readonly canAdd =
    this.cards.length < SelectedCardLimit &&
    this.state.cards?.some((card) => !card.hindrance && !this.cards.includes(card));
  /**
   * Needs both the feature rule and at least one transit card among those chosen. The terms link
   * stands under the same condition.
   */
  protected readonly showHideDisclaimer =
    this.common.getFeatureRuleByKey('commonRule_enableOctopusCardReportLost') &&
    this.cards.some(isTransitCard);
  /** Waits for the customer while the consent sheet is open. */
  protected consent?: Subscriber<readonly string[]>;
  /**
   * Ids still ticked on the consent sheet. The sheet's button is disabled while this is empty, so
   * agreeing means agreeing to at least one card. Closing the sheet completes the request without
   * any ids.
   */
  protected agreed: readonly string[] = [];
  protected error = '';
  /** All of them, by the bank's word. */
  protected areBlocked = false;

  protected goMoreCardSelection(): void {
    this.animation.routingService('backward', '', '');
  }

  /**
   * The link from the texts comes first. The one in the settings serves when that is missing or
   * empty.
   */
  protected showPDF({ Lbl_ReportLost_Octopus_Card_TermsCondtions_Link: link }: Content['ReportLost_400']) {
    this.common.openInBrowser(link || settings.links.reportLostTerms);
  }

  /**
   * An outcome is told, shown as an error or answered by going back to the list. One of another
   * kind than the three handled here leaves the screen as it is, ready for another tap.
   */
  protected reportLostCards({ Err_NotBlocked, Txt_WhereToLook }: Content['ReportLost_400']): void {
    const ids = this.cards.map(({ cardCloakNumber }) => cardCloakNumber);
    // Nothing opens until the service subscribes. Setting the subscriber is what opens the sheet,
    // and the teardown clears it again. So the sheet closes when the request completes or is
    // unsubscribed, not by the emitted ids themselves.
    const askConsent = () =>
      new Observable<readonly string[]>((consent) => {
        // Each request starts with all cards ticked, whatever was unticked on an earlier sheet.
        this.agreed = ids;
        this.consent = consent;
        return () => (this.consent = undefined);
      });
    // Takes away the message and the call line of the last try before a new one starts.
    this.error = '';
    this.order.send(this.service.block(this.cards, askConsent, Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'done') this.tell(outcome.reply);
      if (outcome.kind === 'refused') {
        // The bank's no holds for every card. Without its word, he may try again here.
        if (outcome.why.kind === 'no') this.tell({ results: [] });
        else this.error = Err_NotBlocked;
      }
      // The list says which are blocked by now.
      if (outcome.kind === 'unknown')
        this.animation.routingService('backward', '', steps.report.choose, { replaceUrl: true });
    });
  }

  /** Those that are not blocked have a screen of their own. */
  private tell(reply: CardResults): void {
    // Stored in the visit before either way of showing it, since both the results in place and the
    // result screen come after this point.
    this.state.results = sortOut(this.cards, reply);
    this.areBlocked = this.state.results.notDone.length === 0;
    // With two cards sent and one in notDone, this goes on to the result screen. The review's
    // place in the history is taken over, so that going back doesn't lead to an order already
    // sent.
    if (!this.areBlocked)
      this.animation.routingService('forward', '', steps.report.result, { replaceUrl: true });
  }
}
