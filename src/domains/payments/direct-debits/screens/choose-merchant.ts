/*
 * Lists the companies that can collect by direct debit and keeps the picked one for the screens
 * that follow. The service's answer is turned into rows of a merchant and its label, which the
 * search list shows; picking a row writes the merchant to the shared eddaRoad state and moves on
 * to the reference screen. Until there is a value, the loading state stands in the list's place.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { FpsEddaAPIService } from '../fps-edda-api-service';
import { type Merchant, noEntries } from '../instructions';
import { eddaRoad, steps } from '../road';
import { loadTexts } from '../texts';

/** Which company collects the money. */
@Component({
  selector: 'edda-choose-merchant',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_eDDA_MerchantList_310" />
        @if (merchants.value; as merchants) {
          <main>
            <zorv-listsearchselector
              [listContent]="merchants"
              [defaultSelection]="selectedMerchantObject"
              [labels]="{ search: texts.Lbl_Search, noMatch: texts.Txt_NoMatch }"
              [closeButtonAria]="texts.Lbl_ClearSearch"
              (listEmitter)="viewDirectDebit($event.merchant)"
            />
          </main>
        } @else {
          <main class="page-body">
            <loading-state
              [of]="merchants"
              [failure]="texts.Lbl_eDDA_BankList_210_UnabletoLoad"
              [retry]="texts.Link_eDDA_BankList_210_Retry"
            />
          </main>
        }
      </zorv-page>
    }
  `,
})
export class ChooseMerchant {
  private readonly service = inject(FpsEddaAPIService);
  private readonly animation = inject(AnimationService);

  protected readonly texts$ = loadTexts('edda_banklist_210');
  protected readonly merchants = new Loading(() =>
    this.service.getMerchantList().pipe(map((merchants) => merchants.map(rowOf))),
  );
  /**
   * Worked out once, when the screen is created, so coming back shows the earlier choice;
   * undefined when no company has been chosen yet.
   */
  protected readonly selectedMerchantObject = eddaRoad.state.merchant && rowOf(eddaRoad.state.merchant);

  /** What was entered was for another company. */
  protected viewDirectDebit(merchant: Merchant): void {
    const { state } = eddaRoad;
    // Compare before state.merchant is overwritten, or the ids would match each time and nothing
    // would be reset. Picking the same company again keeps the entries; a first pick resets them
    // too, as undefined differs from its id.
    if (merchant.merchantID !== state.merchant?.merchantID) Object.assign(state.entries, noEntries());
    state.merchant = merchant;
    this.animation.routingService('forward', '', steps.merchantReference);
  }
}

const rowOf = (merchant: Merchant) => ({ merchant, label: merchant.merchantName });
