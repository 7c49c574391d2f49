import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { FpsEddaAPIService } from '../fps-edda-api-service';
import { requestFor } from '../instruction-request';
import { frequencies, type Frequency, isCollected, never, type SourceAccount } from '../instructions';
import { eddaRoad, steps } from '../road';
import { tags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How much is collected at most, and from where: the last look at a new direct debit, and the change of an old one. */
@Component({
  selector: 'edda-review',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (words$ | async; as words) {
        <zorv-page>
          <page-header
            [title]="isEdit ? texts.Hdr_eDDA_RecapEdit_600_Edit : texts.Hdr_eDDA_RecapEdit_600"
          />
          <main class="page-body">
            <div class="card">
              <zorv-label-value
                [labelValue]="texts.Lbl_eDDA_RecapEdit_600_To"
                [contentValue]="state.entries.payeeMarchantName"
              />
              @if (state.entries.bankName) {
                <small>
                  {{ state.entries.bankName }} {{ state.entries.branchName }}
                  {{ state.entries.accountNumber }}
                </small>
              }
              <zorv-label-value
                [labelValue]="texts.Lbl_eDDA_RecapEdit_600_ReferenceNum"
                [contentValue]="state.entries.refNumber"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_eDDA_RecapEdit_600_EndOn"
                [contentValue]="
                  state.entries.endOn === never
                    ? texts.Txt_eDDA_RecapEdit_600_Never
                    : showDay(state.entries.endOn, 'DD MMM YYYY')
                "
              />
            </div>
            @if (sources.value; as sources) {
              @if (sources.length) {
                <div class="card">
                  <button
                    type="button"
                    list-row
                    [disabled]="sources.length === 1 && !!source"
                    (click)="openList = 'sources'"
                  >
                    <small>{{ texts.Lbl_eDDA_RecapEdit_600_From }}</small>
                    @if (source) {
                      {{ source.name }} {{ source.acctNumber }}
                      <small>{{ available(source, texts) }}</small>
                    } @else {
                      {{ texts.Txt_eDDA_RecapEdit_600_Choose }}
                    }
                  </button>
                </div>
              } @else {
                <notice-box kind="bad" [text]="texts.Err_eDDA_RecapEdit_600_NoAccount" />
              }
              @if (source && !isCollected(source)) {
                <notice-box kind="bad" [text]="texts.Err_eDDA_RecapEdit_600_Currency" />
              } @else if (source) {
                <div>
                  <zorv-textbox
                    valueType="amount"
                    [labelText]="texts.Lbl_eDDA_RecapEdit_600_Maxamt"
                    [currencySymbol]="source.currencyCode"
                    [value]="typed"
                    (onChangeEmitter)="onChangeValue($event)"
                  />
                  <small>{{ texts.Txt_eDDA_RecapEdit_600_Tooltip }}</small>
                </div>
                <div class="card">
                  <button type="button" list-row (click)="openList = 'frequencies'">
                    <small>{{ texts.Lbl_eDDA_RecapEdit_600_Frequency }}</small>
                    {{ words.Txt_Frequencies[state.entries.frequency] }}
                  </button>
                </div>
              }
            } @else {
              <loading-state [of]="sources" [failure]="texts.Err_eDDA_RecapEdit_600_Accounts" />
            }
          </main>
          <div class="page-actions">
            <zorv-button
              [text]="isEdit ? texts.Lbl_eDDA_RecapEdit_600_Save : texts.Lbl_eDDA_RecapEdit_600_Confirm"
              [disabled]="!canConfirm"
              [spinnerBtn]="state.request.isBusy"
              (onTapEmitter)="addInstruction(words.Txt_WhereToLook)"
            />
            <button type="button" class="link" [disabled]="state.request.isBusy" (click)="close()">
              {{ texts.Lbl_eDDA_RecapEdit_600_Close }}
            </button>
          </div>
          <zorv-bottomsheet [status]="openList === 'sources'" (resetContent)="openList = undefined">
            <h2>{{ texts.Lbl_eDDA_RecapEdit_600_From }}</h2>
            <div>
              @for (one of sources.value; track one.acctId) {
                <button
                  type="button"
                  list-row
                  [attr.aria-current]="one === source || null"
                  (click)="setSelectedSourceAc(one)"
                >
                  {{ one.name }} {{ one.acctNumber }}
                  <small>{{ available(one, texts) }}</small>
                </button>
              }
            </div>
          </zorv-bottomsheet>
          <zorv-bottomsheet [status]="openList === 'frequencies'" (resetContent)="openList = undefined">
            <h2>{{ texts.Lbl_eDDA_RecapEdit_600_Frequency }}</h2>
            <div>
              @for (one of frequencies; track one) {
                <button
                  type="button"
                  list-row
                  [attr.aria-current]="one === state.entries.frequency || null"
                  (click)="selectOptionfrequencyBS(one)"
                >
                  {{ words.Txt_Frequencies[one] }}
                </button>
              }
            </div>
          </zorv-bottomsheet>
        </zorv-page>
      }
    }
  `,
  styles: `
    [aria-current] {
      color: var(--action);
      font-weight: 600;
    }
  `,
})
export class ReviewInstruction {
  private readonly service = inject(FpsEddaAPIService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  protected readonly animation = inject(AnimationService);

  protected readonly texts$ = loadTexts('edda_recapedit_600');
  protected readonly words$ = loadTexts('edda_words');
  protected readonly frequencies = frequencies;
  protected readonly never = never;
  protected readonly showDay = showDay;
  protected readonly isCollected = isCollected;
  protected readonly state = eddaRoad.state;
  protected readonly isEdit = this.state.edited !== undefined;
  protected readonly sources = new Loading(() => this.service.getListOfAccounts());
  /** Back here, he finds what he has typed. */
  protected typed: string = this.state.entries.maxDebitAmount
    ? this.utils.amountFormatter(this.state.entries.maxDebitAmount)
    : '';
  protected openList?: 'sources' | 'frequencies';

  /** An account that can pay no longer is not replaced behind the customer's back. */
  protected get source(): SourceAccount | undefined {
    const { sourceId } = this.state;
    return this.sources.value?.find(({ acctId }) => !sourceId || acctId === sourceId);
  }

  protected get canConfirm(): boolean {
    return Number(this.state.entries.maxDebitAmount ?? 0) > 0 && !!this.source && isCollected(this.source);
  }

  protected available({ currencyCode, balance }: SourceAccount, texts: Texts['edda_recapedit_600']): string {
    const amount = this.utils.formatCurrencyHelper(currencyCode, balance);
    return fillIn(texts.Txt_eDDA_RecapEdit_600_Available, { amount });
  }

  protected onChangeValue(typed: string): void {
    this.typed = typed;
    this.state.entries.maxDebitAmount = this.utils.readTyped(typed);
  }

  protected setSelectedSourceAc({ acctId }: SourceAccount): void {
    this.state.sourceId = acctId;
    this.openList = undefined;
  }

  protected selectOptionfrequencyBS(frequency: Frequency): void {
    this.state.entries.frequency = frequency;
    this.openList = undefined;
  }

  protected close(): void {
    if (this.isEdit) this.animation.routingService('backward', '', '');
    else this.animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.close);
  }

  protected addInstruction(whereToLook: string): void {
    const { source, state, isEdit, animation } = this;
    const { maxDebitAmount } = state.entries;
    if (!source || !maxDebitAmount || !this.canConfirm) return;
    const request = requestFor(state, source, maxDebitAmount);
    state.request.send(this.service.instruction(request, whereToLook)).subscribe(({ kind }) => {
      if (kind === 'refused')
        // The way back from there leads to what he has entered.
        animation.routingService(
          isEdit ? 'upward' : 'forward',
          '',
          isEdit ? steps.editFailed : steps.outcome,
        );
      if (kind === 'unknown') animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
      if (kind !== 'done') return;
      if (isEdit)
        state.message = { kind: 'siedit', payee: state.entries.payeeMarchantName, account: source.name };
      animation.routingService('forward', '', isEdit ? steps.message : steps.outcome, { replaceUrl: true });
    });
  }
}
