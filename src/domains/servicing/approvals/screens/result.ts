/*
 * Tells the customer what came of his approval or refusal. The decision isn't passed by the route:
 * the review screen leaves it in cornerVisit.state before it sends, and this screen reads it once
 * while it is built. Heading, text, reference and the offer of a chat all follow from it, and
 * without it the template draws nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { chat } from '#domains/information/help/public';
import { AccountSummary } from '../account-summary';
import { cornerVisit } from '../corner';
import { referenceOf } from '../items';
import { tags } from '../tags';
import { loadTexts, type Texts, withDescription } from '../texts';

/** The bank has taken the decision. */
@Component({
  selector: 'approval-result',
  imports: [AsyncPipe, controls],
  template: `
    @if (decided && (texts$ | async); as texts) {
      <zorv-page>
        <main class="page-body">
          <result-message
            [title]="headingOf(texts)"
            [text]="
              decided.isApproved
                ? fillIn(texts.Txt_Approved, { description })
                : texts.Lbl_AppvlMgr_FT_LveComment
            "
          >
            <p>{{ texts.Lbl_Refno_Desc }}{{ referenceOf(decided.item) }}</p>
          </result-message>
          @if (hasQuestions && (managerIsThere$ | async)) {
            <div class="card">
              <button type="button" list-row icon="help" (click)="chatWithRM()">
                {{ texts.Btn_ChatWithRM }}
                @if (decided.isApproved) {
                  <small>{{ texts.Txt_ChatWithRM }}</small>
                }
              </button>
            </div>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="back()" />
          <button type="button" class="button button-quiet" (click)="summary.redirectAccountSumamry()">
            {{ texts.Btn_Accounts }}
          </button>
        </div>
      </zorv-page>
    }
  `,
})
export class ApprovalResult {
  private readonly animation = inject(AnimationService);
  private readonly wayBack = inject(WayBack);
  readonly summary = inject(AccountSummary);
  readonly texts$ = loadTexts();
  readonly fillIn = fillIn;
  readonly referenceOf = referenceOf;
  /**
   * Read once and not followed, so it has to be in the visit's state before this screen is built.
   */
  readonly decided = cornerVisit.state.decided;
  /**
   * The template puts it into the approval text, and headingOf into the heading for a refusal.
   * Empty where there is no decision, so that building the screen doesn't fail.
   */
  readonly description = this.decided?.item.transaction.transactionDescription ?? '';

  /** Whoever has declined, or will pay for a while, may have questions. */
  readonly hasQuestions = !this.decided?.isApproved || this.decided.item.productReference === 'IPP';
  readonly managerIsThere$ = inject(ManagerChat).isThere$;

  /**
   * Fields are set before the body runs, so the description is ready here. The page load is
   * reported once for each time the screen is built, without waiting for the texts.
   */
  constructor() {
    const detail = this.decided?.isApproved ? 'Approve' : 'Decline';
    inject(AnalyticsEngine).triggerSiteCatalyst('PAGELOAD', tags.completed(this.description, detail));
  }

  /**
   * A refusal comes first, whatever the product: with a text "Declined: {item}" and the
   * description "Bond" it reads "Declined: Bond". Among approvals, "IPP" has a heading of its own
   * and the others share one.
   */
  headingOf(texts: Texts): string {
    if (!this.decided?.isApproved) return withDescription(texts.Txt_AppvlMgrReqDecd, this.description);
    return this.decided.item.productReference === 'IPP'
      ? texts.Txt_AppvlMgrReqDecd_IPP
      : texts.Lbl_Success_Hdr;
  }

  chatWithRM(): void {
    this.wayBack.leadOn(chat);
  }

  back(): void {
    this.animation.routingService('backward', '', '');
  }
}
