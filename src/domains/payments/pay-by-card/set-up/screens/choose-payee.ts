/*
 * Lets the customer pick a registered payee or start with a new one, then goes on to the merchant
 * groups. Registered payees arrive page by page and gather in one growing list, with the index of
 * the next page kept beside it. The button for a new payee does not wait for any page.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { tap } from 'rxjs';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { hasAccount, type RegisteredPayee } from '../../records';
import { TollwayDataService } from '../../tollway-data-service';
import { SetUpHeader } from '../parts/set-up-header';
import { steps, takeRecipient } from '../road';
import { loadTexts } from '../../texts';

/** Somebody whom the customer has paid before, or somebody new. */
@Component({
  selector: 'choose-payee',
  imports: [AsyncPipe, controls, SetUpHeader],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <set-up-header [title]="texts.Hdr_Payee" />
        <main class="page-body">
          <div class="card">
            <button type="button" list-row icon="account" (click)="choose()">{{ texts.Btn_New }}</button>
          </div>
          @if (payees.length) {
            <h2>{{ texts.Hdr_Registered }}</h2>
            <div class="card">
              @for (payee of payees; track payee.payeeId) {
                <button type="button" list-row (click)="choose(payee)">
                  {{ payee.payeeName }}
                  <small>{{ payee.displayAccountNumber }}</small>
                </button>
              }
            </div>
          }
          @if (!page.value) {
            <loading-state [of]="page" [failure]="texts.Err_Load" />
          } @else if (page.value.nextStartIndex) {
            <button type="button" class="link shows-more" (click)="page.again()">{{ texts.Btn_More }}</button>
          }
        </main>
      </zorv-page>
    }
  `,
})
export class ChoosePayee {
  private readonly service = inject(TollwayDataService);
  private readonly animation = inject(AnimationService);

  readonly texts$ = loadTexts('TollwaySetup_055');
  payees: readonly RegisteredPayee[] = [];
  private listNextIndex?: string;
  /**
   * One request per page: the first goes out without an index, and page.again() uses the index
   * that the last answer left. A failed request skips the tap, so the list and the index stay as
   * they were and another try asks for the same page.
   */
  readonly page = new Loading(() =>
    this.service.apiBillPaymentPayee(this.listNextIndex).pipe(
      tap(({ payeeList, nextStartIndex }) => {
        // Of ten payees with three that hasAccount turns down, seven are added. A page may add
        // none and still have a next one, so the button for more depends on nextStartIndex and not
        // on the number of rows.
        const all = payeeList.filter(hasAccount);
        this.payees = [...this.payees, ...all];
        this.listNextIndex = nextStartIndex;
      }),
    ),
  );

  /**
   * Without an argument the payee is new, and registered is passed on as undefined. ChooseGroup
   * reads it to decide whether to narrow its groups.
   */
  choose(registered?: RegisteredPayee): void {
    takeRecipient({ registered });
    this.animation.routingService('forward', '', steps.chooseGroup);
  }
}
