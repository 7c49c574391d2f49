/*
 * Shows the running instalment plans of the current card, with a schedule for the one tapped and a
 * button for converting more purchases. The summary is loaded once for the component and again
 * whenever the transaction journal reports a change. `active` filters it afresh at each read, so
 * the list follows the current card without another request. Tapping a row sets `plan` and
 * `isShown`, which together drive the schedule below the list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { showDay } from '#base/days';
import { fillIn, joined } from '#base/text';
import { TransService } from '#business/cards/trans-service';
import { TxnJournalService } from '#business/cards/txn-journal-service';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { textsOf } from '#core/controls/page-texts';
import { AppUtils } from '#core/market/app-utils';
import { AppStore } from '#core/stores/app-store';
import { isSameAccount } from '#core/stores/customer-profile';
import { InstalmentEntries, RepaymentSchedule } from '#domains/lending/card-instalments/public';
import { type Instalment, Instalments, isPast, leftOf } from './instalments';
import content from './texts/postlogin.en.json';

const loadTexts = textsOf('postlogin', content);

/** What the customer pays back on the current card, each with its schedule, and the way to another plan. */
@Component({
  selector: 'instalments-tab',
  imports: [AsyncPipe, controls, RepaymentSchedule],
  template: `
    @if (texts$ | async; as texts) {
      <card-section [title]="texts.Hdr_UVROBkActiveInstalments">
        @if (active; as all) {
          @for (plan of all; track plan.loanReferenceId) {
            @let left = leftOf(plan, texts.Txt_LeftOf, money);
            <button type="button" list-row (click)="show(plan)">
              {{ plan.transactionDescription }}
              <small>{{ joined(' · ', left, nextOf(plan, texts)) }}</small>
              @if (!left) {
                <strong end>{{ money(plan.currencyCode, plan.outstandingAmount) }}</strong>
              }
            </button>
          } @empty {
            <p class="empty-list">{{ texts.Txt_NoneOnCard }}</p>
          }
        } @else {
          <loading-state [of]="plans" [failure]="texts.Hdr_Unavailable" />
        }
        <button type="button" list-row (click)="entries.choosePurchases('instalments')">
          {{ texts.Btn_Convert }}
        </button>
      </card-section>
      @if (plan) {
        <repayment-schedule
          [showTable]="isShown"
          [of]="{ cardId: plan.accountId, loanReferenceId: plan.loanReferenceId }"
          [currencyCode]="plan.currencyCode"
          (closeTableEmitter)="isShown = false"
        />
      }
    }
  `,
})
export class InstalmentsTab {
  private readonly trans = inject(TransService);
  private readonly store = inject(AppStore);
  private readonly instalments = inject(Instalments);
  protected readonly entries = inject(InstalmentEntries);
  /**
   * Templates reach only members of the class, so the imported functions are made fields.
   */
  protected readonly joined = joined;
  protected readonly leftOf = leftOf;
  /**
   * Taken off its object and also passed to `leftOf`, so it has to work without `this`.
   */
  protected readonly money = inject(AppUtils).formatCurrencyHelper;
  protected readonly texts$ = loadTexts('cards-instalments-100');
  protected readonly plans = new Loading(() => this.instalments.getLoanSummary());
  /** The one whose schedule is looked at. */
  protected plan?: Instalment;
  /**
   * Separate from `plan`: closing the table resets only this flag, so the schedule component stays
   * in place with its plan.
   */
  protected isShown = false;

  constructor() {
    // `takeUntilDestroyed` without an argument needs an injection context, so this belongs in the
    // constructor. It ends the subscription together with the component.
    inject(TxnJournalService)
      .changes.pipe(takeUntilDestroyed())
      .subscribe(() => this.plans.lookAgain());
  }

  /** Nothing until they are known. */
  protected get active(): readonly Instalment[] | undefined {
    const cardId = this.trans.getCurrentCard()?.encodedCardNumber;
    const profile = this.store.getCustomerProfile();
    // Undefined while nothing is loaded, which the template answers with the loading state. An
    // empty array is truthy, so a card without running plans gets the empty-list text instead.
    // Plans that are past, or belong to another account, are left out.
    return this.plans.value?.filter(
      (plan) => !isPast(plan) && isSameAccount(profile, plan.accountId, cardId),
    );
  }

  protected nextOf(plan: Instalment, { Txt_Next }: (typeof content)['cards-instalments-100']): string {
    const { nextInstallmentDate: next, nextInstallmentAmount, currencyCode } = plan;
    // A plan without a next date gives an empty string, so no amount is shown without its day.
    return next
      ? fillIn(Txt_Next, { amount: this.money(currencyCode, nextInstallmentAmount), day: showDay(next) })
      : '';
  }

  protected show(plan: Instalment): void {
    this.plan = plan;
    this.isShown = true;
  }
}
