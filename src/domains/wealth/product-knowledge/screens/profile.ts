/*
 * Shows by tier what the customer knows, and lets him go on to the questionnaire, back to where he
 * came from, or on with a waiting challenge. The products come from KneService; what must outlive
 * the screen is in kneRoad.state, which takeEntry fills and the questionnaire also changes. Three
 * things decide which buttons show: whether a product has its knowledgeFlag, whether contextId is
 * set, and whether a save was done before the screen was made.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { filterTierProducts, type KneProductEntry, KneService, missingIn } from '../kne-service';
import { kneRoad, steps } from '../road';
import { tellAction } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The products that the customer knows, the simple ones first. */
@Component({
  selector: 'kne-profile',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @let products = loading.value;
      @let isKnowing = !!products && knowsAny(products);
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="wayBack.leave()" />
        <main class="page-body">
          <notice-box [text]="isSaved ? texts.Txt_Saved : ''" />
          @if (products) {
            @let missing = missingIn(products, state);
            <notice-box
              kind="warn"
              [text]="
                missing ? fillIn(texts.Txt_Missing, { product: missing.productCategoryDescription }) : ''
              "
            />
            @for (tier of tiers; track tier.id) {
              @let known = filterTierProducts(products, tier.id);
              @if (known.length) {
                <h2>{{ texts[tier.title] }}</h2>
                <div class="card">
                  @for (product of known; track product.productCategory) {
                    <div list-row icon="tick">{{ product.productCategoryDescription }}</div>
                  }
                </div>
              }
            }
            @if (isKnowing) {
              <p>{{ texts.Txt_KnEProfile_Notification }}</p>
            } @else {
              <h2>{{ texts.Hdr_None }}</h2>
              <p>{{ texts.Txt_None }}</p>
            }
          } @else {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
          <notice-box kind="bad" [text]="error" />
        </main>
        @if (products) {
          <div class="page-actions">
            @if (isKnowing && state.contextId) {
              <zorv-button
                [text]="texts.Btn_HandOver"
                [spinnerBtn]="isHandingOver"
                (onTapEmitter)="triggerActionChallenge(texts)"
              />
            } @else if (isSaved) {
              <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="finish()" />
            }
            <zorv-button
              [quiet]="isSaved || (isKnowing && !!state.contextId)"
              [text]="isKnowing ? texts.Btn_Update : texts.Btn_First"
              (onTapEmitter)="update()"
            />
          </div>
        }
      </zorv-page>
    }
  `,
})
export class KneProfileComponent {
  private readonly service = inject(KneService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('kne100Content');
  protected readonly filterTierProducts = filterTierProducts;
  protected readonly fillIn = fillIn;
  protected readonly missingIn = missingIn;
  protected readonly tiers = [
    { id: 'TIER1_NON_COMPLEX', title: 'Txt_KnEProfile_Tier1Products' },
    { id: 'TIER2_COMPLEX', title: 'Txt_KnEProfile_Tier2Products' },
  ] as const;
  /**
   * Must stand above isSaved, since fields are set from top to bottom and isSaved reads this one.
   */
  protected readonly state = kneRoad.state;
  /**
   * Taken once, when the screen is made. The questionnaire renews the same Submission when its
   * products load, which doesn't change the value here.
   */
  protected readonly isSaved = this.state.saving.isDone;
  protected readonly loading = new Loading(() => this.service.products());
  protected isHandingOver = false;
  protected error = '';

  /**
   * An empty list gives false, like one without any flag; the screen then shows Hdr_None and
   * offers Btn_First in place of Btn_Update.
   */
  protected knowsAny(products: readonly KneProductEntry[]): boolean {
    return products.some(({ knowledgeFlag }) => knowledgeFlag);
  }

  protected finish(): void {
    tellAction(this.analytics, 'kneProfile100Done');
    this.wayBack.leave();
  }

  /**
   * The challenge stays in the state, so that it can still be handed over after the questionnaire.
   */
  protected update(): void {
    tellAction(this.analytics, 'kneProfile100Update');
    this.animation.routingService('forward', '', steps.questionnaire);
  }

  /**
   * The whole state goes along as the Challenge, with its contextId and kneTQFlow. The template
   * offers this only when a product is known and a contextId is set.
   */
  protected triggerActionChallenge({ Err_HandOver }: Texts['kne100Content']): void {
    tellAction(this.analytics, 'kneProfile100HandOver');
    this.isHandingOver = true;
    this.error = '';
    // finalize runs on success, on failure and when the screen is destroyed, so the spinner can't
    // stay on. Leaving before the answer ends the subscription: next doesn't run then, and
    // contextId remains in the state.
    this.service
      .triggerActionChallenge(this.state)
      .pipe(
        finalize(() => (this.isHandingOver = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // With contextId empty the handover button goes, and Btn_Done takes its place if isSaved.
        // The old id is still in the taken set, so takeEntry doesn't bring the same challenge back
        // from the address.
        next: () => Object.assign(this.state, { kneTQFlow: '', contextId: '' }),
        error: () => (this.error = Err_HandOver),
      });
  }
}
