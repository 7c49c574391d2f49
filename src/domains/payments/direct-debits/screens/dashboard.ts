/*
 * Shows the customer's direct debits in three sections, starting with those that await his
 * decision, and leads on to a single one or to setting up a new one. Two calls feed one list, and
 * each row's own status decides its section. Older inactive ones are fetched in portions and
 * appended to the same value, so the template redraws from one source. Accounts are loaded apart
 * from that, only to decide whether adding is offered. The next screen learns what was tapped
 * through the shared eddaRoad state.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize, forkJoin } from 'rxjs';
import { fillIn, joined, noValue } from '#base/text';
import { lookUp } from '#base/words';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { paymentOrigin } from '../../shared/origin';
import { FpsEddaAPIService } from '../fps-edda-api-service';
import { type Instruction, isSuspended, sectionOf } from '../instructions';
import { noInstructions } from '../readers';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/**
 * The order here is the order on the page. An empty section is left out, with two exceptions:
 * 'active' then shows a message that there is none, and 'inactive' still shows its button while
 * more can be loaded. The literal types from "as const" let the template use title as a key of the
 * texts.
 */
const sections = [
  { section: 'review', title: 'Lbl_eDDA_Dashbrd_100_ActionReq' },
  { section: 'active', title: 'Lbl_eDDA_Dashbrd_100_Active' },
  { section: 'inactive', title: 'Lbl_eDDA_Dashbrd_100_Inactive' },
] as const;

/** Who collects money from the customer's accounts, who wants to, and who no longer does. */
@Component({
  selector: 'edda-dashboard',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eDDA_Dashbrd_100" (back)="wayBack.leave(origin)" />
        <main class="page-body">
          @if (list.value; as list) {
            @for (part of sections; track part.section) {
              @let rows = rowsOf(part.section);
              @if (rows.length || (part.section === 'inactive' && list.inactive.nextStartIndex)) {
                <card-section [title]="texts[part.title]">
                  @for (row of rows; track row.siKey) {
                    <button type="button" list-row (click)="goTo_veiwDetail_110(row)">
                      {{ row.beneficiaryName || noValue }}
                      <small>
                        {{
                          joined(
                            ', ',
                            row.ddaReferenceNo,
                            fillIn(texts.Lbl_eDDA_Dashbrd_100_From, { account: row.accountNo })
                          )
                        }}
                      </small>
                      @if (part.section === 'inactive') {
                        <small>{{
                          lookUp((words$ | async)?.Txt_Statuses ?? {}, row.siStatus, noValue)
                        }}</small>
                      }
                    </button>
                  }
                  @if (part.section === 'inactive' && list.inactive.nextStartIndex) {
                    <button
                      type="button"
                      class="shows-more"
                      list-row
                      [spinnerBtn]="showLoader"
                      (click)="loadMore()"
                    >
                      {{ texts.Btn_eDDA_Dashbrd_100_More }}
                    </button>
                  }
                </card-section>
              } @else if (part.section === 'active') {
                <div class="page-message" role="status">
                  <line-icon class="picture" name="transfer" />
                  <h2>{{ texts.Lbl_eDDA_Dashbrd_100_No_instruction }}</h2>
                  <p>{{ texts.Lbl_eDDA_Dashbrd_100_autopay_ins1 }}</p>
                  @if (canSetUp) {
                    <p>{{ texts.Lbl_eDDA_Dashbrd_100_autopay_ins2 }}</p>
                  }
                </div>
              }
            }
          }
          @if (!list.value || list.hasFailed) {
            <loading-state
              [of]="list"
              [failure]="texts.Lbl_eDDA_Dashbrd_100_UnabletoLoad"
              [retry]="texts.Link_eDDA_Dashbrd_100_Retry"
            />
          }
        </main>
        <div class="page-actions">
          @if (canSetUp) {
            <zorv-button [text]="texts.Btn_eDDA_Dashbrd_100_Add" (onTapEmitter)="isAdding = true" />
          } @else {
            <notice-box [text]="texts.Txt_eDDA_Dashbrd_100_NoAccount" />
          }
        </div>
        <zorv-bottomsheet [status]="isAdding" (resetContent)="isAdding = false">
          <h2>{{ texts.Hdr_eDDA_Dashbrd_100_Add }}</h2>
          <div>
            <button type="button" list-row (click)="onClickBSOption('MVFPS')">
              {{ texts.Lbl_eDDA_Dashbrd_100_MVFPS }}
              <small>{{ texts.Txt_eDDA_Dashbrd_100_MVFPS }}</small>
            </button>
            <button type="button" list-row (click)="onClickBSOption('MVBA')">
              {{ texts.Lbl_eDDA_Dashbrd_100_MVBA }}
              <small>{{ texts.Txt_eDDA_Dashbrd_100_MVBA }}</small>
            </button>
          </div>
        </zorv-bottomsheet>
      </zorv-page>
    }
  `,
})
export class Dashboard {
  private readonly service = inject(FpsEddaAPIService);
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  private readonly destroyed = inject(DestroyRef);
  private readonly isEnhanced = inject(CommonService).getFeatureRuleByKey('enableEDDAEnhance');
  protected readonly wayBack = inject(WayBack);
  protected readonly origin = paymentOrigin();

  protected readonly texts$ = loadTexts('edda_dashbrd_100');
  protected readonly words$ = loadTexts('edda_words');
  /**
   * A template reaches only members of its class, so imported functions and constants have to be
   * repeated as fields before it can use them.
   */
  protected readonly fillIn = fillIn;
  protected readonly joined = joined;
  protected readonly lookUp = lookUp;
  protected readonly noValue = noValue;
  protected readonly sections = sections;
  /**
   * forkJoin gives its result once both calls have completed, so the sections appear together.
   * Only the inactive part goes through dispensable, with noInstructions to go with it; the open
   * part has no such fallback. The template shows the loading state next to the rows when there is
   * a value and hasFailed is set as well.
   */
  protected readonly list = new Loading((dispensable) =>
    forkJoin({
      open: this.service.loadOpen(),
      inactive: this.service.loadInactive().pipe(dispensable(noInstructions)),
    }),
  );
  protected readonly accounts = new Loading(() => this.service.getListOfAccounts());
  /**
   * Both the spinner on the "more" button and the lock that keeps loadMore from running twice at a
   * time.
   */
  protected showLoader = false;
  protected isAdding = false;

  /** Unless the bank has said that no account of his can pay: he would only find out at the end. */
  protected get canSetUp(): boolean {
    // With no value yet, undefined !== 0 holds and adding is offered. An empty list gives 0 !== 0,
    // so the notice takes the button's place; two accounts give 2 !== 0 and the button stays.
    return this.accounts.value?.length !== 0;
  }

  /**
   * Puts both answers into one array and sorts by status alone: a row from the open call lands
   * under 'inactive' if sectionOf says so. Open rows come first, and each part keeps the order in
   * which it arrived. Before anything is loaded the result is empty.
   */
  protected rowsOf(section: ReturnType<typeof sectionOf>): readonly Instruction[] {
    const { open = [], inactive } = this.list.value ?? {};
    return [...open, ...(inactive?.instructionList ?? [])].filter((row) => sectionOf(row) === section);
  }

  protected loadMore(): void {
    const { value } = this.list;
    // A second tap during a call would ask for the same start index again and append the same rows
    // twice.
    if (this.showLoader || !value) return;
    this.showLoader = true;
    this.service
      .loadInactive(value.inactive.nextStartIndex)
      .pipe(
        finalize(() => (this.showLoader = false)),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: ({ instructionList, nextStartIndex }) => {
          // Appends to the value held when the button was tapped: 20 rows and a portion of 5 make
          // 25. A new object is set rather than the old one changed, with the open part carried
          // over. The index comes from the latest answer; once it is empty, the button goes away.
          const all = [...value.inactive.instructionList, ...instructionList];
          this.list.value = { ...value, inactive: { instructionList: all, nextStartIndex } };
        },
        // The list and its start index stay as they were, so the next tap asks for the same
        // portion again.
        error: (failure: CallFailure) => this.utils.notifyError(failure),
      });
  }

  /**
   * The row goes into the shared state before the move, so that it is there when the next screen
   * is created.
   */
  protected goTo_veiwDetail_110(row: Instruction): void {
    eddaRoad.state.opened = row;
    // Both conditions must hold for the suspended step. With the feature rule off, a suspended
    // direct debit opens on the ordinary detail screen like the others.
    const step = this.isEnhanced && isSuspended(row) ? steps.suspended : steps.detail;
    this.animation.routingService('forward', '', step);
  }

  /**
   * Closes the sheet first, then branches: 'MVBA' leads to entering bank details, 'MVFPS' to
   * picking a company from the list.
   */
  protected onClickBSOption(option: 'MVBA' | 'MVFPS'): void {
    this.isAdding = false;
    this.animation.routingService(
      'forward',
      '',
      option === 'MVBA' ? steps.bankDetails : steps.chooseMerchant,
    );
  }
}
