import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { combineLatest, map } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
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
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_TW_Insured_Name"
                [contentValue]="policyData.insuredPersonDetails.insuredName"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_TW_Sum_Insured"
                [contentValue]="amountIn(policyData, policyData.sumAssuredAmount)"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_TW_Maturity_Date"
                [contentValue]="policyData.insurancePolicyMaturityDate"
              />
              @if (policyData.nextPremiumAmount; as premium) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Insurance_TW_Next_Pay_Amt"
                  [contentValue]="amountIn(policyData, premium)"
                />
              }
              @if (policyData.nextPremiumDate; as day) {
                <zorv-label-value
                  [labelValue]="texts.Lbl_Insurance_TW_Next_Pay_Date"
                  [contentValue]="showDay(day)"
                />
              }
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_PaidFrom"
                [contentValue]="policyData.paidFrom"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_Insurer"
                [contentValue]="policyData.insurerName"
              />
              <zorv-label-value
                [labelValue]="texts.Lbl_Insurance_Number"
                [contentValue]="policyData.accountId"
              />
            </div>
            @if (policyData.fundItems; as funds) {
              <card-section [title]="texts.Hdr_Insurance_Funds">
                @for (fund of funds; track fund.fundName) {
                  <zorv-label-value
                    [labelValue]="
                      fillIn(texts.Lbl_Insurance_TW_Balance_Prod_Currency, { fund: fund.fundName })
                    "
                    [contentValue]="fund.balanceInProductCurrency"
                  />
                }
                <zorv-label-value
                  [labelValue]="texts.Lbl_Insurance_TW_Total_Acc_Value_TWD"
                  [contentValue]="money(policyData.currencyCode, policyData.totalFundValue)"
                />
              </card-section>
            }
            <transaction-details-list
              class="list"
              [listData]="listData"
              [bottomMessage]="policyData.transactions.length ? '' : texts.Txt_Insurance_NoPremiums"
            />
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
  private readonly accountId = inject(ActivatedRoute).snapshot.queryParamMap.get('accountId') ?? '';
  protected readonly texts$ = loadTexts('PolicyDetails_100');
  protected listData: readonly ListSection[] = [];
  protected readonly policy = new Loading(() =>
    combineLatest([this.service.getDetails(this.accountId), this.texts$]).pipe(
      map(([policyData, texts]) => {
        this.listData = this.premiumsOf(policyData, texts);
        return policyData;
      }),
    ),
  );
  protected readonly money = this.utils.formatCurrencyHelper;
  protected readonly fillIn = fillIn;
  protected readonly showDay = showDay;

  /** Beside the balances of funds, which name their currencies, the policy's own amounts name none. */
  protected amountIn({ currencyCode, fundItems }: PolicyDetails, amount: string): string {
    return fundItems ? this.utils.amountThousandSeparatorHelper(amount) : this.money(currencyCode, amount);
  }

  private premiumsOf({ currencyCode, transactions }: PolicyDetails, texts: Texts): readonly ListSection[] {
    const menus = transactions.map(({ transactionDate, transactionAmount }) => ({
      data00: texts.Lbl_Insurance_Premium,
      data01: '',
      data10: showDay(transactionDate),
      data11: this.money(currencyCode, transactionAmount),
    }));
    return [{ header: texts.Hdr_Insurance_Premiums, menus }];
  }
}
