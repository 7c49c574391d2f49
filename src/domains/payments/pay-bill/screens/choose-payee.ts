import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize, of, tap } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { LoggerService } from '#core/analytics/loggers';
import { WayBack } from '#core/app/way-back';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { pdfTextsIn } from '#core/device/pdf';
import { AppUtils } from '#core/market/app-utils';
import { SharedService } from '#core/market/shared-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { paymentOrigin } from '../../shared/origin';
import { RefusalSheet } from '../parts/refusal-sheet';
import type { OpenBill } from '../records';
import { mostBillers, PayBillService } from '../pay-bill-service';
import { type Biller, isMatch, linesOf, type Recipient, recipientOf } from '../payees';
import { type Refusal, refusalOf } from '../refusals';
import { beginBill, payBillRoad, steps } from '../road';
import { tags, tellStep } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** The bank searches no company by less. */
const leastToSearch = 4;
/** Such payees send bills whose amounts the bank knows. */
const knownBills = 'CM';

/** Whose bill is paid: a payee's, or that of any company. */
@Component({
  selector: 'choose-payee',
  imports: [AsyncPipe, controls, RefusalSheet],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Payee" (back)="leave()" />
        <main class="page-body">
          <zorv-button-toggle
            [buttonList]="[
              { label: texts.Tab_Payees, id: 'payees', selected: tab === 'payees' },
              { label: texts.Tab_Billers, id: 'billers', selected: tab === 'billers' },
            ]"
            (selectedOptionBtn)="tab = $event.id"
          />
          <form class="field" role="search" (submit)="search($event); box.blur()">
            <input
              #box
              type="search"
              enterkeyhint="search"
              autocomplete="off"
              [placeholder]="texts.Lbl_Search"
              [attr.aria-label]="texts.Lbl_Search"
              [value]="typed"
              (input)="type(box.value)"
            />
          </form>

          @if (tab === 'payees') {
            @if (payees.value) {
              @let found = payeesFound(texts);
              @if (found.length) {
                <div class="card">
                  @for (row of found; track row.recipient.id) {
                    <button
                      type="button"
                      list-row
                      [spinnerBtn]="asking === row.recipient.id"
                      (click)="choose(row.recipient.id, { recipient: row.recipient }, texts)"
                    >
                      {{ row.recipient.nickName }}
                      @for (line of row.lines; track $index) {
                        <small>{{ line }}</small>
                      }
                    </button>
                  }
                </div>
              } @else {
                <p class="empty-list" role="status">
                  {{ payees.value.length ? texts.Txt_NoMatch : texts.Txt_NoPayees }}
                </p>
              }
            } @else {
              <loading-state [of]="payees" [failure]="texts.Err_Payees" />
            }
          } @else if (isLongList && !searched) {
            <p>{{ texts.Txt_SearchHint }}</p>
          } @else if (billers.value) {
            @let found = billersFound;
            @if (found.length > most && isLongList) {
              <notice-box [text]="fillIn(texts.Txt_TooMany, { count: most })" />
            } @else if (found.length) {
              @if (isLongList) {
                <p role="status">{{ fillIn(texts.Txt_Count, { count: found.length }) }}</p>
              }
              <div class="card">
                @for (biller of found; track biller.merchantID) {
                  <button
                    type="button"
                    list-row
                    [spinnerBtn]="asking === biller.merchantID"
                    (click)="choose(biller.merchantID, { biller }, texts)"
                  >
                    {{ biller.merchantName }}
                    <small>{{ biller.payeeLongName }}</small>
                    @if (features.payBillShowBillerCode) {
                      <small>{{ biller.billerCode }}</small>
                    }
                  </button>
                }
              </div>
            } @else {
              <p class="empty-list" role="status">{{ texts.Txt_NoMatch }}</p>
            }
          } @else {
            <loading-state
              [of]="billers"
              [failure]="texts.Txt_PayBillSearchUnableToLoad"
              [retry]="texts.Txt_PayBillSearchUnableToLoadRetry"
            />
          }
          @if (hasDisclaimer) {
            <button type="button" class="link" (click)="callBillPntDisclaimer(texts)">
              {{ texts.Lnk_Disclaimer }}
            </button>
          }
        </main>
        <zorv-bottomsheet [status]="options.length > 0" (resetContent)="options = []">
          <h2>{{ texts.Hdr_Amount }}</h2>
          <div>
            @for (bill of options; track $index) {
              <button type="button" list-row (click)="onSelectOPaymentAmount(bill)">
                {{ utils.formatWithSign(utils.getLocalCurrency(), bill.billAmount) }}
                <small>{{ fillIn(texts.Txt_Due, { date: showDay(bill.billDueDate) }) }}</small>
              </button>
            }
          </div>
        </zorv-bottomsheet>
        <refusal-sheet [refusal]="refusal" [words]="texts" (closed)="refusal = undefined" />
      </zorv-page>
    }
  `,
})
export class ChoosePayee {
  private readonly service = inject(PayBillService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly logger = inject(LoggerService);
  private readonly wayBack = inject(WayBack);
  private readonly shared = inject(SharedService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly config = inject(AppStore).getGlobalConfig();
  readonly utils = inject(AppUtils);
  private readonly origin = paymentOrigin();

  readonly texts$ = loadTexts('PayBill_200');
  readonly fillIn = fillIn;
  readonly showDay = showDay;
  readonly most = mostBillers;
  readonly features = this.config.functionsEligible;
  readonly isLongList = Boolean(this.features.payBillLongListSearch);
  readonly hasDisclaimer = this.config.getLumoraRules().payBill?.isBillPaymentDisclaimer === true;

  /** Who comes back from a company's details finds the companies. */
  tab = payBillRoad.state.biller ? 'billers' : 'payees';
  typed = '';
  /** What the bank was asked for, where it doesn't list all companies. */
  searched = '';
  /** Id of the row whose bill the bank is asked for: one at a time. */
  asking = '';
  /** Open bills of the row, to choose one from. */
  options: readonly OpenBill[] = [];
  refusal?: Refusal;

  readonly payees = new Loading(() =>
    this.service.getPayeeList().pipe(
      tap({
        next: ({ length }) => length || (this.tab = 'billers'),
        error: () => (this.tab = 'billers'),
      }),
    ),
  );
  readonly billers = new Loading(() =>
    this.isLongList && !this.searched ? of([]) : this.service.getMerchantDetails(this.searched),
  );

  constructor() {
    const { queryParamMap: address } = inject(ActivatedRoute).snapshot;
    payBillRoad.state.businessPrimaryCurrency = address.get('businessPrimaryCurrency') ?? undefined;
    if (address.get('tabStatus') === 'tab2') this.tab = 'billers';
    tellStep(this.analytics, 'selectOrganisation', 'start');
  }

  payeesFound(texts: Texts['PayBill_200']) {
    return (this.payees.value ?? [])
      .map((payee) => recipientOf(payee, this.billers.value))
      .map((recipient) => ({ recipient, lines: linesOf(recipient, this.config, texts) }))
      .filter(({ recipient, lines }) => isMatch(this.typed, [recipient.nickName, ...lines]));
  }

  get billersFound(): readonly Biller[] {
    const all = this.billers.value ?? [];
    if (this.isLongList) return all;
    const hasCodes = this.features.payBillShowBillerCode && this.features.payBillAllowBillerCodeSearch;
    return all.filter(({ merchantName, payeeLongName, billerCode }) =>
      isMatch(this.typed, hasCodes ? [merchantName, payeeLongName, billerCode] : [merchantName]),
    );
  }

  type(text: string): void {
    this.typed = text;
    if (!text) this.searched = '';
  }

  search(event: Event): void {
    event.preventDefault();
    const text = this.typed.trim();
    if (!this.isLongList) return;
    this.searched = text.length < leastToSearch ? '' : text;
    this.billers.again();
  }

  /** Nothing of what was said of another one is left. */
  choose(
    id: string,
    chosen: { readonly recipient: Recipient } | { readonly biller: Biller },
    { MerchantNameReference: names }: Texts['PayBill_200'],
  ): void {
    if (this.asking) return;
    this.logger.logMsgToServer('Selected from list at payee selection page');
    beginBill(chosen);
    if (!this.features.billPaymentMPayFee) return this.goOn();
    this.asking = id;
    this.service
      .billDetailsInquiryAPI(id)
      .pipe(
        finalize(() => (this.asking = '')),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: ({ customerMerchantReferenceDetails: references, billDetails = [] }) => {
          payBillRoad.state.references = references?.map((reference) => ({
            ...reference,
            additionalBillReferenceName: lookUp(names, reference.customerMerchantReferenceCode, undefined),
          }));
          const [only, ...others] = payBillRoad.state.recipient?.billType === knownBills ? billDetails : [];
          if (others.length) this.options = billDetails;
          else this.goOn(only);
        },
        error: (why: CallFailure) => (this.refusal = refusalOf(why) ?? { reason: 'GenerieErr' }),
      });
  }

  onSelectOPaymentAmount(bill: OpenBill): void {
    this.options = [];
    this.goOn(bill);
  }

  private goOn(open?: OpenBill): void {
    const { state } = payBillRoad;
    Object.assign(state, { open, amount: open?.billAmount });
    this.animation.routingService('forward', '', state.recipient ? steps.review : steps.enterDetails);
  }

  callBillPntDisclaimer(texts: Texts['PayBill_200']): void {
    this.shared.pdfReader(
      {
        Dynamic_Hdr: texts.Hdr_OnlineBillPayment_Announcement,
        Txt_PDF_URL: `pdf/${texts.Txt_PDF_Filename}`,
      },
      pdfTextsIn(texts),
    );
  }

  leave(): void {
    this.logger.logMsgToServer('Clicked cancel at payee selection page');
    const [tag, label] = tags.action('Select Organisation', 'Bill Pay:Cancel button clicked');
    this.analytics.triggerSiteCatalyst('ACTION', { ...tag, site_name: 'Banking' }, label);
    this.wayBack.leave(this.origin);
  }
}
