import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, map, type Observable, of, tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { isFreeText } from '../../../shared/free-text';
import { PayNote } from '../../../shared/pay-note';
import { type BusinessContent, loadBusinessContent, purposeWith } from '../../business-content';
import type { MerchantDetail } from '../../enrolments';
import { type BillType, type EpscoMerchant, TollwayDataService } from '../../tollway-data-service';
import { faceOf } from '../groups';
import { faultIn, type Field } from '../merchant-fields';
import { FindCondominium } from '../parts/find-condominium';
import { PayeeField } from '../parts/payee-field';
import {
  accountRules,
  condominiumField,
  fieldsOf,
  isCondominium,
  knownOf,
  validateRecipNameFormat,
} from '../payee';
import { firstDay, setUpRoad, steps } from '../road';
import { loadTexts, type Texts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A person's name has two words at least. */
    checkRecNameFull: boolean;
  }
}

/** Who is paid: by his account, or by what a merchant wants to know. */
@Component({
  selector: 'set-up-recipient',
  imports: [AsyncPipe, controls, FindCondominium, PayeeField, PayNote],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header
          [title]="texts.Hdr_Recipient"
          [backLabel]="texts.Lbl_Back"
          (back)="animation.routingService('backward', '', '')"
        />
        <main class="page-body">
          <h2>{{ state.purpose?.name }}</h2>
          @if (known.value) {
            @if (facts(texts); as facts) {
              <div class="card">
                @for (fact of facts; track $index) {
                  <zorv-label-value [labelValue]="fact.listFieldName" [contentValue]="fact.listFieldValue" />
                }
              </div>
            }
            @if (asksForBank) {
              <div class="card">
                <button type="button" list-row icon="account" (click)="go(steps.chooseBank)">
                  <small>{{ texts.Lbl_Bank }}</small>
                  {{ state.bank?.bankName ?? texts.Txt_ChooseBank }}
                </button>
              </div>
            }
            @for (field of fields(texts); track field.id) {
              <payee-field
                [field]="field"
                [value]="state.inputs[field.id] ?? ''"
                [isMasked]="field.id === 'accNo'"
                [error]="
                  field.id === 'branchCode' && branch.value?.isKnown === false
                    ? texts.Lbl_TollwayReg_RcptDtInput_BranchCode_Error
                    : ''
                "
                (valueChange)="enter(field, $event)"
                (leave)="field.id === 'branchCode' && branch.again()"
              />
            }
            @if (branch.hasFailed) {
              <loading-state [of]="branch" [failure]="texts.Err_BranchNotChecked" />
            }
            @if (isToBeFound) {
              <find-condominium [number]="state.inputs[condominiumField] ?? ''" />
            }
            @if (showRemarks) {
              <pay-note
                [label]="texts.Lbl_Remark"
                [note]="state.inputs['remark'] ?? ''"
                [most]="most"
                (noteChange)="write('remark', $event)"
              />
            }
          } @else {
            <loading-state [of]="known" [failure]="texts.Err_Load" />
          }
          <notice-box kind="bad" [text]="nameError ? texts[nameError] : ''" />
        </main>
        @if (known.value) {
          <div class="page-actions">
            <zorv-button
              [text]="texts.Btn_Next"
              [disabled]="!tollwayEnableNext(texts)"
              (onTapEmitter)="goToTollway300()"
            />
          </div>
        }
      </zorv-page>
    }
  `,
  styles: `
    h2 {
      font-size: var(--text-m);
    }
  `,
})
export class Recipient {
  private readonly service = inject(TollwayDataService);
  private readonly config = inject(AppStore).getGlobalConfig();
  private readonly wantsFullName = inject(CommonService).getFeatureRuleByKey('checkRecNameFull');
  private readonly content$ = loadBusinessContent();
  readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_200');
  readonly steps = steps;
  readonly state = setUpRoad.state;
  readonly condominiumField = condominiumField;
  readonly most = this.config.getMaxLength_Comment();
  private readonly rules = accountRules(this.config);
  private readonly face = this.state.group && faceOf(this.state.group);
  private readonly isNewAccount = this.face === 'account' && !this.state.again && !this.state.registered;
  readonly asksForBank = this.isNewAccount && this.rules.showBankName;
  /** Of a bill that is paid again, all is known. */
  readonly showRemarks =
    this.rules.showRemarks && (this.face === 'account' || (this.face === 'biller' && !this.state.again));
  nameError?: ReturnType<typeof validateRecipNameFormat>;

  private content?: BusinessContent;
  private billers: readonly EpscoMerchant[] = [];
  readonly known = new Loading(() =>
    combineLatest([this.ask(), this.content$, firstDay(this.service)]).pipe(
      tap(([, content]) => this.takeContent(content)),
      map(() => true),
    ),
  );
  /** Asked whenever he has left the field, and when he comes back with another bank. */
  readonly branch = new Loading(() => {
    const { bank, inputs } = this.state;
    const code = inputs['branchCode'];
    if (!this.rules.checksBranch || !bank || !code) return of(undefined);
    return this.service
      .bankBranchValidation(bank.bankIdentifierCode, code)
      .pipe(map((isKnown) => ({ bank, code, isKnown })));
  });

  private takeContent(content: BusinessContent): void {
    this.content = content;
    const { again, purpose } = this.state;
    // An earlier payment has the bank's code alone.
    if (again && purpose) this.state.purpose = purposeWith(purpose.value, content) ?? purpose;
  }

  /** What only the bank can tell of whom he pays. */
  private ask(): Observable<unknown> {
    const { state } = this;
    const { purpose, registered, again } = state;
    if (again || !purpose) return of(null);
    if (registered)
      return this.service
        .apiPayeeDetails(registered.payeeId)
        .pipe(tap((details) => (state.details = details)));
    if (this.face === 'merchant')
      return this.service
        .apiTollwayAXSMerchantDetails(purpose.value)
        .pipe(tap((merchant) => (state.merchant = merchant)));
    if (this.face === 'biller')
      return this.service.getMerchantDetails(purpose.value).pipe(tap((billers) => (this.billers = billers)));
    return of(null);
  }

  fields(texts: Texts['TollwaySetup_200']): readonly Field[] {
    const { state, rules, billers } = this;
    const lists = {
      billers: billers.map(({ merchantName }) => merchantName),
      billTypes: this.billTypes.map((type) => type.englishBillDescription ?? ''),
    };
    const display = this.content?.Tollway_AXSMerchantDisplay[state.purpose?.value ?? ''];
    const fields = fieldsOf(state, { rules, lists, display }, texts);
    return this.isToBeFound ? fields.filter(({ id }) => id === condominiumField) : fields;
  }

  facts(texts: Texts['TollwaySetup_200']): readonly MerchantDetail[] | undefined {
    const facts = knownOf(this.state, texts);
    return facts.length > 0 ? facts : undefined;
  }

  /** Another number is another condominium. */
  get isToBeFound(): boolean {
    const { condominium, inputs, again } = this.state;
    return isCondominium(this.state) && !again && condominium?.number !== (inputs[condominiumField] ?? '');
  }

  /** Those that have a name. */
  private get billTypes(): readonly BillType[] {
    const all = this.state.biller?.merchantBillInfoList ?? [];
    return all.filter((type) => type.englishBillDescription);
  }

  private get isBranchSound(): boolean {
    const { value } = this.branch;
    const { bank, inputs } = this.state;
    if (!this.isNewAccount || !this.rules.checksBranch) return true;
    return value?.isKnown === true && value.bank === bank && value.code === inputs['branchCode'];
  }

  tollwayEnableNext(texts: Texts['TollwaySetup_200']): boolean {
    const { inputs, bank } = this.state;
    return (
      this.fields(texts).every((field) => !faultIn(field, inputs[field.id])) &&
      !this.isToBeFound &&
      (!this.asksForBank || bank !== undefined) &&
      this.isBranchSound &&
      isFreeText(inputs['remark'] ?? '')
    );
  }

  enter({ id }: Field, input: string): void {
    this.nameError = undefined;
    this.write(id, input);
    if (id === 'biller') this.chooseMerchantName(input);
    if (id === 'billType')
      this.state.billType = this.billTypes.find((type) => type.englishBillDescription === input);
  }

  write(id: string, input: string): void {
    this.state.inputs = { ...this.state.inputs, [id]: input };
  }

  /** Each company has bills of its own. */
  private chooseMerchantName(name: string): void {
    this.state.biller = this.billers.find(({ merchantName }) => merchantName === name);
    this.state.billType = undefined;
    this.write('billType', '');
  }

  go(step: string): void {
    this.animation.routingService('forward', '', step);
  }

  goToTollway300(): void {
    this.nameError =
      this.isNewAccount && this.wantsFullName
        ? validateRecipNameFormat(this.state.inputs['payeeName'] ?? '')
        : undefined;
    if (!this.nameError) this.go(steps.amount);
  }
}
