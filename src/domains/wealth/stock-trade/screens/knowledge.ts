/*
 * Takes the customer's word on which harder products he knows and where that knowledge comes from,
 * then stores it on his account so that a halted order can go on. The products he must know are
 * read from the error code in the address. The ticks, the source and that list together decide
 * whether the button works and whether he is told that he can't buy. The order itself is shared
 * with the order screen through purchaseRoad.state. After a successful save this screen marks that
 * order as resumed and steps back, and the order screen then asks for the review by itself.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { screenSubmission } from '#core/step-up/submission';
import { StockAgreementsApi } from '../../shared/stock-agreements-api';
import type { DerivativeKnowledge } from '../../shared/stock-records';
import { unknownProducts } from '../order';
import { purchaseRoad } from '../road';
import { tradeTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

type Product = DerivativeKnowledge['products'][number];

/** What the customer says to know of products that are harder to judge than a share. His order then goes on. */
@Component({
  selector: 'stock-knowledge',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" [attr.inert]="saving.isBusy ? '' : null" />
        <main class="page-body" [attr.inert]="saving.isBusy ? '' : null">
          <p>{{ texts.Txt_Why }}</p>
          <fieldset class="card">
            <legend>{{ texts.Lbl_Products }}</legend>
            @for (product of products; track product) {
              <label>
                <input
                  type="checkbox"
                  class="tick-box"
                  [checked]="known.includes(product)"
                  (change)="turn(product)"
                />
                <span>
                  {{ texts.Products[product].Name }}
                  <small>{{ texts.Products[product].About }}</small>
                </span>
              </label>
            }
            <label>
              <input
                #neither
                type="checkbox"
                class="tick-box"
                [checked]="knowsNeither"
                (change)="turnNeither(neither.checked)"
              />
              {{ texts.Txt_Neither }}
            </label>
          </fieldset>
          <notice-box kind="warn" [text]="lacksKnowledge ? texts.Txt_CannotBuy : ''" />
          @if (known.length) {
            <fieldset class="card">
              <legend>{{ texts.Lbl_Source }}</legend>
              @for (one of sources; track one) {
                <label>
                  <input
                    type="radio"
                    class="tick-box"
                    name="source"
                    [checked]="source === one"
                    (change)="source = one"
                  />
                  {{ texts.Sources[one] }}
                </label>
              }
            </fieldset>
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Submit"
            [disabled]="!canSubmit"
            [spinnerBtn]="saving.isBusy"
            (onTapEmitter)="submit(texts)"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    legend {
      font-weight: 600;
    }

    label {
      align-items: start;
      padding-top: var(--space-4);
    }

    small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class StockKnowledge {
  private readonly animation = inject(AnimationService);
  private readonly order = purchaseRoad.state;
  private readonly stocks = inject(StockAgreementsApi);
  private readonly tags = tradeTags();
  private readonly wayBack = inject(WayBack);
  /**
   * Read once from the route's snapshot when the screen is created, so a later change of the query
   * parameter isn't noticed. Without an error code the lookup gets an empty string.
   */
  private readonly missing = unknownProducts(
    inject(ActivatedRoute).snapshot.queryParamMap.get('errorCode') ?? '',
  );
  protected readonly texts$ = loadTexts('TradeNow400');
  protected readonly products: readonly Product[] = ['ETF', 'STRUCTURE'];
  protected readonly sources = ['TRAINING', 'WORK', 'TRADING'] as const;
  protected readonly saving = screenSubmission();
  protected known: readonly Product[] = [];
  protected knowsNeither = false;
  protected source?: DerivativeKnowledge['sourceOfDerivative'];
  protected error = '';

  constructor() {
    this.tags.open('trade-now-400');
  }

  /** All that the bank has asked for, and how he knows it. */
  protected get canSubmit(): boolean {
    // The length check matters because every() is true for an empty list: without it, choosing a
    // source alone would enable the button when no product is asked for. If only ETF is missing,
    // ticking ETF and a source is enough; ticking STRUCTURE alone is not.
    const { missing, known, source } = this;
    return missing.length > 0 && source !== undefined && missing.every((one) => known.includes(one));
  }

  /** He has said all, and what he wants to buy isn't among it. */
  protected get lacksKnowledge(): boolean {
    // The warning waits for a source as well as a product, so it doesn't flash up while he is
    // still filling in the form. Ticking neither counts as a complete answer at once.
    return this.knowsNeither || (this.known.length > 0 && this.source !== undefined && !this.canSubmit);
  }

  protected turn(product: Product): void {
    this.knowsNeither = false;
    // Flips one product and leaves the other as it was. With STRUCTURE known, turning ETF gives
    // true for both and the result is ETF, STRUCTURE; turning ETF again leaves STRUCTURE.
    // Filtering the fixed list keeps its order and makes a new array rather than changing the old
    // one.
    this.known = this.products.filter((one) => this.known.includes(one) !== (one === product));
  }

  protected turnNeither(knowsNeither: boolean): void {
    this.knowsNeither = knowsNeither;
    // Neither and a ticked product exclude each other, here as in turn(). The source stays chosen
    // though its fieldset is hidden while nothing is known.
    if (knowsNeither) this.known = [];
  }

  protected submit(texts: Texts['TradeNow400']): void {
    const { known: products, source: sourceOfDerivative } = this;
    const { account } = this.order;
    // Both are optional in their types, and the request needs both. Without an account in the
    // shared order nothing is sent and no message appears.
    if (!account || !sourceOfDerivative) return;
    this.tags.saveKnowledge();
    this.error = '';
    const plan = this.stocks.updateKnowledgeAndExperience(account.accountId, {
      sourceOfDerivative,
      products,
    });
    this.saving.send(plan).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // Must be set before leaving: the order screen reads this flag once its form has loaded,
        // and sends the order for review without another tap.
        this.order.isResumed = true;
        this.animation.routingService('backward', '', '');
      }
      // With the outcome unknown he isn't kept here to submit again, but led home.
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      // A refusal keeps him here with his answers intact. The general save message stands in when
      // the texts hold no reason for this failure.
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Save;
    });
  }
}
