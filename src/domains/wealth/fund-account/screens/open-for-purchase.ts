/*
 * Puts the opening of a fund account between choosing a fund and ordering it. The order under way
 * supplies the owner, the fund and the kind of account that is missing. When the account is open,
 * it is noted in the order, the page turns to a success message and the order moves on at once. If
 * the order stays here, its two buttons let the customer go on or change the amounts; if no
 * account can be linked, another screen takes over.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject, ViewChild } from '@angular/core';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { controls } from '#core/controls/controls';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { amountsStep, fundPurchaseRoad, OrderNext } from '../../fund-buy/public';
import { missingAccounts } from '../../shared/fund-accounts';
import type { FundAccountKind } from '../../shared/fund-records';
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
              [fund]="order.fund"
              (lacksAccount)="tellLack()"
              (opened)="takeAccount($event)"
            />
          </main>
        }
        <div class="page-actions" [hidden]="!isOpened">
          <order-next [text]="texts.Btn_GoOn" (pressed)="goOn()" />
          <zorv-button quiet [text]="texts.Btn_Change" (onTapEmitter)="changeOrder()" />
        </div>
      </zorv-page>
    }
  `,
})
export class OpenAccountForPurchase {
  private readonly animation = inject(AnimationService);
  private readonly common = inject(CommonService);
  protected readonly texts$ = loadTexts('openForPurchase');
  protected readonly order = fundPurchaseRoad.state;
  /**
   * Read once, so it stays the same after takeAccount has changed the order. The route's guard
   * lets customers in only while missingAccounts finds something, so the fallback is for the case
   * that it finds nothing here.
   */
  protected readonly kind = missingAccounts(this.order) ?? 'MF_AND_RSP';
  protected readonly ordered = this.order.entryPoint === 'coffrel' ? 'moneyMarket' : 'fund';
  protected isOpened = false;

  @ViewChild(OrderNext) private readonly next?: OrderNext;

  constructor() {
    tellPage(inject(AnalyticsEngine), this.common.isKrqFlow, this.order.entryPoint);
  }

  /** He has it, even while the bank can't be asked about it. */
  protected takeAccount(opened: FundAccountKind): void {
    const { relationship } = this.order;
    // Must come before goOn, so that the next steps find the account in the order. Without a
    // relationship the value stays undefined.
    this.order.relationship = relationship && { ...relationship, opened };
    this.isOpened = true;
    this.goOn();
  }

  protected tellLack(): void {
    // Replaces the address, so the way back from the error screen doesn't lead to this one, which
    // would send him forward again.
    this.animation.routingService('forward', '', 'mutual-fund/mac-err-page', { replaceUrl: true });
  }

  protected goOn(): void {
    this.next?.goOn();
  }

  protected changeOrder(): void {
    this.animation.returnTo(amountsStep(this.common));
  }
}
