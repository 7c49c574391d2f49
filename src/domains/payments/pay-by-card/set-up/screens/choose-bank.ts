/*
 * Lets the customer search the list of banks and pick the one with the payee's account. The choice
 * goes straight into the shared state, and the screen leads back to where he came from.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { type Bank, Banks } from '../../../shared/banks';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { setUpRoad } from '../road';
import { loadTexts } from '../../texts';

/** Which bank has the payee's account. */
@Component({
  selector: 'choose-bank',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_TollwayReg_BankList_Bank" />
        @if (banks.value; as banks) {
          <main>
            <zorv-listsearchselector
              [listContent]="banks"
              [defaultSelection]="chosen"
              [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoMatch }"
              [closeButtonAria]="texts.Lbl_ClearSearch"
              (listEmitter)="choose($event.bank)"
            />
          </main>
        } @else {
          <main class="page-body">
            <loading-state [of]="banks" [failure]="texts.Err_Load" />
          </main>
        }
      </zorv-page>
    }
  `,
})
export class ChooseBank {
  private readonly bankList = inject(Banks);
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_210');
  readonly banks = new Loading(() => this.bankList.getBankList().pipe(map((banks) => banks.map(rowOf))));
  /**
   * Made by the same function as the rows of the list, so both have the same shape. Undefined
   * until a bank is chosen.
   */
  readonly chosen = setUpRoad.state.bank && rowOf(setUpRoad.state.bank);

  choose(bank: Bank): void {
    // Written directly and not through takeRecipient, which would empty the form he is filling in.
    setUpRoad.state.bank = bank;
    this.animation.routingService('backward', '', '');
  }
}

/**
 * Stands below the class because it is first called when the component is made, after the module
 * has run.
 */
const rowOf = (bank: Bank) => ({ bank, label: bank.bankName });
