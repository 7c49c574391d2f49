/*
 * Lets the customer sell part or all of a fund and pick the account to be credited, and hands the
 * resulting units to `SellForm`. Each choice made here goes through `changeSale` into the state of
 * `fundSaleRoad`; amount, error text and units are worked out from that state whenever they are
 * read, and none is stored in the class. The accounts depend on the fund, so they are loaded again
 * when the form proposes or reports one.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY, map, switchMap, tap } from 'rxjs';
import type { Decimal } from '#base/money';
import { fillIn, joined } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import { changeSale, fundSaleRoad, offerAccounts, SellForm } from '../../fund-sell/public';
import { accountRow } from '../../shared/account-row';
import { FundInvestorsApi } from '../../shared/fund-investors-api';
import type { FundHolding } from '../../shared/fund-sales';
import { availableAmount, faultIn, isPaidAtOnce, leastAmount, unitsFor } from '../sale';
import { tellPage } from '../tags';
import { loadSellTexts, type SellTexts } from '../trade-texts';

/** How much money the customer takes out of a money-market fund, and into which account. */
@Component({
  selector: 'sell-money-market',
  imports: [AsyncPipe, controls, SellForm, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <sell-form
        assetType="MONEY_MARKET"
        [title]="texts.Hdr_Sell"
        [none]="texts.Txt_None"
        [units]="units"
        (proposed)="accounts.again()"
        (chosen)="accounts.again()"
      >
        @if (sale.fundDetail; as fund) {
          <lumora-uiux-tab-list class="equal" [attr.aria-label]="texts.Hdr_Sell">
            @for (one of [true, false]; track one) {
              <button
                type="button"
                role="tab"
                [attr.aria-selected]="one === !sale.sellsAll"
                (click)="change({ sellsAll: !one })"
              >
                {{ one ? texts.Btn_Partial : texts.Btn_All }}
              </button>
            }
          </lumora-uiux-tab-list>
          @if (!sale.sellsAll) {
            <zorv-textbox
              valueType="amount"
              [labelText]="texts.Txt_Placeholder_Input"
              [currencySymbol]="fund.currencyCode"
              [maxlength]="15"
              [value]="sale.typedAmount"
              [errorText]="faultOf(fund, texts)"
              (onChangeEmitter)="change({ typedAmount: $event })"
            />
          }
          @if (amountOf(fund); as amount) {
            <p>{{ timing(amount, fund, texts) }}</p>
          }
          @if (accounts.value; as all) {
            @if (all.length) {
              <div class="card">
                <choice-row
                  [label]="texts.Lbl_CreditTo"
                  [options]="all"
                  [chosen]="chosenIn(all)"
                  (chosenChange)="change({ settlementAccount: $event })"
                />
              </div>
            } @else {
              <notice-box kind="warn" [text]="texts.Err_NoAccount" />
            }
          } @else {
            <loading-state [of]="accounts" [failure]="texts.Err_Load" />
          }
          <p>
            <small>{{ disclaimer(fund, texts) }}</small>
          </p>
        }
      </sell-form>
    }
  `,
})
export class SellMoneyMarket {
  private readonly investors = inject(FundInvestorsApi);
  private readonly utils = inject(AppUtils);
  protected readonly texts$ = loadSellTexts();
  /**
   * Read here but not written to directly: changes go through `change` below.
   */
  protected readonly sale = fundSaleRoad.state;
  protected readonly change = changeSale;
  /** Those that can get the money. */
  protected readonly accounts = new Loading(() =>
    this.sale.fundDetail
      ? this.investors
          .getSettlementAccoutsList(this.sale.fundDetail.mfAccountId, this.sale.fundDetail.currencyCode)
          .pipe(
            tap(offerAccounts),
            switchMap((all) =>
              this.texts$.pipe(
                map(({ Txt_mfSellRecap_AvailableBal: available }) =>
                  all.map((account) => {
                    // `offerAccounts` has already received the accounts as they came. From here on
                    // they are rows for the choice.
                    const row = accountRow(account, this.utils);
                    // The note comes after the spread so that it replaces the row's own, now with
                    // the label for the available balance in front.
                    return { ...row, note: joined(' ', available, row.note) };
                  }),
                ),
              ),
            ),
          )
      : EMPTY,
  );

  constructor() {
    tellPage(inject(AnalyticsEngine), 'coffrel-sell-200');
  }

  /** Nothing before he knows who gets the money. */
  protected get units(): Decimal | undefined {
    // For a full sale the units come straight from the holding instead of being worked out from an
    // amount, so the whole holding is sold. For a partial sale they follow from the typed amount,
    // and stay undefined as long as `amountOf` rejects it.
    const { fundDetail: fund, sellsAll, settlementAccount } = this.sale;
    if (!fund || !settlementAccount) return undefined;
    const amount = this.amountOf(fund);
    return sellsAll ? fund.unitHeld : amount && unitsFor(amount, fund);
  }

  /** Nothing while it is none that can be sold. */
  protected amountOf(fund: FundHolding): Decimal | undefined {
    // A full sale ignores the typed text, which stays in the state and counts again when the
    // customer returns to the partial tab.
    if (this.sale.sellsAll) return availableAmount(fund);
    const amount = this.utils.readTyped(this.sale.typedAmount);
    // An amount that is too large or too small counts like none at all: the line about timing
    // disappears and no units reach the form.
    return amount && !faultIn(amount, fund) ? amount : undefined;
  }

  /**
   * Compares ids and not objects, because each loading builds new rows and the stored account
   * would not be identical to any of them.
   */
  protected chosenIn<Row extends { readonly accountId: string }>(rows: readonly Row[]): Row | undefined {
    return rows.find(({ accountId }) => accountId === this.sale.settlementAccount?.accountId);
  }

  /**
   * Uses the same reading and the same check as `amountOf`, so a message appears exactly when a
   * readable amount is held back. An empty field gives no message, although nothing can be sold
   * yet.
   */
  protected faultOf(fund: FundHolding, texts: SellTexts): string {
    const amount = this.utils.readTyped(this.sale.typedAmount);
    const fault = amount && faultIn(amount, fund);
    if (!fault) return '';
    // The message names the limit that was missed: the available amount for `tooMuch`, the least
    // amount for any other fault.
    return fault === 'tooMuch'
      ? fillIn(texts.Err_TooMuch, { amount: this.money(availableAmount(fund), fund) })
      : fillIn(texts.Err_TooLittle, { amount: this.money(leastAmount(fund), fund) });
  }

  /**
   * Without a threshold the plain next-day text is enough. With one, `isPaidAtOnce` picks the
   * wording, and the sum shown inside either sentence is the threshold, not the amount being sold.
   */
  protected timing(amount: Decimal, fund: FundHolding, texts: SellTexts): string {
    const { redemptionThresholdAmount: most } = fund;
    if (!most) return texts.Txt_NextDay;
    return isPaidAtOnce(amount, fund)
      ? joined(
          ' ',
          texts.Txt_AmtSettlement_SameDayPartial1,
          this.money(most, fund),
          texts.Txt_AmtSettlement_SameDayPartial2,
        )
      : joined(
          ' ',
          texts.Txt_AmtSettlement_NextDayPartial1,
          this.money(most, fund),
          texts.Txt_AmtSettlement_NextDayPartial2,
        );
  }

  /**
   * The sentence about same-day payment needs both the threshold and the cut-off time. With 50000
   * and 15:00 five parts stand before the closing text; if either is missing, the closing text
   * stands alone instead of a sentence with a gap.
   */
  protected disclaimer(fund: FundHolding, texts: SellTexts): string {
    const { redemptionThresholdAmount: most, customerCutOffTime: time } = fund;
    const atOnce =
      most && time
        ? [
            texts.Txt_MMFSellInput_Disclaimer,
            this.money(most, fund),
            texts.Txt_MMFSellInput_Disclaimer1,
            time,
            texts.Txt_MMFSellInput_Disclaimer1_GMTTime,
          ]
        : [];
    return joined(' ', ...atOnce, texts.Txt_MMFSellInput_Disclaimer2);
  }

  /**
   * Amounts are written in the currency of the fund, whatever account is credited.
   */
  private money(amount: Decimal, { currencyCode }: FundHolding): string {
    return this.utils.formatCurrencyHelper(currencyCode, amount);
  }
}
