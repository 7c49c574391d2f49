import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { EMPTY } from 'rxjs';
import { showDay } from '#base/days';
import type { BankAmount, Decimal } from '#base/money';
import { fillIn } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import {
  BondFacts,
  BondPapers,
  BondReviews,
  type BondTexts,
  costsOf,
  type Fact,
  fact,
  loadBondTexts,
  termsKey,
  yieldsOf,
} from '../../bond-detail/public';
import { BondPromise } from '../../shared/bond-promise';
import type { BondDocument, BondRecord, ReviewedBondOrder } from '../../shared/bond-records';
import { EbondsApiService } from '../../shared/ebonds-api';
import { OrderRefusal } from '../parts/order-refusal';
import { addressOf, bondPage, bondPurchaseRoad, steps } from '../road';
import { mostSettled } from '../settlement';
import { orderTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

declare module '#core/stores/global-config' {
  interface EbondsRules {
    /** What the bank recommends to all counts as no advice. */
    readonly SUPPORTSOLICITED?: boolean;
  }
}

/** The order as the bank will carry it out, and what the customer has to read and agree to before. */
@Component({
  selector: 'bond-review',
  imports: [AsyncPipe, BondFacts, BondPromise, controls, OrderRefusal],
  template: `
    @let texts = texts$ | async;
    @let names = names$ | async;
    @let words = words$ | async;
    @let bond = order.bond;
    @let reviewed = order.reviewed;
    @if (texts && names && words && bond && reviewed) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Review" [attr.inert]="order.purchase.isBusy ? '' : null" />
        <main class="page-body" [attr.inert]="order.purchase.isBusy ? '' : null">
          <div class="card">
            <div list-row>
              {{ bond.securityName }}
              <small>{{ isDiscussed(bond) ? texts.Lbl_Discussed : texts.Lbl_NonDiscussed }}</small>
            </div>
            <bond-facts [facts]="costs(reviewed, texts, names)" (explained)="tags.explain($event)" />
          </div>
          <div class="card">
            <bond-facts [facts]="earnings(bond, reviewed, texts, words)" (explained)="tags.explain($event)" />
          </div>
          <bond-promise [bond]="bond" />
          <div class="card">
            <div list-row>
              <small>{{ texts.Lbl_From }}</small>
              {{ order.settlementAccount?.accountName }} {{ order.settlementAccount?.displayAccountNumber }}
              <small>{{
                fillIn(texts.Txt_Available, {
                  amount: utils.formatCurrencyHelper(
                    order.settlementAccount?.currencyCode,
                    order.settlementAccount?.availableBalance
                  ),
                })
              }}</small>
            </div>
            <div list-row>
              <small>{{ texts.Lbl_Into }}</small>
              {{ order.account?.accountName }} {{ order.account?.displayAccountNumber }}
            </div>
          </div>
          @if (documents.value; as documents) {
            <div class="card">
              <button type="button" list-row icon="document" (click)="showProduct()">
                {{ texts.Lbl_Product }}
                <small>{{
                  reviews.hasViewedAll(bond, documents) ? texts.Txt_AllRead : texts.Txt_ReviewRequired
                }}</small>
              </button>
              <label>
                <input
                  #terms
                  type="checkbox"
                  class="tick-box"
                  [checked]="order.hasAgreed"
                  (change)="selectCheck(terms.checked, bond, documents)"
                />
                {{ texts.Txt_Terms }}
              </label>
              <button type="button" class="link" (click)="openTerms(bond, documents)">
                {{ texts.Lbl_Terms }}
              </button>
              @if (isSpecial) {
                <label>
                  <input
                    #special
                    type="checkbox"
                    class="tick-box"
                    [checked]="order.knowsSpecial"
                    (change)="selectCheckSpec(special)"
                  />
                  {{ texts.Txt_Special }}
                </label>
              }
            </div>
          } @else {
            <loading-state [of]="documents" [failure]="texts.Err_Load" />
          }
        </main>
        <div class="page-actions">
          <order-refusal [of]="why" [relationshipId]="order.relationshipId" (solved)="confirm(texts)" />
          <zorv-button
            [text]="texts.Btn_Confirm"
            [disabled]="!canConfirm(bond)"
            [spinnerBtn]="order.purchase.isBusy"
            (onTapEmitter)="tags.tap('confirm'); confirm(texts)"
          />
          <zorv-button
            quiet
            [text]="texts.Btn_Cancel"
            [disabled]="order.purchase.isBusy"
            (onTapEmitter)="closeEvent(bond)"
          />
        </div>
        <question-sheet
          [status]="isNoticeOpen"
          [title]="texts.Hdr_Special"
          [text]="texts.Txt_SpecialNotice"
          [noText]="texts.Btn_Close"
          (no)="isNoticeOpen = false"
        />
      </zorv-page>
    }
  `,
  styles: `
    label {
      display: flex;
      gap: var(--space-3);
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }

    .link {
      margin-bottom: var(--space-3);
    }
  `,
})
export class BondBuyReviewScreen {
  private readonly animation = inject(AnimationService);
  private readonly bonds = inject(EbondsApiService);
  private readonly common = inject(CommonService);
  private readonly papers = inject(BondPapers);
  private readonly rules = inject(AppStore).getGlobalConfig().functionsEligible.ebonds;
  private readonly wayBack = inject(WayBack);
  protected readonly reviews = inject(BondReviews);
  protected readonly tags = orderTags();
  protected readonly utils = inject(AppUtils);
  protected readonly texts$ = loadTexts('review');
  protected readonly names$ = loadBondTexts('bondCosts');
  protected readonly words$ = loadBondTexts('bondFacts');
  protected readonly fillIn = fillIn;
  protected readonly order = bondPurchaseRoad.state;
  protected readonly isSpecial = this.order.specialTransactionTypes.length > 0;
  protected isNoticeOpen = false;
  /** Who comes back with the tick has read it. */
  private hasOpenedNotice = this.order.knowsSpecial;
  protected why?: unknown;
  protected readonly documents = new Loading(() => {
    const { bond } = this.order;
    return bond ? this.papers.documentsOf(bond) : EMPTY;
  });

  constructor() {
    this.tags.open('review');
  }

  /** The bank has advised him, if it was its own idea. */
  protected isDiscussed({ isTopPick }: BondRecord): boolean {
    return isTopPick && !this.rules?.SUPPORTSOLICITED;
  }

  protected costs(
    reviewed: ReviewedBondOrder,
    { Txt_To, Lbl_CustomerAmount }: Texts['review'],
    names: BondTexts['bondCosts'],
  ): readonly Fact[] {
    const { amounts, bond, settlementAccount: payer } = this.order;
    const { quantity, customerPrice } = amounts;
    if (!quantity || !customerPrice) return [];
    const { totalAmount, maximumSettleAmount = totalAmount, settlementAmount } = reviewed;
    const range = (currency: string | undefined, from: BankAmount, to: BankAmount) => {
      const least = this.utils.formatCurrencyHelper(currency, from);
      const most = this.utils.formatCurrencyHelper(currency, to);
      return least === most ? least : fillIn(Txt_To, { least, most });
    };
    return [
      costsOf({ quantity, customerPrice }, reviewed, names, (amount) => this.money(amount)),
      fact(names.Total, range(bond?.securityCurrencyCode, totalAmount, maximumSettleAmount)),
      payer?.currencyCode === bond?.securityCurrencyCode
        ? []
        : fact(
            { Label: Lbl_CustomerAmount },
            range(payer?.currencyCode, settlementAmount, mostSettled(reviewed)),
          ),
    ].flat();
  }

  protected earnings(
    bond: BondRecord,
    reviewed: ReviewedBondOrder,
    texts: Texts['review'],
    words: BondTexts['bondFacts'],
  ): readonly Fact[] {
    const { amounts, goodTillDate, nightOrderFlag } = this.order;
    const coupon = reviewed.estimatedAnnualCouponAmount;
    const isWaiting = reviewed.maximumSettleAmount !== undefined;
    return [
      fact(texts.AmtRcvdMAT, bond.maturityDate && amounts.quantity && this.money(amounts.quantity)),
      fact(texts.EstdAnnCoupon, coupon && this.money(coupon)),
      yieldsOf(reviewed, words, this.utils),
      fact(texts.ValueDate, isWaiting ? undefined : showDay(reviewed.valueDate)),
      fact(texts.GoodTill, isWaiting ? showDay(goodTillDate) : undefined),
      fact(texts.NightOrder, nightOrderFlag ? texts.Txt_Included : undefined),
    ].flat();
  }

  protected canConfirm(bond: BondRecord): boolean {
    const hasReadAll = this.reviews.hasViewedAll(bond, this.documents.value ?? []);
    return hasReadAll && this.order.hasAgreed && (!this.isSpecial || this.order.knowsSpecial);
  }

  /** The way back from there leads here. */
  protected showProduct(): void {
    this.tags.tap('productDetails');
    this.animation.routingService('forward', '', `${addressOf(bondPage)}&isFromRecap=true`);
  }

  /** Who agrees to terms that he has not opened yet gets to see them. */
  protected selectCheck(isTicked: boolean, bond: BondRecord, documents: readonly BondDocument[]): void {
    this.order.hasAgreed = isTicked;
    if (isTicked && !this.reviews.hasViewed(bond, termsKey)) this.openTerms(bond, documents);
  }

  protected openTerms(bond: BondRecord, documents: readonly BondDocument[]): void {
    const terms = documents.find(({ documentTypeKey }) => documentTypeKey === termsKey);
    this.tags.tap('terms');
    this.tags.open('terms');
    this.reviews.note(bond, termsKey);
    this.order.hasAgreed = true;
    if (terms) this.common.openPDF({ docTitle: terms.title, docUrl: terms.url });
  }

  /** The notice comes before the tick. */
  protected selectCheckSpec(box: HTMLInputElement): void {
    if (this.hasOpenedNotice) {
      this.order.knowsSpecial = box.checked;
      return;
    }
    box.checked = false;
    this.hasOpenedNotice = true;
    this.isNoticeOpen = true;
  }

  protected confirm({ Txt_WhereToLook }: Texts['review']): void {
    const { reviewed, purchase, account } = this.order;
    if (!reviewed) return;
    const text = fillIn(Txt_WhereToLook, { account: account?.accountName ?? '' });
    this.why = undefined;
    const consents = {
      termsAndConditionAgreementFlag: this.order.hasAgreed,
      specialTransactionTypeAgreementFlag: this.order.knowsSpecial,
    };
    const confirmed = { ...this.order };
    purchase.send(this.bonds.fetchconfirmation(reviewed, consents, { text })).subscribe((outcome) => {
      if (outcome.kind === 'done') {
        // He may have gone back to the order while the bank was busy with it.
        Object.assign(this.order, confirmed);
        this.animation.routingService('forward', '', addressOf(steps.result), { replaceUrl: true });
      }
      if (outcome.kind === 'unknown') this.wayBack.leave(home);
      if (outcome.kind === 'refused') this.why = outcome.why;
    });
  }

  /** If he begins anew, then with the smallest order at today's price. */
  protected closeEvent({ minimumTradingLot: quantity, askPrice: customerPrice }: BondRecord): void {
    this.order.amounts = { quantity, customerPrice };
    this.animation.routingService('backward', '', '');
  }

  private money(amount: Decimal): string {
    return this.utils.formatCurrencyHelper(this.order.bond?.securityCurrencyCode, amount);
  }
}
