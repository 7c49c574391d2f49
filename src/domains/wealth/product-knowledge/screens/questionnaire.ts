/*
 * Lets the customer edit the list of products and sends it to the bank as a whole. Loading calls
 * begin, change takes over what KnownProducts emits, and save first checks with missingIn whether
 * he still lacks what he wanted to buy. If so, a sheet opens and nothing is sent; from there
 * learnMore can take him to the funds, with his answers kept in kneRoad.state until begin picks
 * them up. The Submission in that state tells by isBusy that a save is under way, which fixes the
 * list and stops him from leaving.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { type KneProductEntry, KneService, missingIn } from '../kne-service';
import { KnownProducts } from '../parts/known-products';
import { fundSearch, kneRoad } from '../road';
import { tellCancel, tellQuestionnaire } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The customer says of each kind of product how he knows it, and how often he has traded in it. */
@Component({
  selector: 'kne-questionnaire',
  imports: [AsyncPipe, controls, KnownProducts],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="leave()" />
        <main class="page-body">
          @if (loading.value) {
            <p>{{ texts.Txt_Intro }}</p>
            <known-products
              [products]="products"
              [isFixed]="saving.isBusy"
              (productsChange)="change($event)"
            />
          } @else {
            <loading-state [of]="loading" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <notice-box kind="bad" [text]="error" />
          <zorv-button
            [text]="texts.Btn_Save"
            [disabled]="!hasChanged"
            [spinnerBtn]="saving.isBusy"
            (onTapEmitter)="save(texts)"
          />
          <button type="button" class="button button-quiet" [disabled]="saving.isBusy" (click)="leave()">
            {{ texts.Btn_Cancel }}
          </button>
        </div>
        <question-sheet
          [status]="isLeaving"
          [title]="texts.Hdr_Leave"
          [text]="texts.Txt_Leave"
          [yesText]="texts.Btn_Leave"
          [noText]="texts.Btn_Stay"
          (yes)="goBack()"
          (no)="isLeaving = false"
        />
        <question-sheet
          [status]="isStopped"
          [title]="state.isBuyingFund ? texts.Hdr_SelectedMF_Header : texts.Hdr_MFNotSelected_Header"
          [text]="
            state.isBuyingFund
              ? texts.Txt_SelectedMF_Text
              : fillIn(texts.Txt_MFNotSelected_Text, { product: missing?.productCategoryDescription })
          "
          [yesText]="state.isBuyingFund ? texts.Btn_SelectedMF_LearnMore : ''"
          [noText]="state.isBuyingFund ? texts.Link_SelectedMF_Close : texts.Link_MFNotSelected_Close"
          (yes)="learnMore()"
          (no)="isStopped = false"
        />
      </zorv-page>
    }
  `,
})
export class KneQuestionnaireComponent {
  private readonly service = inject(KneService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  protected readonly state = kneRoad.state;
  protected readonly texts$ = loadTexts('kne200Content');
  protected readonly fillIn = fillIn;
  protected readonly saving = this.state.saving;
  protected products: readonly KneProductEntry[] = [];
  /**
   * tap runs begin before the value reaches Loading, so products is already filled when the
   * template sees loading.value and draws the list.
   */
  protected readonly loading = new Loading(() =>
    this.service.products().pipe(tap((products) => this.begin(products))),
  );
  /**
   * Enables the save button and makes leave ask first. Nothing is compared: an answer set back to
   * what it was still counts as changed.
   */
  protected hasChanged = false;
  protected isLeaving = false;
  /** What the customer wanted to buy, and has not said that he knows. */
  protected missing?: KneProductEntry;
  protected isStopped = false;
  protected error = '';

  private begin(products: readonly KneProductEntry[]): void {
    const { answered } = this.state;
    // Answers kept by learnMore win over the bank's list. They had been changed before he left,
    // since the save button needs that, so hasChanged starts true and he can save at once.
    this.products = answered ?? products;
    this.hasChanged = answered !== undefined;
    // Used once: a later load without a new learnMore starts from the bank's list.
    this.state.answered = undefined;
    // The bank has said how things stand, so they can be changed again.
    this.saving.renew();
    // Judged by the bank's list, not by the kept answers: without a flag at the bank he counts as
    // creating his profile, even when his kept answers have some.
    tellQuestionnaire(this.analytics, !products.some(({ knowledgeFlag }) => knowledgeFlag));
  }

  protected change(products: readonly KneProductEntry[]): void {
    this.products = products;
    this.hasChanged = true;
  }

  /** Among the funds he finds what they are, and comes back from there. */
  protected learnMore(): void {
    this.isStopped = false;
    this.state.answered = this.products;
    this.wayBack.leadOn(fundSearch);
  }

  protected leave(): void {
    // The bank's word leads back by itself: twice would be too far.
    if (this.saving.isBusy) return;
    // Told before the question is asked, so it counts even if he then stays.
    tellCancel(this.analytics);
    if (this.hasChanged) this.isLeaving = true;
    else this.goBack();
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  protected save(texts: Texts['kne200Content']): void {
    this.error = '';
    // Checked against the list on the screen, not the one at the bank. The result also names the
    // product in the sheet when he isn't buying a fund.
    this.missing = missingIn(this.products, this.state);
    this.isStopped = this.missing !== undefined;
    if (this.isStopped) return;
    // A refusal keeps him here with a reason, or with Err_Refused where reasonIn finds none. Both
    // done and unknown lead back, but unknown leaves KNEValid as it was.
    this.saving.send(this.service.update(this.products, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Refused;
      // takeEntry reads KNEValid from the store at the first entry of a visit and not again, so it
      // stays cleared for the rest of it.
      if (outcome.kind === 'done') this.state.KNEValid = undefined;
      if (outcome.kind === 'done' || outcome.kind === 'unknown') this.goBack();
    });
  }
}
