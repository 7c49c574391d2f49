/*
 * Lets the customer rework the portfolio in portfolioRoad.state on a sheet with two faces: a menu
 * of changes or, once `list` is set, the funds to pick from. A menu row leads to the allocation
 * step or sets `list`; the pick then goes to FundExchange, or the fund leaves the shared state and
 * `changed` is emitted. If a change already waits in state.change when the component is built, the
 * sheet starts open at that list.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { FundExchange } from '../fund-exchange';
import { withoutFund } from '../portfolio';
import type { PortfolioFund } from '../records';
import { type FundChange, kindOf, portfolioRoad, steps } from '../road';
import { portfolioTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** How the texts call what is changed. */
const namesOfKinds = {
  own: 'Txt_CustomizationAllocation_Customized',
  income: 'Txt_CustomizationAllocation_Income',
  growth: 'Txt_CustomizationAllocation_Growth',
  both: 'Txt_CustomizationAllocation_IncomeGrowth',
} as const;

/** All that a customer can change of his portfolio, on a sheet. */
@Component({
  selector: 'change-portfolio',
  imports: [AsyncPipe, controls],
  template: `
    <div class="card">
      <button type="button" list-row icon="settings" (click)="open()">{{ text }}</button>
      @if (revertText) {
        <button type="button" list-row icon="back" (click)="revert.emit()">{{ revertText }}</button>
      }
    </div>
    @let fundTexts = fundTexts$ | async;
    @if (fundTexts && (texts$ | async); as texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
        @if (list) {
          <h2>
            {{ list === 'changeFund' ? fundTexts.Txt_ChangeFund_Title : fundTexts.Txt_DeleteFund_Title }}
          </h2>
          <div>
            @for (fund of state.funds; track fund.fundCode) {
              <button type="button" list-row (click)="choose(fund)">{{ fund.fundName }}</button>
            }
          </div>
        } @else {
          <h2>{{ texts.Hdr_Menu }}</h2>
          <p>{{ texts[namesOfKinds[kindOf(state)]] }}</p>
          <div>
            @for (row of rowsIn(texts, fundTexts); track row.title) {
              <button type="button" list-row (click)="row.open()">
                {{ row.title }}<small>{{ row.text }}</small>
              </button>
            }
          </div>
        }
      </zorv-bottomsheet>
    }
  `,
})
export class ChangePortfolio {
  private readonly animation = inject(AnimationService);
  private readonly exchanges = inject(FundExchange);
  private readonly tags = portfolioTags();
  protected readonly texts$ = loadTexts('eMFPortfolioCustomization_200');
  protected readonly fundTexts$ = loadTexts('eMFPortfolioCustomization_230');
  protected readonly kindOf = kindOf;
  protected readonly namesOfKinds = namesOfKinds;
  protected readonly state = portfolioRoad.state;
  /** Of which a fund is to be chosen. It stays while the sheet sinks. */
  protected list?: FundChange = this.state.change;
  /**
   * Has to stand below `list`, as fields are set up in order: with 'removeFund' waiting, the sheet
   * starts open at the funds, with nothing waiting it starts closed. The constructor body runs
   * after both, so it can clear state.change without harm to them.
   */
  protected isOpen = this.list !== undefined;

  @Input({ required: true }) text!: string;
  /** Without it, there is nothing to go back to. */
  @Input() revertText = '';
  @Output() readonly revert = new EventEmitter<void>();
  /** Other funds make up the portfolio now. */
  @Output() readonly changed = new EventEmitter<void>();

  constructor() {
    // It opens by itself only once.
    this.state.change = undefined;
  }

  protected open(): void {
    // Drops the list of the last visit; otherwise the sheet would open at the funds and not at the
    // menu.
    this.list = undefined;
    this.isOpen = true;
    this.tags.tap('modify', 'Modify Selected Fund');
    this.tags.open('menu');
  }

  /** The last fund stays. */
  protected rowsIn(
    texts: Texts['eMFPortfolioCustomization_200'],
    fundTexts: Texts['eMFPortfolioCustomization_230'],
  ) {
    const rows = [
      {
        title: texts.Btn_EditAllocation,
        text: texts.Txt_EditAllocation,
        // Leaves for a step of its own, whereas the two rows below stay on the sheet and only turn
        // it to the funds.
        open: () => {
          this.tags.edit('editAllocation');
          this.animation.routingService('forward', '', steps.allocation);
        },
      },
      {
        title: fundTexts.Txt_ChangeFund_Title,
        text: fundTexts.Txt_ChangeFund,
        open: () => this.show('changeFund'),
      },
      {
        title: fundTexts.Txt_DeleteFund_Title,
        text: fundTexts.Txt_DeleteFund,
        open: () => this.show('removeFund'),
      },
    ];
    // Deleting has to remain the third row, because the cut goes by place: with one fund, slice(0,
    // 2) keeps editing and changing and drops deleting.
    return this.state.funds.length > 1 ? rows : rows.slice(0, 2);
  }

  protected choose(fund: PortfolioFund): void {
    // Only `isOpen` changes here. The branch below still needs `list` to know what the pick was
    // for.
    this.isOpen = false;
    if (this.list === 'changeFund') {
      // Ends without `changed`, since this method has not altered state.funds; begin() takes it
      // from here.
      this.exchanges.begin(fund);
      return;
    }
    // The state is replaced before `changed` goes out, so a listener that reads state.funds
    // already finds the new portfolio.
    this.state.funds = withoutFund(this.state.funds, fund);
    this.changed.emit();
  }

  /**
   * Expects the sheet to be open, for it sets `list` but not `isOpen`.
   */
  private show(list: FundChange): void {
    this.list = list;
    this.tags.edit(list);
    this.tags.open(list);
  }
}
