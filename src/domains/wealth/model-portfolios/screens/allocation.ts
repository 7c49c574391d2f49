/*
 * Lets the customer type a new percentage for each fund and writes the result to the shared
 * portfolio road. The rows are a working copy made from the state's funds when the screen is
 * built; typing changes only them. The state is touched in goNext, once the shares add up, or in
 * revert, which puts the bank's mix back. Both then return to the portfolio step.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { type Decimal, showPercent } from '#base/money';
import { controls } from '#core/controls/controls';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { isEligibleRevertToRecommendation, isShare, missingOf } from '../portfolio';
import type { PortfolioFund } from '../records';
import { portfolioRoad, steps, takePortfolio } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/**
 * The text as typed and the number read from it. They have to change together, as the field shows
 * typed while the checks and goNext use share.
 */
interface Row {
  readonly fund: PortfolioFund;
  typed: string;
  share?: Decimal;
}

/** How much of the customer's money goes into each fund. */
@Component({
  selector: 'change-allocation',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Allocation" />
        <main class="page-body">
          <p>{{ texts.Txt_Allocation }}</p>
          <section class="card">
            @for (row of rows; track row.fund.fundCode) {
              <zorv-textbox
                valueType="amount"
                currencySymbol="%"
                [labelText]="row.fund.fundName"
                [value]="row.typed"
                [errorText]="isShare(row.share) ? '' : texts.Err_Share"
                (focusInEmitter)="tags.editShare(row.fund.fundName)"
                (onChangeEmitter)="inputValueChange($event, row)"
              />
            }
          </section>
          @if (canRevert) {
            <button type="button" class="link" (click)="revert()">{{ texts.Btn_Revert }}</button>
          }
        </main>
        <div class="page-actions">
          <notice-box kind="warn" [text]="errorIn(texts)" />
          <zorv-button
            [text]="isKrq ? texts.Btn_Next : texts.Txt_Aria_Next"
            [disabled]="isNextButtonDisabled()"
            (onTapEmitter)="goNext()"
          />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--space-3);
    }
  `,
})
export class ChangeAllocation {
  private readonly animation = inject(AnimationService);
  private readonly utils = inject(AppUtils);
  protected readonly tags = portfolioTags();
  private readonly state = portfolioRoad.state;
  protected readonly isKrq = this.state.isKrq;
  protected readonly texts$ = loadTexts('eMFPortfolioCustomization_200');
  protected readonly isShare = isShare;
  protected readonly rows: readonly Row[] = this.state.funds.map((fund) => {
    const typed = this.utils.amountFormatter(fund.productAllocationPercentage);
    // The formatted text is read back with the same reader that handles typing, so an untouched
    // row is checked just like an edited one.
    return { fund, typed, share: this.utils.readTyped(typed) };
  });
  /**
   * Worked out once from the saved funds, so the link does not come and go while he types.
   */
  protected readonly canRevert = isEligibleRevertToRecommendation(
    this.state.chosen?.productListing ?? [],
    this.state.funds,
  );

  constructor() {
    this.tags.open('allocation');
  }

  protected inputValueChange(typed: string, row: Row): void {
    Object.assign(row, { typed, share: this.utils.readTyped(typed) });
    // Checked after the row is updated, so the tag speaks of the new total. It is sent for each
    // change that still leaves the button disabled.
    if (this.isNextButtonDisabled()) this.tags.wrongAllocation();
  }

  protected isNextButtonDisabled(): boolean {
    // A right total is not enough, since one share that is out of bounds can be balanced by
    // another. goNext relies on both checks when it turns the shares into numbers.
    return !this.missing.eq(0) || !this.rows.every(({ share }) => isShare(share));
  }

  protected errorIn(texts: Texts['eMFPortfolioCustomization_200']): string {
    const { missing } = this;
    if (missing.eq(0)) return '';
    // The sign only picks the text and is dropped from the number: with -5 missing, the message
    // for too much says 5 percent.
    const percent = showPercent(missing.abs(), this.utils.format);
    return missing.gt(0)
      ? `${texts.Err_LowAllocation_Text1} ${percent} ${texts.Err_LowAllocation_Text2}`
      : `${texts.Err_AllocationExceeded_Text1} ${percent} ${texts.Err_AllocationExceeded_Text2}`;
  }

  protected goNext(): void {
    const isSame = this.rows.every(({ fund, share }) => Number(share) === fund.productAllocationPercentage);
    // New fund objects are made instead of changing the old ones, because funds can be the very
    // list that chosen holds. Writing into it would alter the bank's mix, and isCustomised and
    // revert would have nothing left to compare with or return to. If no share has changed, the
    // list stays as it is.
    if (!isSame)
      this.state.funds = this.rows.map(({ fund, share }) => ({
        ...fund,
        productAllocationPercentage: Number(share),
      }));
    this.leave();
  }

  protected revert(): void {
    // What was typed needs no reset, as the rows go with the screen. Besides the shares,
    // takePortfolio also brings back funds that were swapped or removed.
    if (this.state.chosen) takePortfolio(this.state.chosen);
    this.leave();
  }

  /** To the portfolio, also where he has come from the pages, which know nothing of his shares. */
  private leave(): void {
    this.animation.returnTo(steps.portfolio);
  }

  private get missing() {
    return missingOf(this.rows.map(({ share }) => share));
  }
}
