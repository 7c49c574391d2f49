import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { reasonIn } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { isExplained, type KneProductEntry, type KneProfile, KneService, missingIn } from '../kne-service';
import { kneRoad } from '../road';
import { tellCancel, tellQuestionnaire } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The customer says of each kind of product how he knows it, and how often he has traded in it. */
@Component({
  selector: 'kne-questionnaire',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Page" (back)="leave()" />
        <main class="page-body">
          @if (loading.value; as profile) {
            <p>{{ texts.Txt_Intro }}</p>
            <div class="card">
              @for (product of products; track product.productCode) {
                <button type="button" list-row [disabled]="saving.isBusy" (click)="onUpdate(product)">
                  {{ product.productCategoryDescription }}
                  @if (product.knowledgeFlag) {
                    <small>{{ product.sourceOfKnowledgeText }}</small>
                    <small>{{ countOf(product, texts) }}</small>
                  } @else {
                    <small>{{ texts.Txt_Unknown }}</small>
                  }
                </button>
              }
            </div>
            <zorv-bottomsheet [status]="isEditing" (resetContent)="isEditing = false">
              @if (edited; as product) {
                <h2>{{ product.productCategoryDescription }}</h2>
                <zorv-custom-select
                  [desc]="texts.Lbl_Source"
                  [options]="sourcesIn(profile)"
                  [chosen]="product.sourceOfKnowledge"
                  (newValue)="selectSource(profile, $event)"
                />
                <zorv-mdTextBox
                  valueType="number"
                  [maxlength]="4"
                  [labelText]="texts.Lbl_Transactions"
                  [value]="product.transactionCount ? '' + product.transactionCount : ''"
                  (onChangeEmitter)="change({ transactionCount: +$event })"
                />
                <zorv-button
                  [text]="texts.Btn_Apply"
                  [disabled]="!isExplained(product)"
                  (onTapEmitter)="keep({ knowledgeFlag: true })"
                />
                @if (product.knowledgeFlag) {
                  <zorv-button quiet [text]="texts.Btn_Unknown" (onTapEmitter)="keep(unknown)" />
                }
              }
            </zorv-bottomsheet>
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
          [title]="texts.Hdr_MFNotSelected_Header"
          [text]="
            fillIn(texts.Txt_MFNotSelected_Text, { product: missing?.productCategoryDescription ?? '' })
          "
          [noText]="texts.Link_MFNotSelected_Close"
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
  private readonly state = kneRoad.state;
  protected readonly texts$ = loadTexts('kne200Content');
  protected readonly fillIn = fillIn;
  protected readonly isExplained = isExplained;
  protected readonly saving = this.state.saving;
  protected readonly unknown = {
    knowledgeFlag: false,
    sourceOfKnowledge: '',
    sourceOfKnowledgeText: '',
    transactionCount: 0,
  };
  protected products: readonly KneProductEntry[] = [];
  protected readonly loading = new Loading(() =>
    this.service.profile().pipe(tap((profile) => this.begin(profile))),
  );
  protected hasChanged = false;
  /** Stays while its sheet sinks. */
  protected edited?: KneProductEntry;
  protected isEditing = false;
  protected isLeaving = false;
  /** What the customer wanted to buy, and has not said that he knows. */
  protected missing?: KneProductEntry;
  protected isStopped = false;
  protected error = '';

  private begin({ products }: KneProfile): void {
    this.products = products;
    // The bank has said how things stand, so they can be changed again.
    this.saving.renew();
    tellQuestionnaire(this.analytics, !products.some(({ knowledgeFlag }) => knowledgeFlag));
  }

  protected countOf(
    { transactionCount }: KneProductEntry,
    { Txt_Transactions }: Texts['kne200Content'],
  ): string {
    return fillIn(Txt_Transactions, { count: String(transactionCount) });
  }

  protected sourcesIn({ sourceOfKnowledge }: KneProfile) {
    return sourceOfKnowledge.map(({ id, text }) => ({ value: id, label: text }));
  }

  protected onUpdate(product: KneProductEntry): void {
    this.edited = product;
    this.isEditing = true;
  }

  protected selectSource({ sourceOfKnowledge }: KneProfile, id: string): void {
    const sourceOfKnowledgeText = sourceOfKnowledge.find((source) => source.id === id)?.text ?? '';
    this.change({ sourceOfKnowledge: id, sourceOfKnowledgeText });
  }

  protected change(values: Partial<KneProductEntry>): void {
    if (this.edited) this.edited = { ...this.edited, ...values };
  }

  protected keep(values: Partial<KneProductEntry>): void {
    this.change(values);
    const { edited } = this;
    this.products = this.products.map((one) => (one.productCode === edited?.productCode ? edited : one));
    this.hasChanged = true;
    this.isEditing = false;
  }

  protected leave(): void {
    tellCancel(this.analytics);
    if (this.hasChanged) this.isLeaving = true;
    else this.goBack();
  }

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }

  protected save(texts: Texts['kne200Content']): void {
    this.error = '';
    this.missing = missingIn(this.products, this.state);
    this.isStopped = this.missing !== undefined;
    if (this.isStopped) return;
    this.saving.send(this.service.update(this.products, texts.Txt_WhereToLook)).subscribe((outcome) => {
      if (outcome.kind === 'refused') this.error = reasonIn(outcome.why, texts) ?? texts.Err_Refused;
      if (outcome.kind === 'done') this.state.KNEValid = undefined;
      if (outcome.kind === 'done' || outcome.kind === 'unknown') this.goBack();
    });
  }
}
