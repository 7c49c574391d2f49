import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ManagerChat } from '#core/app/manager-chat';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { AnimationService } from '#core/routing/animation-service';
import { chat } from '#domains/information/help/public';
import { TaxFormSheet } from '../parts/tax-form-sheet';
import { addressOf, bondPurchaseRoad, noteAccounts, steps } from '../road';
import { loadTexts } from '../texts';

/** The account for bonds is open, or waits for the tax form. */
@Component({
  selector: 'bond-account-result',
  imports: [AsyncPipe, controls, TaxFormSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <main class="page-body">
          @if (order.isAccountNew) {
            <result-message [title]="texts.Hdr_Opened" [text]="texts.Txt_Opened" />
            @if (order.account; as account) {
              <div class="card">
                <zorv-label-value
                  [labelValue]="account.accountName"
                  [contentValue]="account.displayAccountNumber"
                />
              </div>
            }
          } @else {
            <result-message [title]="texts.Hdr_Pending" [text]="texts.Txt_Pending" />
          }
        </main>
        <div class="page-actions">
          @if (!order.isAccountNew) {
            <zorv-button [text]="texts.Btn_Sign" (onTapEmitter)="isFormOpen = true" />
          } @else if (order.securityCode) {
            <zorv-button [text]="texts.Btn_Order" (onTapEmitter)="wayBack.replace(addressOf(steps.order))" />
          }
          <zorv-button
            [quiet]="!order.isAccountNew || !!order.securityCode"
            [text]="texts.Btn_Done"
            (onTapEmitter)="goBack()"
          />
          @if (managerIsThere$ | async) {
            <button type="button" class="link" (click)="wayBack.leadOn(chat)">
              {{ texts.Btn_ConnectRM }}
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
  private readonly animation = inject(AnimationService);
  protected readonly wayBack = inject(WayBack);
  protected readonly texts$ = loadTexts('accountResult');
  protected readonly order = bondPurchaseRoad.state;
  protected readonly managerIsThere$ = inject(ManagerChat).isThere$;
  protected readonly addressOf = addressOf;
  protected readonly noteAccounts = noteAccounts;
  protected readonly chat = chat;
  protected readonly steps = steps;
  protected isFormOpen = false;

  protected goBack(): void {
    this.animation.routingService('backward', '', '');
  }
}
