/*
 * Asks on a sheet, for the funds with canPayOut, what is to become of their dividends, and writes
 * the answers into the funds of portfolioRoad.state. `chosen` comes at once from ask() if there is
 * nothing to ask, and otherwise from goOn(). Closing the sheet in another way emits nothing, so
 * whoever waits for `chosen` does not go on.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import type { DividendInstruction, PortfolioFund } from '../records';
import { portfolioRoad } from '../road';
import { loadTexts, type Texts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers of digital wealth choose what becomes of what the funds of their portfolio earn. */
    isDividendMethodFeatureEnabled: boolean;
  }
}

/** Asks it of each fund that can do both. The page's button for the order calls `ask`. */
@Component({
  selector: 'dividend-choice',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
        <h2>{{ texts.Hdr_Dividends }}</h2>
        <p>{{ texts.Txt_Dividends }}</p>
        @for (fund of funds; track fund.fundCode) {
          <zorv-custom-select
            [desc]="fund.fundName"
            [options]="optionsIn(texts)"
            [chosen]="fund.dividendInstruction ?? ''"
            (newValue)="choose(fund, $event)"
          />
        }
        <zorv-button [text]="texts.Btn_GoOn" [disabled]="isMissing" (onTapEmitter)="goOn()" />
      </zorv-bottomsheet>
    }
  `,
})
export class DividendChoice {
  private readonly isSupported = inject(CommonService).getFeatureRuleByKey('isDividendMethodFeatureEnabled');
  private readonly state = portfolioRoad.state;
  protected readonly texts$ = loadTexts('dividends');
  protected isOpen = false;

  /** He has said it of all of them, or there is nothing to choose. */
  @Output() readonly chosen = new EventEmitter<void>();

  ask(): void {
    // All three have to hold. With two funds of which neither has canPayOut, the sheet stays shut
    // and `chosen` is emitted right away.
    this.isOpen = this.isSupported && this.state.isKrq && this.funds.length > 0;
    if (!this.isOpen) this.chosen.emit();
  }

  protected get funds(): readonly PortfolioFund[] {
    return this.state.funds.filter(({ canPayOut }) => canPayOut);
  }

  /**
   * An answer from an earlier visit counts, too, since it lies in the shared funds, so the button
   * can be enabled as soon as the sheet opens.
   */
  protected get isMissing(): boolean {
    return this.funds.some(({ dividendInstruction }) => !dividendInstruction);
  }

  protected optionsIn({ Txt_Instructions: names }: Texts['dividends']) {
    return (['PAYOUT', 'REINVEST'] as const).map((value) => ({ value, label: names[value] }));
  }

  /**
   * Builds a new array with a copy of the one fund and passes the others on as they are. The
   * getters above read the state afresh, so `isMissing` turns false once the last fund has its
   * answer.
   */
  protected choose({ fundCode }: PortfolioFund, dividendInstruction: DividendInstruction): void {
    this.state.funds = this.state.funds.map((fund) =>
      fund.fundCode === fundCode ? { ...fund, dividendInstruction } : fund,
    );
  }

  protected goOn(): void {
    this.isOpen = false;
    this.chosen.emit();
  }
}
