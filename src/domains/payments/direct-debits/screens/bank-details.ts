/*
 * Lets the customer enter the payee, the payee's bank account and a reference for a direct debit.
 * The fields work on `typed`, a copy of the entries in `eddaRoad`, so what is typed reaches the
 * shared state only through `collectdata`, which then moves on to the review. The list of banks
 * loads apart from the rest, so the other fields can be used while it is under way or after it has
 * failed.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { Banks } from '../../shared/banks';
import { type Entries, isComplete } from '../instructions';
import { CheckedField } from '../parts/checked-field';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** The payee, and the bank account to which the money goes. */
@Component({
  selector: 'edda-bank-details',
  imports: [AsyncPipe, controls, CheckedField],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eDDA_BankSetup_200" />
        <main class="page-body">
          <checked-field [label]="texts.Lbl_eDDA_BankSetup_200_Name" [(text)]="typed.payeeMarchantName" />
          @if (banks.value; as banks) {
            <list-field
              [label]="texts.Lbl_eDDA_BankSetup_200_Bank"
              [labels]="{ search: (lists$ | async)?.Lbl_Search, noMatch: (lists$ | async)?.Txt_NoMatch }"
              [options]="banks"
              [chosen]="chosenBank"
              (chosenChange)="choose($event)"
            />
          } @else {
            <loading-state
              [of]="banks"
              [failure]="(lists$ | async)?.Lbl_eDDA_BankList_210_UnabletoLoad ?? ''"
              [retry]="(lists$ | async)?.Link_eDDA_BankList_210_Retry ?? ''"
            />
          }
          @if (rules.wantsBranch) {
            <zorv-textbox
              [labelText]="texts.Lbl_eDDA_BankSetup_200_Branch"
              [maxlength]="35"
              [value]="typed.branchName"
              (onChangeEmitter)="typed.branchName = $event"
            />
          }
          <zorv-textbox
            valueType="number"
            [labelText]="texts.Lbl_eDDA_BankSetup_200_Account"
            [maxlength]="20"
            [value]="typed.accountNumber"
            (onChangeEmitter)="typed.accountNumber = $event"
          />
          <checked-field
            [label]="texts.Lbl_eDDA_BankSetup_200_Reference"
            [hint]="texts.Txt_eDDA_BankSetup_200_Reference"
            [checksCharacters]="true"
            [(text)]="typed.refNumber"
          />
        </main>
        <div class="page-actions">
          <zorv-button
            [text]="texts.Btn_eDDA_BankSetup_200_Next"
            [disabled]="!isComplete(typed, rules)"
            (onTapEmitter)="collectdata()"
          />
        </div>
      </zorv-page>
    }
  `,
})
export class BankDetails {
  private readonly common = inject(CommonService);
  private readonly bankList = inject(Banks);
  private readonly animation = inject(AnimationService);

  protected readonly texts$ = loadTexts('edda_banksetup_200');
  protected readonly lists$ = loadTexts('edda_banklist_210');
  protected readonly isComplete = isComplete;
  /**
   * Read once, when the screen is made. `wantsBranch` is the reverse of its feature rule: with
   * `enableEDDAEnhance` on, no branch is asked for. The template and `isComplete` share this
   * object, so a branch is demanded only where its field is shown.
   */
  protected readonly rules = {
    checksInput: this.common.getFeatureRuleByKey('enableEDDAInputValidation'),
    wantsBranch: !this.common.getFeatureRuleByKey('enableEDDAEnhance'),
  };
  /**
   * Gives the banks the `id` and `label` that the list field, `chosenBank` and `choose` work with.
   * Until `value` is there, the template shows the loading state with its retry.
   */
  protected readonly banks = new Loading(() =>
    this.bankList
      .getBankList()
      .pipe(map((banks) => banks.map(({ bankIdentifierCode: id, bankName: label }) => ({ id, label })))),
  );
  /** Back from the review, he finds what he has entered. */
  protected readonly typed: Entries = { ...eddaRoad.state.entries };

  /**
   * Finds the option again from the stored entries, for instance when the customer comes back.
   * Both parts are compared, because some banks go by name alone and the code can't tell those
   * apart. Undefined before a choice, and as long as the banks aren't loaded.
   */
  protected get chosenBank() {
    const { bankId, bankName } = this.typed;
    return this.banks.value?.find(({ id, label }) => id === bankId && label === bankName);
  }

  /**
   * Code and name are set together: with one of them left from an earlier choice, `chosenBank`
   * would find no match.
   */
  protected choose({ id, label }: { readonly id: string; readonly label: string }): void {
    this.typed.bankId = id;
    this.typed.bankName = label;
  }

  protected collectdata(): void {
    const { payeeMarchantName, refNumber, branchName } = this.typed;
    // The trimmed values come last and so replace the typed ones. Where input isn't checked, 'Kim
    // ' passes `isComplete` and is stored here as 'Kim'. The entries object is filled in place,
    // since `entries` is readonly in the state.
    Object.assign(eddaRoad.state.entries, this.typed, {
      payeeMarchantName: payeeMarchantName.trim(),
      branchName: branchName.trim(),
      refNumber: refNumber.trim(),
    });
    // Comes after the entries are stored, so that the state is up to date before the next screen
    // opens.
    this.animation.routingService('forward', '', steps.review);
  }
}
