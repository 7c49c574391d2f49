/*
 * Tells the customer what has come of his application for an account, as the road's state has it:
 * opened, pending or failed. Where the application waits for the tax form, he can sign it here.
 * The accounts that come back are noted in that same state, which turns the page from pending to
 * opened without a new request. From there he goes on to his order if the account and the bond are
 * known, or else leaves.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { accountLabel } from '#base/text';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { chat } from '#domains/information/help/public';
import { loadAccountTexts } from '../account-texts';
import { TaxFormSheet } from '../parts/tax-form-sheet';
import { addressOf, bondPurchaseRoad, noteAccounts, steps } from '../road';
import { showBondDay } from '../../shared/bond-days';

/** The account for bonds is open, waits for the tax form, or there will be none. */
@Component({
  selector: 'bond-account-result',
  imports: [AsyncPipe, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (order.isAccountNew) {
            <result-message
              [title]="texts.Hdr_Opened"
              [text]="
                order.account && !order.opening.reply?.showsLater ? texts.Txt_Opened : texts.Txt_ShowsLater
              "
            />
            @if (order.account; as account) {
              <div class="card">
                <zorv-label-value
                  [labelValue]="texts.Lbl_BondAcct_No"
                  [contentValue]="account.displayAccountNumber"
                />
                @for (payer of order.payers; track payer.accountId) {
                  <zorv-label-value
                    [labelValue]="texts.Lbl_eBondsAO_SttlAcct_Number"
                    [contentValue]="accountLabel(payer)"
                  />
                }
              </div>
            }
          } @else if (hasApplied) {
            <result-message
              [isPending]="!waits"
              [title]="texts.Hdr_Pending"
              [text]="waits ? texts.Txt_Pending : texts.Txt_Taken"
            />
            @if (order.opening.reply?.applicationId; as applicationId) {
              <div class="card">
                <zorv-label-value [labelValue]="texts.Lbl_Application" [contentValue]="applicationId" />
                <zorv-label-value
                  [labelValue]="texts.Lbl_AppliedOn"
                  [contentValue]="showBondDay(order.opening.reply?.appliedOn)"
                />
              </div>
            }
          } @else {
            <result-message [hasFailed]="true" [title]="texts.Hdr_Failed" [text]="texts.Txt_Failed" />
          }
        </main>
        <div class="page-actions">
          @if (canGoOn) {
            <zorv-button [text]="texts.Btn_Order" (onTapEmitter)="wayBack.replace(addressOf(steps.order))" />
          } @else if (!order.isAccountNew && waits) {
            <zorv-button [text]="texts.Btn_Sign" (onTapEmitter)="isFormOpen = true" />
          }
          <zorv-button
            [quiet]="order.isAccountNew ? canGoOn : waits"
            [text]="texts.Btn_Done"
            (onTapEmitter)="animation.routingService('backward', '', '')"
          />
          @if (managerIsThere$ | async) {
            <button type="button" class="link" (click)="wayBack.leadOn(chat)">
              {{ texts.Btn_eBondsAO_ConnectRM }}
            </button>
          }
        </div>
        <tax-form-sheet
          [status]="isFormOpen"
          (signed)="isFormOpen = false; noteAccounts($event)"
          (later)="isFormOpen = false"
          (closed)="isFormOpen = false"
        />
      </zorv-page>
    }
  `,
})
export class BondAccountOpeningResultScreen {
  protected readonly animation = inject(AnimationService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadAccountTexts('eBondsAoSuccess');
  /**
   * Taken once. `noteAccount` assigns into this object and doesn't replace it, so the template
   * sees the new account after the signature.
   */
  protected readonly order = bondPurchaseRoad.state;
  /**
   * Without a reply the state becomes '', which is in neither case, and the page shows the
   * failure. 'open' is missing from the list because the template asks for `isAccountNew` first.
   */
  protected readonly hasApplied = ['waits', 'taken'].includes(this.order.opening.reply?.state ?? '');
  /** For the tax form. */
  protected readonly waits = this.order.opening.reply?.state === 'waits' && this.order.lacksForm;
  protected readonly managerIsThere$ = inject(ManagerChat).isThere$;
  /**
   * A template reaches only members of its class, so the imported functions and constants it uses
   * are repeated here.
   */
  protected readonly accountLabel = accountLabel;
  protected readonly addressOf = addressOf;
  protected readonly noteAccounts = noteAccounts;
  protected readonly chat = chat;
  protected readonly showBondDay = showBondDay;
  protected readonly steps = steps;
  /**
   * The sheet gets this one way, so its three events must each set it back. Unlike on the opening
   * screen, 'later' sends nothing here: the application is already with the bank.
   */
  protected isFormOpen = false;

  /** He can order for an account that the bank has named already. */
  protected get canGoOn(): boolean {
    // Read anew at each check, unlike `waits` and `hasApplied`, since a signature changes the
    // order while the page is open.
    const { isAccountNew, account, securityCode } = this.order;
    // A new account may still be unnamed, and whoever came without a bond has '' as its code. In
    // both cases the order button is missing and 'Done' is no longer quiet, as it is then the main
    // way on.
    return isAccountNew && account !== undefined && securityCode !== '';
  }
}
