/*
 * Collects the details of who is paid and lets the customer go on to the amount once they are
 * complete. The known loader first fills the shared road state with what the service and the
 * content tell; only then does the template draw its fields. Each input is merged into that same
 * state, and the fields, the facts and the Next button are worked out from it again. A branch code
 * is checked with the bank on leaving its field, and a full name only when Next is tapped.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { combineLatest, EMPTY, map, tap } from 'rxjs';
import { isSame } from '#base/same';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { NoCardNotice } from '#domains/cards/locked-card/public';
import { PayNote } from '../../../shared/pay-note';
import { type BusinessContent, loadBusinessContent, purposeWith } from '../../business-content';
import type { MerchantDetail } from '../../enrolments';
import { TollwayDataService } from '../../tollway-data-service';
import type { Field } from '../merchant-fields';
import { FindCondominium } from '../parts/find-condominium';
import { PayeeField } from '../parts/payee-field';
import {
  accountRules,
  condominiumField,
  fieldsOf,
  isToBeFound,
  knownOf,
  validateRecipNameFormat,
} from '../payee';
import {
  asksForBank,
  asksForRemark,
  type Branch,
  branchToCheck,
  isAnswered,
  isNewAccount,
  learn,
  learnBillTypes,
  learnLimit,
  withInput,
} from '../questions';
import { SetUpHeader } from '../parts/set-up-header';
import { firstDay, setUpRoad, steps } from '../road';
import type { SetUp } from '../set-up';
import { loadTexts, type Texts } from '../../texts';

/**
 * Declaration merging adds this key to the type of the feature rules, so that it is known where
 * wantsFullName is read. It exists for the compiler alone and sets no value.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** A person's name has two words at least. */
    checkRecNameFull: boolean;
  }
}

/** Of merchants that have others beside them to choose from, by their category. */
const icons = { Electricity: 'electricity', Insurance: 'shield' } as const;

/** Who is paid: by his account, or by what a merchant wants to know. */
@Component({
  selector: 'set-up-recipient',
  imports: [AsyncPipe, controls, FindCondominium, NoCardNotice, PayeeField, PayNote, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Recipient" />
        <main class="page-body">
          @if (icon) {
            <div class="card">
              <button type="button" list-row [icon]="icon" (click)="chooseAnother()">
                {{ state.purpose?.name }}
              </button>
            </div>
          } @else if (known.value) {
            <h2>{{ state.purpose?.name }}</h2>
          }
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
                  field.id === 'branchCode' && isBranchWrong
                    ? texts.Lbl_TollwayReg_RcptDtInput_BranchCode_Error
                    : ''
                "
                (valueChange)="write(field.id, $event)"
                (leave)="field.id === 'branchCode' && checkBranch()"
              />
            }
            @if (billTypes.hasFailed) {
              <loading-state [of]="billTypes" [failure]="texts.Err_Load" />
            }
            @if (branch.hasFailed) {
              <loading-state [of]="branch" [failure]="texts.Err_BranchNotChecked" />
            }
            @if (isToBeFound(state)) {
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
          } @else if (known.hasFailed && state.isIneligible) {
            <no-card-notice [text]="texts.Txt_NotEligible" />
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
  styles: 'h2 { font-size: var(--text-m); }',
})
export class Recipient {
  private readonly service = inject(TollwayDataService);
  private readonly store = inject(AppStore);
  private readonly config = this.store.getGlobalConfig();
  private readonly wantsFullName = inject(CommonService).getFeatureRuleByKey('checkRecNameFull');
  private readonly content$ = loadBusinessContent();
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_200');
  readonly steps = steps;
  /**
   * The road's own object, changed in place with Object.assign. Putting a new object here would
   * cut this screen off from the others that read setUpRoad.state.
   */
  readonly state = setUpRoad.state;
  /**
   * Only the two categories in icons have one. 'Electricity' gives a button that leads back to the
   * other merchants; any other category gives undefined, and the purpose is then a plain heading.
   */
  readonly icon = lookUp(icons, this.state.group?.merchantCategory, undefined);
  readonly condominiumField = condominiumField;
  readonly most = this.config.getMaxLength_Comment();
  private readonly rules = accountRules(this.config);
  /**
   * Worked out once at creation, like showRemarks below, so later changes to the state do not
   * alter either of them.
   */
  readonly asksForBank = asksForBank(this.state, this.rules);
  readonly showRemarks = asksForRemark(this.state, this.rules);
  readonly isToBeFound = isToBeFound;
  /**
   * Holds the key of a text and not the text itself: the template looks it up in texts.
   */
  nameError?: ReturnType<typeof validateRecipNameFormat>;

  private content?: BusinessContent;
  /**
   * All four sources must have answered, and one failure fails the whole. The tap stores the
   * results before map gives true, so the template cannot draw fields from a state that is still
   * unfilled. The value itself only says that loading is done.
   */
  readonly known = new Loading(() =>
    combineLatest([
      learn(this.state, this.service),
      learnLimit(this.store.getCustomerProfile(), this.service),
      this.content$,
      firstDay(this.service),
    ]).pipe(
      tap(([learnt, limit, content]) => this.take({ ...learnt, ...limit }, content)),
      map(() => true),
    ),
  );
  /** Asked for with each company that he chooses. */
  readonly billTypes = new Loading(() =>
    learnBillTypes(this.state, this.service).pipe(
      tap((learnt) => Object.assign(this.state, learnt)),
      map(() => true),
    ),
  );
  /** Asked when he has left the field with another code than before, and when he comes back with another bank. */
  private asked?: Branch;
  readonly branch = new Loading(() => {
    const branch = branchToCheck(this.state, this.rules);
    // Noted before the request goes out, so leaving the field again while the answer is pending
    // does not ask twice. It is also noted when there is nothing to check.
    this.asked = branch;
    if (!branch) return EMPTY;
    // The answer carries the bank and code it was asked for, which lets isBranchSound tell whether
    // it still fits the inputs.
    return this.service
      .bankBranchValidation(branch.bank.bankIdentifierCode, branch.code)
      .pipe(map((isKnown) => ({ ...branch, isKnown })));
  });

  private take(learnt: Partial<SetUp>, content: BusinessContent): void {
    this.content = content;
    Object.assign(this.state, learnt);
    // Read after the merge, so that anything just learnt counts. If the content does not know the
    // purpose, the one already stored stays.
    const { again, purpose } = this.state;
    // An earlier payment has the bank's code alone.
    if (again && purpose) this.state.purpose = purposeWith(purpose.value, content) ?? purpose;
  }

  /**
   * Runs for the field list and again within tollwayEnableNext, so it has to stay free of side
   * effects. Without content or a matching purpose, display is undefined.
   */
  fields(texts: Texts['TollwaySetup_200']): readonly Field[] {
    const display = this.content?.Tollway_AXSMerchantDisplay[this.state.purpose?.value ?? ''];
    return fieldsOf(this.state, { rules: this.rules, display }, texts);
  }

  facts(texts: Texts['TollwaySetup_200']): readonly MerchantDetail[] | undefined {
    const facts = knownOf(this.state, texts);
    // An empty array is truthy in the template and would draw an empty card, hence undefined.
    return facts.length > 0 ? facts : undefined;
  }

  checkBranch(): void {
    const branch = branchToCheck(this.state, this.rules);
    // Leaving the field with '001' a second time asks nothing, while changing it to '002' does.
    // After a failure the same code is asked for again.
    if (this.branch.hasFailed || !isSame(branch, this.asked)) this.branch.again();
  }

  /** Where branches are checked, none is no branch of the bank's, either. */
  get isBranchWrong(): boolean {
    const { checksBranch } = this.rules;
    // A check without an answer yet is not wrong, because undefined is not false. The field then
    // shows no error, but isBranchSound still keeps Next disabled.
    return checksBranch && (!this.state.inputs['branchCode'] || this.branch.value?.isKnown === false);
  }

  private get isBranchSound(): boolean {
    const { value } = this.branch;
    const { bank, inputs } = this.state;
    // Only a new account under rules that check branches needs an answer from the bank.
    if (!isNewAccount(this.state) || !this.rules.checksBranch) return true;
    // An answer for '001' no longer counts once the input reads '002' or another bank is chosen.
    // The bank is compared by reference, so an equal copy would not match.
    return value?.isKnown === true && value.bank === bank && value.code === inputs['branchCode'];
  }

  tollwayEnableNext(texts: Texts['TollwaySetup_200']): boolean {
    return isAnswered(this.state, this.fields(texts), this.rules) && this.isBranchSound;
  }

  /**
   * The old name error goes away with any input, since it may no longer apply. The bill types are
   * asked for after the merge, because learnBillTypes reads the new biller from the state.
   */
  write(id: string, input: string): void {
    this.nameError = undefined;
    Object.assign(this.state, withInput(this.state, id, input));
    if (id === 'biller') this.billTypes.again();
  }

  /** Back to the merchants of this kind. */
  chooseAnother(): void {
    this.animation.returnTo(steps.choosePurpose);
  }

  go(step: string): void {
    this.animation.routingService('forward', '', step);
  }

  goToTollway300(): void {
    // The name is checked only if the feature rule is on and the account is new; otherwise the
    // error is cleared. A missing name is checked as an empty one.
    this.nameError =
      this.wantsFullName && isNewAccount(this.state)
        ? validateRecipNameFormat(this.state.inputs['payeeName'] ?? '')
        : undefined;
    // Any error keeps the customer on this screen, and the next input through write clears it.
    if (!this.nameError) this.go(steps.amount);
  }
}
