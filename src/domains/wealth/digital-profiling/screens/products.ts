/*
 * Lets the customer edit a list of products, sends it to the bank, and ends either on a done
 * button or with a hand-over to the outside platform. Loading fills products, the two-way binding
 * on known-products replaces it with each edit, and goOn sends it as it stands at the tap. The
 * saving and contextId sit in the state shared through kneRoad, and between them they decide what
 * the button area shows. With a contextId, a finished save leads on to finish; without one, the
 * customer reads that his answers are saved.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import {
  filterTierProducts,
  type KneProductEntry,
  kneRoad,
  KneService,
  KnownProducts,
} from '../../product-knowledge/public';
import { clicks } from '../tags';
import { loadTexts, type Texts } from '../texts';

type PageTexts = Texts['kne_questionnaire'];

/** Which products the customer knows. Whom the outside platform for investments has sent goes back there. */
@Component({
  selector: 'product-knowledge',
  imports: [AsyncPipe, controls, KnownProducts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Products" (back)="backFunc()" />
        <main class="page-body">
          @if (loading.value) {
            <p>{{ texts.Txt_Products }}</p>
            <known-products [(products)]="products" [isFixed]="saving.isBusy || saving.isSpent" />
          } @else {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          @if (hasSaved) {
            <notice-box [text]="texts.Txt_Saved" />
            <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="wayBack.leave()" />
          } @else if (loading.value && knowsSimpleOnes) {
            <zorv-button
              [text]="
                saving.isSpent
                  ? texts.Btn_HandOver
                  : hasKNFiTem
                    ? texts.Txt_KnEProfile_Update
                    : texts.Txt_Aria_Next
              "
              [spinnerBtn]="saving.isBusy || isHandingOver"
              (onTapEmitter)="goOn(texts)"
            />
          }
        </div>
      </zorv-page>
    }
  `,
})
export class ProductKnowledge {
  private readonly service = inject(KneService);
  protected readonly wayBack = inject(WayBack);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly destroyRef = inject(DestroyRef);
  private readonly state = kneRoad.state;
  protected readonly texts$ = loadTexts('kne_questionnaire');
  protected readonly saving = this.state.saving;
  protected products: readonly KneProductEntry[] = [];
  /** He has told of some before. */
  protected hasKNFiTem = false;
  protected readonly loading = new Loading(() =>
    this.service.products().pipe(
      tap((products) => {
        this.products = products;
        // Taken from the loaded list and not from later edits, so the button's wording doesn't
        // switch between next and update while the customer ticks products.
        this.hasKNFiTem = products.some(({ knowledgeFlag }) => knowledgeFlag);
        // The bank has said how things stand, so they can be changed again.
        this.saving.renew();
      }),
    ),
  );
  protected isHandingOver = false;
  protected error = '';

  /**
   * Worked out anew from the current list. The list is empty until loaded, and as long as the
   * filter leaves no entry the template offers no button to go on.
   */
  protected get knowsSimpleOnes(): boolean {
    return filterTierProducts(this.products, 'TIER1_NON_COMPLEX').length > 0;
  }

  /** Nobody waits for his answers, so he reads here that the bank has them. */
  protected get hasSaved(): boolean {
    // With a contextId the button stays instead, since the hand-over is still to come.
    return this.saving.isDone && !this.state.contextId;
  }

  protected backFunc(): void {
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.productsBack);
    this.wayBack.leave();
  }

  protected goOn(texts: PageTexts): void {
    this.error = '';
    // A spent saving is not sent a second time. A tap then repeats the hand-over alone, which is
    // how the customer tries again after Err_HandOver.
    if (this.saving.isSpent) return this.finish(texts);
    this.analytics.triggerSiteCatalyst('ACTION', ...clicks.productsNext);
    // A refusal keeps him here with a reason, or with Err_Refused where reasonIn finds none. An
    // unknown outcome takes him away without a message from this screen.
    this.saving.send(this.service.update(this.products, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Refused;
      if (outcome.kind === 'done') this.finish(texts);
      if (outcome.kind === 'unknown') this.wayBack.leave();
    });
  }

  private finish({ Err_HandOver }: PageTexts): void {
    if (!this.state.contextId) return;
    // Turns the spinner on for the hand-over. The finalize below turns it off after success, after
    // an error, and when the screen is destroyed midway.
    this.isHandingOver = true;
    this.service
      .triggerActionChallenge(this.state)
      .pipe(
        finalize(() => (this.isHandingOver = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        // Reached on success alone: after an error the context stays in the state, so that the
        // hand-over can be repeated with it.
        next: () => Object.assign(this.state, { kneTQFlow: '', contextId: '' }),
        error: () => (this.error = Err_HandOver),
      });
  }
}
