/*
 * Collects the account, the highest amount and the frequency, then sends a new direct debit or the
 * change of an existing one. Whether it is an edit is read from the shared state on creation and
 * decides the wording, the way back and the screens that follow. What he enters is written at once
 * to that state, so it outlives this screen when a refusal leads him away and back. The account in
 * use isn't stored here but worked out afresh from the loaded accounts and the one in the state.
 * The request's result alone decides where he goes next.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillIn } from '#base/text';
import { foremost } from '#base/told';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { FpsEddaAPIService } from '../fps-edda-api-service';
import { requestFor } from '../instruction-request';
import {
  dayText,
  frequencies,
  type Frequency,
  isCollected,
  isMeant,
  never,
  type SourceAccount,
} from '../instructions';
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
          <page-header [title]="isEdit ? texts.Hdr_eDDA_RecapEdit_600_Edit : texts.Hdr_eDDA_RecapEdit_600" />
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
              @if (state.entries.endOn; as endOn) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_eDDA_RecapEdit_600_EndOn"
                  [contentValue]="endOn === never ? texts.Txt_eDDA_RecapEdit_600_Never : dayText(endOn)"
                />
              }
            </div>
            @if (sources.value; as sources) {
              @if (sources.length) {
                @let accounts = accountRows(sources, texts);
                <div class="card">
                  <choice-row
                    [label]="texts.Lbl_eDDA_RecapEdit_600_From"
                    [options]="accounts"
                    [chosen]="accounts[source ? sources.indexOf(source) : -1]"
                    [prompt]="texts.Txt_eDDA_RecapEdit_600_Choose"
                    (chosenChange)="setSelectedSourceAc($event.account)"
                  />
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
                    [placeholder]="
                      source.currencyCode === 'CNY' ? texts.Lbl_eDDA_RecapEdit_600_Cny_Maxamt : ''
                    "
                    [value]="typed"
                    (onChangeEmitter)="onChangeValue($event)"
                  />
                  <small>{{ texts.Txt_eDDA_RecapEdit_600_Tooltip }}</small>
                </div>
                @let rhythms = frequencyRows(words);
                <div class="card">
                  <choice-row
                    [label]="texts.Lbl_eDDA_RecapEdit_600_Frequency"
                    [options]="rhythms"
                    [chosen]="chosenFrequency(rhythms)"
                    [prompt]="texts.Txt_eDDA_RecapEdit_600_AsBefore"
                    (chosenChange)="selectOptionfrequencyBS($event.frequency)"
                  />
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
            <button
              type="button"
              class="button button-quiet"
              [disabled]="state.request.isBusy"
              (click)="close()"
            >
              {{ texts.Lbl_eDDA_RecapEdit_600_Close }}
            </button>
          </div>
        </zorv-page>
      }
    }
  `,
})
export class ReviewInstruction {
  private readonly service = inject(FpsEddaAPIService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly animation = inject(AnimationService);

  protected readonly texts$ = loadTexts('edda_recapedit_600');
  protected readonly words$ = loadTexts('edda_words');
  protected readonly never = never;
  protected readonly dayText = dayText;
  protected readonly isCollected = isCollected;
  /**
   * The shared object itself, not a copy: changes made here are seen by the other screens. It must
   * stay above isEdit and typed, which read it while the fields are being set.
   */
  protected readonly state = eddaRoad.state;
  protected readonly isEdit = this.state.edited !== undefined;
  protected readonly sources = new Loading(() => this.service.getListOfAccounts());
  /** Back here, he finds what he has typed. */
  protected typed: string = this.state.entries.maxDebitAmount
    ? this.utils.amountFormatter(this.state.entries.maxDebitAmount)
    : '';

  /**
   * An account that can pay no longer is not replaced behind the customer's back. Some have several currencies under one
   * number: where the bank hasn't said in which one it collects, he does.
   */
  protected get source(): SourceAccount | undefined {
    // The candidates are the loaded accounts that match the one in the state. Until the accounts
    // have arrived there are none.
    const meant = this.sources.value?.filter((account) => isMeant(account, this.state.source)) ?? [];
    const currencies = new Set(meant.map(({ currencyCode }) => currencyCode));
    // Say an edited direct debit names a number held in both HKD and CNY: two currencies, so the
    // result is undefined, the prompt shows and Confirm stays disabled until he picks one. With
    // one currency, or for a new direct debit, foremost settles it.
    return this.isEdit && currencies.size > 1 ? undefined : foremost(meant);
  }

  protected get canConfirm(): boolean {
    const { maxDebitAmount } = this.state.entries;
    // A missing amount becomes NaN and "0.00" becomes 0, and both count as false; "250.00" passes.
    // The account must also be one that isCollected accepts, and when it isn't, the template shows
    // the currency notice in place of the amount field.
    return Boolean(Number(maxDebitAmount)) && this.source !== undefined && isCollected(this.source);
  }

  /**
   * Keeps one row per account in the order given. The template finds the chosen row by the
   * position of source in the accounts, so sorting or filtering here would mark the wrong one.
   * With no source the position is -1, which finds no row and leaves the prompt.
   */
  protected accountRows(all: readonly SourceAccount[], texts: Texts['edda_recapedit_600']) {
    return all.map((account) => {
      const amount = this.utils.formatCurrencyHelper(account.currencyCode, account.balance);
      const note = fillIn(texts.Txt_eDDA_RecapEdit_600_Available, { amount });
      return { account, label: `${account.name} ${account.acctNumber}`, note };
    });
  }

  /**
   * The order comes from frequencies, the wording from the texts under the same key, so a new
   * frequency needs a text as well.
   */
  protected frequencyRows({ Txt_Frequencies }: Texts['edda_words']) {
    return frequencies.map((frequency) => ({ frequency, label: Txt_Frequencies[frequency] }));
  }

  /**
   * Undefined when the entry matches none of the rows; the choice then shows its prompt. The type
   * parameter lets the caller get its own row back, label included.
   */
  protected chosenFrequency<Row extends { readonly frequency: Frequency }>(rows: readonly Row[]) {
    return rows.find(({ frequency }) => frequency === this.state.entries.frequency);
  }

  /**
   * Keeps two forms: the text as typed goes back into the field, while the amount read from it
   * goes into the entries, where canConfirm and the request use it.
   */
  protected onChangeValue(typed: string): void {
    this.typed = typed;
    this.state.entries.maxDebitAmount = this.utils.readTyped(typed);
  }

  /**
   * Keeps the whole account, currency included, as the source getter matches against it at the
   * next check.
   */
  protected setSelectedSourceAc(account: SourceAccount): void {
    this.state.source = account;
  }

  protected selectOptionfrequencyBS(frequency: Frequency): void {
    this.state.entries.frequency = frequency;
  }

  /**
   * An edit goes one step back to where he came from; a new direct debit is left for the
   * dashboard, which takes this screen's place. The entries are not cleared here.
   */
  protected close(): void {
    if (this.isEdit) this.animation.routingService('backward', '', '');
    else this.animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
    this.analytics.triggerSiteCatalyst('PAGELOAD', tags.close);
  }

  protected addInstruction(whereToLook: string): void {
    // The getter is read once, so the account that is checked, stored, sent and named in the
    // message is one and the same.
    const { source, state, isEdit, animation } = this;
    const { maxDebitAmount } = state.entries;
    // The button is disabled by canConfirm already. The first two tests also tell the compiler
    // that the account and the amount are present, as requestFor is given both.
    if (!source || !maxDebitAmount || !this.canConfirm) return;
    // What he has confirmed, he has chosen.
    state.source = source;
    const request = requestFor(state, source, maxDebitAmount);
    // Three results are handled. A refusal opens the failure screen and leaves this one in the
    // history; an unknown result goes to the dashboard in its place; 'done' goes on to the
    // confirmation.
    state.request.send(this.service.instruction(request, whereToLook)).subscribe(({ kind }) => {
      if (kind === 'refused')
        // The way back from there leads to what he has entered.
        animation.routingService(
          isEdit ? 'upward' : 'forward',
          '',
          isEdit ? steps.editFailed : steps.outcome,
        );
      if (kind === 'unknown') animation.routingService('backward', '', steps.dashboard, { replaceUrl: true });
      // From here on the request has succeeded.
      if (kind !== 'done') return;
      if (isEdit)
        state.message = { kind: 'siedit', payee: state.entries.payeeMarchantName, account: source.name };
      // The message for an edit has to be set before this move, as the next screen reads it only
      // on creation. Replacing the address keeps the way back from leading to a form that is
      // already sent.
      animation.routingService('forward', '', isEdit ? steps.message : steps.outcome, { replaceUrl: true });
    });
  }
}
