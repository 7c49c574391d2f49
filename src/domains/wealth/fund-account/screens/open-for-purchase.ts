import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { fundPurchaseRoad, OrderNext } from '../../fund-buy/public';
import { missingAccounts } from '../../shared/fund-purchase';
import { OpenFundAccount } from '../open-fund-account';
import { tellPage } from '../tags';
import { loadTexts } from '../texts';

/** Once the account is open, the order goes on by itself. Where it can't, the customer sees why. */
@Component({
  selector: 'open-account-for-purchase',
  imports: [AsyncPipe, controls, OpenFundAccount, OrderNext],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        @if (isOpened) {
          <main class="page-body">
            <result-message [title]="texts.Hdr_Opened" [text]="texts.Txt_Opened" />
          </main>
        } @else {
          <page-header [title]="texts.Hdr_Open" />
          <main class="page-body">
            <open-fund-account
              [relationshipId]="order.relationship?.relationshipId ?? ''"
              [kind]="kind"
              [ordered]="ordered"
              (opened)="goOn($event)"
            />
          </main>
        }
        <div class="page-actions" [hidden]="!isOpened">
          <order-next [text]="texts.Btn_GoOn" (pressed)="goOn()" />
        </div>
      </zorv-page>
    }
  `,
})
export class OpenAccountForPurchase {
  protected readonly texts$ = loadTexts('openForPurchase');
  protected readonly order = fundPurchaseRoad.state;
  protected readonly kind = missingAccounts(this.order) ?? 'MF_AND_RSP';
  protected readonly ordered = this.order.entryPoint === 'coffrel' ? 'moneyMarket' : 'fund';
  protected isOpened = false;

  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    tellPage(inject(AnalyticsEngine), inject(CommonService).isKrqFlow, this.order.entryPoint);
  }

  /** @param account may be another than he has chosen: of a few, this one is now open for savings plans. */
  protected goOn(account = this.order.account): void {
    this.order.account = account;
    this.isOpened = true;
    this.next?.goOnWithNewAccount();
  }
}
