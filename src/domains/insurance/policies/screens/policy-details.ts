/*
 * Shows a single policy, named by the accountId in the query: its main figures, its funds and the
 * premiums paid. The loader joins the policy with the texts, because the premium rows need both,
 * and fills the rows before it hands the policy to the template. A figure that the bank doesn't
 * give loses its row, and the funds section goes when there is neither a fund nor a total. Until
 * there is a policy, the loading control takes the place of it all.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map } from 'rxjs';
import { showDay } from '#base/days';
import { withCurrency } from '#base/money';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import type { ListSection } from '#core/controls/transaction-details-list';
import { AppUtils } from '#core/market/app-utils';
import { type PolicyDetails, PolicyService } from '../policies';
import { loadTexts, type Texts } from '../texts';

/** One policy: who and what is insured, what it has saved, and the premiums that were paid. */
@Component({
  selector: 'insurance-policy-details',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="policy.value?.productName ?? texts.Hdr_Insurance_Policy" />
        <main class="page-body">
          @if (policy.value; as policyData) {
            <div class="card">
              @if (policyData.insuredPersonDetails?.insuredName; as name) {
                <zorv-label-value [labelValue]="texts.Lbl_Insurance_TW_Insured_Name" [contentValue]="name" />
              }
              @if (policyData.sumAssuredAmount; as sum) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Insurance_TW_Sum_Insured"
                  [contentValue]="amount(sum)"
                />
              }
              @if (policyData.insurancePolicyMaturityDate; as day) {
                <zorv-label-value [labelValue]="texts.Lbl_Insurance_TW_Maturity_Date" [contentValue]="day" />
              }
              @if (policyData.nextPremiumAmount; as premium) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Insurance_TW_Next_Pay_Amt"
                  [contentValue]="amount(premium)"
                />
              }
            </div>
            @if (policyData.fundItems?.length || policyData.totalFundValue) {
              <card-section [title]="texts.Hdr_Insurance_Funds">
                @for (fund of policyData.fundItems; track $index) {
                  @if (fund.balanceInProductCurrency; as balance) {
                    <zorv-label-value
                      [labelValue]="texts.Lbl_Insurance_TW_Balance_Prod_Currency"
                      [contentValue]="balance"
                    />
                  }
                }
                @if (policyData.totalFundValue; as total) {
                  <zorv-label-value
                    [labelValue]="texts.Lbl_Insurance_TW_Total_Acc_Value_TWD"
                    [contentValue]="withCurrency(currency, amount(total))"
                  />
                }
              </card-section>
            }
            <!-- Where the bank leaves them out, nobody knows whether any was paid. -->
            @if (policyData.transactions; as premiums) {
              <transaction-details-list
                class="list"
                [listData]="listData"
                [bottomMessage]="premiums.length ? '' : texts.Txt_Insurance_NoPremiums"
              />
            }
          } @else {
            <loading-state [of]="policy" [failure]="texts.Err_Insurance_Policy" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    .list {
      margin: 0 calc(-1 * var(--space-4));
    }
  `,
})
export class InsurancePolicyDetails {
  private readonly utils = inject(AppUtils);
  private readonly service = inject(PolicyService);
  /**
   * Read once from the snapshot, so another accountId in the query of an open screen is not picked
   * up.
   */
  private readonly accountId = inject(ActivatedRoute).snapshot.queryParamMap.get('accountId') ?? '';
  protected readonly texts$ = loadTexts('PolicyDetails_100');
  protected listData: readonly ListSection[] = [];
  /**
   * combineLatest waits until both the policy and the texts have come, and runs the map again
   * should either bring a new value. An error from the service passes through it to the loader.
   */
  protected readonly policy = new Loading(() =>
    combineLatest([this.service.getDetails(this.accountId), this.texts$]).pipe(
      map(([policyData, texts]) => {
        // Set before the policy is returned, so the rows are ready by the time the template has a
        // value to show.
        this.listData = this.premiumsOf(policyData, texts);
        return policyData;
      }),
    ),
  );
  /** The policy's own amounts come without their currency, and have the decimals that the insurer gives them. */
  protected readonly amount = this.utils.amountFormatter;
  /**
   * On this screen only the total of the funds is shown with it.
   */
  protected readonly currency = this.utils.getLocalCurrency();
  /**
   * Handed on as a member, since the template can't reach an import.
   */
  protected readonly withCurrency = withCurrency;

  /**
   * The default lets a reply without transactions through, which gives a section with no rows. The
   * template doesn't show that section, because it tests the policy's own field. An empty list
   * from the bank does pass that test, and is shown with the text that there are no premiums.
   */
  private premiumsOf({ transactions = [] }: PolicyDetails, texts: Texts): readonly ListSection[] {
    // A premium without a date keeps its row and leaves the date empty, so no payment drops out of
    // the list.
    const menus = transactions.map(({ transactionDate, transactionAmount }) => ({
      data00: texts.Lbl_Insurance_Premium,
      data01: '',
      data10: transactionDate ? showDay(transactionDate) : '',
      data11: this.amount(transactionAmount),
    }));
    // All premiums go into one section, in the order in which they came. Nothing is sorted here.
    return [{ header: texts.Hdr_Insurance_Premiums, menus }];
  }
}
