/*
 * Shows what will be bought and sends the order, using what the earlier screens left in
 * travelCoverRoad.state. buy hands the purchase to state.order and acts on the outcome: done leads
 * to the result, unknown leaves for home, and refused stays here with a reason. After a refusal
 * the sources are loaded again and the earlier choice is looked up among them. Without a source
 * the Buy button is disabled.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { joined } from '#base/text';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { DirectAsiaService } from '../direct-asia-service';
import { TravelCoverExit } from '../exit';
import { CoverSummary } from '../parts/cover-summary';
import { SourceLine } from '../parts/source-line';
import { getPaymentOptions } from '../payment';
import { coverIn, steps, travelCoverRoad } from '../road';
import { loadTexts, type Texts } from '../texts';
import { othersIn, type Traveller } from '../travellers';

/** The last look: what is insured, what it costs, and what pays it. */
@Component({
  selector: 'review-travel-cover',
  imports: [AsyncPipe, controls, CoverSummary, SourceLine],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" />
        <main class="page-body">
          <div class="card">
            <div list-row>
              <small>{{ texts.Txt_TravelIns_AmountPayable }}</small>
              <strong>{{ payable(texts) }}</strong>
            </div>
            <button type="button" list-row (click)="backBtnPressed()">
              <small>{{ texts.Lbl_From }}</small>
              @if (state.source && state.payment) {
                <source-line [source]="state.source" [method]="state.payment.method" />
              } @else {
                {{ (ofTravellers$ | async)?.Hdr_Payment }}
              }
            </button>
          </div>
          <cover-summary />
          @if (others.length && (ofTravellers$ | async); as words) {
            <card-section [title]="words.Hdr_Others">
              @for (one of others; track one) {
                <div list-row>
                  {{ one.firstName }} {{ one.lastName }}
                  <small>{{ factsOf(one, words) }}</small>
                </div>
              }
            </card-section>
          }
          <p>{{ texts.Txt_Agree }}</p>
          <button type="button" class="link" (click)="common.openInBrowser(texts.Url_Terms)">
            {{ texts.Lnk_Terms }}
          </button>
          @if (failure$ | async; as failure) {
            <notice-box
              kind="bad"
              [title]="error && failure.Txt_Policy_Issuance_Unsuccessful"
              [text]="error === unexplained ? failure.Txt_Policy_Issuance_Content_Unsuccessful : error"
            />
          }
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_Buy"
            [disabled]="!state.source"
            [spinnerBtn]="state.order.isBusy"
            (onTapEmitter)="buy(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class TravelCoverPaymentComponent {
  private readonly animation = inject(AnimationService);
  private readonly service = inject(DirectAsiaService);
  private readonly utils = inject(AppUtils);
  private readonly exit = inject(TravelCoverExit);
  protected readonly common = inject(CommonService);
  protected readonly texts$ = loadTexts('da600');
  protected readonly state = travelCoverRoad.state;
  protected readonly failure$ = loadTexts('da900');
  /**
   * Stands in error for a refusal without a text of its own. The template compares with it and
   * shows the general wording from failure$, which is loaded separately.
   */
  protected readonly unexplained = 'unexplained';
  protected readonly ofTravellers$ = loadTexts('da200');
  /**
   * Worked out once, so it has to stand below state.
   */
  protected readonly others = othersIn(this.state);
  protected error = '';

  protected payable({ Txt_paymethod_first, Txt_paymethod_last }: Texts['da600']): string {
    const { payment, premium, source } = this.state;
    const amount = this.utils.formatCurrencyHelper(this.utils.getLocalCurrency(), premium);
    // Points are named only while a source is chosen. If a refusal has taken the source away, the
    // plain amount is left.
    if (!source || payment?.method !== 'point') return amount;
    const points = this.utils.formatAmount(source.pointInfo?.redeemPoint, 0);
    return `${joined(' ', Txt_paymethod_first, points, Txt_paymethod_last)} - ${amount}`;
  }

  /** All that the insurer hears of him. */
  protected factsOf(
    { relationship, dob, idNumber, residentStatus, gender }: Traveller,
    words: Texts['da200'],
  ): string {
    const sex = gender && words[`Txt_${gender}`];
    // The check of identity numbers ignores case too, so one entered as s1234567d is shown as
    // S1234567D.
    const id = idNumber.toUpperCase();
    return joined(', ', relationship?.relationshipTypeName, showDay(dob), sex, id, residentStatus?.value);
  }

  /** To the choice of a card, if there was one, and else to the ways to pay. */
  protected backBtnPressed(): void {
    const { method, sources = [] } = this.state.payment ?? {};
    // A card out of two leads back to steps.source; a single card leads to the travellers. So does
    // a missing payment, whose sources count as an empty list.
    this.animation.returnTo(method !== 'account' && sources.length > 1 ? steps.source : steps.travellers);
  }

  protected buy(texts: Texts['da600']): void {
    // Taken at the tap. The answer to a refusal replaces state.payment, but payment here still
    // names the way that was chosen.
    const { isTravelling, premium, payment, source, order } = this.state;
    const cover = coverIn(this.state);
    // The button checks only the source; the other parts are checked here, before a purchase is
    // made up.
    if (!cover || !premium || !payment || !source) return;
    this.error = '';
    // The travellers come from othersIn and not from state.others, which may hold more than are
    // needed: with one other adult expected and two entered, only the first is sent.
    const purchase = this.service.purchase(
      {
        ...cover,
        isTravelling,
        travellers: othersIn(this.state),
        premiumAmount: premium,
        paymentMethod: payment.method,
        sourceAccountId: source.sourceAccountId,
      },
      texts.Txt_WhereToLook,
    );
    order.send(purchase).subscribe((outcome) => {
      if (outcome.kind === 'refused') {
        this.error = reasonIn(outcome.why, texts) ?? this.unexplained;
        // Asks for the same premium. If a hindrance comes instead of a list, found is empty, and
        // both payment and source end up undefined.
        travelCoverRoad.lookAgain(this.service.getSourceAccounts(premium), ({ found = [] }) => {
          // Has to be read before state.source is overwritten below.
          const id = this.state.source?.sourceAccountId;
          // The new list holds new objects, so the choice is found by method and id. If c1 was
          // chosen and only c2 is left among the cards, the card stays as the way to pay, but the
          // source becomes undefined and Buy is disabled.
          this.state.payment = getPaymentOptions(found).find(({ method }) => method === payment.method);
          this.state.source = this.state.payment?.sources.find((one) => one.sourceAccountId === id);
        });
      }
      // The result takes this screen's place in the history, so going back doesn't lead to an
      // order already carried out.
      if (outcome.kind === 'done')
        this.animation.routingService('forward', '', steps.result, { replaceUrl: true });
      // With the outcome open, the customer is led away from the Buy button instead of being left
      // to press it again.
      if (outcome.kind === 'unknown') this.exit.leave(home);
    });
  }
}
