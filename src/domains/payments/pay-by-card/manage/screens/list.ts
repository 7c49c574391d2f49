/*
 * Lists the customer's payments by card, with tabs by status where the market knows it, and leads
 * to one payment's details or to a new set-up. The chosen tab and the link by which the customer
 * came live in the road's state, not in the component. The list's loader reads the chosen tab each
 * time it runs, so a change of tab is written to the state first and loaded afterwards. Further
 * pages come through a separate call, whose answer is shown only while its own tab is still the
 * chosen one.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { finalize, forkJoin, tap } from 'rxjs';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AppUtils } from '#core/market/app-utils';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { TabList } from '#lumora/primitives/tab-list/tab-list';
import type { BusinessContent } from '../../business-content';
import type { Enrolment, InquiryType } from '../../enrolments';
import { linkIn, PayByCardEntry } from '../../entry';
import { purposeOf, recipientOf } from '../../names';
import { manageRoad, steps } from '../road';
import { knowsStatus } from '../rules';
import { notLoaded, tollwaymanage100 } from '../tags';
import { listWords, scheduleText } from '../terms';
import { loadNames, loadTexts, type Texts } from '../texts';
import { TollwayManageService } from '../tollway-manage-service';

/**
 * The type is what the service is asked for, the label a key into the texts. "as const" keeps the
 * labels literal, so that texts[tab.label] can be checked by the compiler.
 */
const tabs = [
  { type: 'A', label: 'Tab_TollwayPymtList_Active' },
  { type: 'O', label: 'Tab_TollwayPymtList_Over' },
  { type: 'C', label: 'Tab_TollwayPymtList_Cancelled' },
] as const;

/** What the customer has paid from his cards: still to come, over, and cancelled. */
@Component({
  selector: 'enrolment-list',
  imports: [AsyncPipe, controls, TabList],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_TollwayPymtList" (back)="goBack()" />
        <main class="page-body">
          @if (tabs.length) {
            <lumora-uiux-tab-list class="equal">
              @for (tab of tabs; track tab.type) {
                <button
                  type="button"
                  role="tab"
                  [attr.aria-selected]="tab.type === inquiryType"
                  (click)="choose(tab.type)"
                >
                  {{ texts[tab.label] }}
                </button>
              }
            </lumora-uiux-tab-list>
          }
          @if (list.value; as found) {
            @if (found.page.enrollments.length) {
              <div class="card">
                @for (one of found.page.enrollments; track one.enrollmentReferenceNumber) {
                  <button type="button" list-row (click)="goto110(one)">
                    <span class="first">
                      <span>{{ recipientOf(one, texts.Txt_TollwayPymtList_MCST) }}</span>
                      <strong>{{ money(one) }}</strong>
                    </span>
                    <small>{{ about(one, found.names, texts) }}</small>
                  </button>
                }
                @if (found.page.nextStartIndex) {
                  <button
                    type="button"
                    class="shows-more"
                    list-row
                    [spinnerBtn]="moreOf === inquiryType"
                    (click)="loadMore()"
                  >
                    {{ texts.Btn_TollwayPymtList_More }}
                  </button>
                }
              </div>
              <small>{{ texts.Txt_TollwayPymtList_Discl1 }}</small>
            } @else {
              <div class="page-message" role="status">
                <line-icon class="picture" name="card" />
                <h2>{{ texts.Txt_TollwayPymtList_NoPaymentsAvailDes1 }}</h2>
                <p>{{ texts.Txt_TollwayPymtList_NoPaymentsAvailDes2 }}</p>
              </div>
            }
          } @else {
            <loading-state
              [of]="list"
              [failure]="texts.Err_TollwayPymtList_Unabletoload"
              [retry]="texts.Err_TollwayPymtList_UnabletoloadRetry"
            />
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_TollwayPymtList_New" (onTapEmitter)="addPayment()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    .first {
      display: flex;
      flex-wrap: wrap;
      gap: 0 var(--space-3);
    }

    /* With large letters, the amount gives way before words are broken. */
    .first > span {
      flex: 1 1 min-content;
    }

    strong {
      white-space: nowrap;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class EnrolmentList {
  private readonly service = inject(TollwayManageService);
  private readonly animation = inject(AnimationService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly utils = inject(AppUtils);
  private readonly entry = inject(PayByCardEntry);
  private readonly store = inject(AppStore);
  private readonly destroyed = inject(DestroyRef);
  private readonly names = loadNames();

  protected readonly texts$ = loadTexts('TollwayManage_100');
  protected readonly recipientOf = recipientOf;
  /**
   * An empty array hides the tab bar. Without a stored choice, inquiryType is then '', so one
   * undivided list is asked for.
   */
  protected readonly tabs = knowsStatus(this.store) ? tabs : [];
  /**
   * The function reads inquiryType when it runs, not when it is made, so again() loads whichever
   * tab is chosen by then. The tap only reports a failure; the error still reaches Loading, which
   * shows it with a retry.
   */
  protected readonly list = new Loading(() =>
    forkJoin({
      names: this.names,
      page: this.service.getCreditCardPaymentEnrollmentList(this.inquiryType),
    }).pipe(tap({ error: () => this.analytics.triggerSiteCatalyst('PAGELOAD', notLoaded) })),
  );
  /** The list whose next page is on its way. */
  protected moreOf?: InquiryType;

  constructor() {
    const isDeepLinkCode = linkIn(inject(ActivatedRoute).snapshot.queryParamMap);
    // Only a link in the address replaces the origin. Opening the list without one leaves an
    // earlier origin in place for addPayment and goBack.
    if (isDeepLinkCode) manageRoad.state.origin = { isDeepLinkCode };
    // Nothing that was to be set up again outlives the way back from it.
    this.store.addCustStore('ManagePayee');
    this.analytics.openPage(tollwaymanage100);
  }

  /**
   * Uses ?? rather than ||, so a stored '' counts as a choice. Before any choice it is 'A' where
   * statuses are known, and '' elsewhere.
   */
  protected get inquiryType(): InquiryType {
    return manageRoad.state.inquiryType ?? (knowsStatus(this.store) ? 'A' : '');
  }

  protected choose(type: InquiryType): void {
    // A tap on the open tab doesn't load it again.
    if (type === this.inquiryType) return;
    // Has to come before again(), whose loader reads the type from this state.
    manageRoad.state.inquiryType = type;
    this.list.again();
  }

  protected money({ transactionAmount }: Enrolment): string {
    return this.utils.formatWithSign(this.utils.getLocalCurrency(), transactionAmount);
  }

  protected about(
    one: Enrolment,
    names: Partial<BusinessContent>,
    texts: Texts['TollwayManage_100'],
  ): string {
    // Empty parts are dropped before joining, so no bar stands alone: "Rent" and "1 May" give
    // "Rent | 1 May", while an empty purpose gives just "1 May". The spaces around the bar are
    // no-break ones, two on each side.
    return [purposeOf(one, names), scheduleText(one, listWords(texts))]
      .filter(Boolean)
      .join('\u00a0\u00a0|\u00a0\u00a0');
  }

  /** A page that comes when the customer looks at another list waits there for him. */
  protected loadMore(): void {
    // Kept for the whole call, as the customer may choose another tab before the answer comes.
    const type = this.inquiryType;
    // A second tap is ignored while this list's page is on its way; another list may still ask for
    // its own.
    if (this.moreOf === type) return;
    this.moreOf = type;
    this.service
      .getMoreCreditCardPaymentEnrollmentList(type)
      .pipe(
        finalize(() => {
          // Runs on success, failure and when the screen is left. If a page for 'A' is pending
          // when one for 'O' is asked for, moreOf is already 'O', and the end of the first call
          // mustn't stop the second one's spinner.
          if (this.moreOf === type) this.moreOf = undefined;
        }),
        takeUntilDestroyed(this.destroyed),
      )
      .subscribe({
        next: (page) => {
          // The page takes the place of the one shown and nothing is joined on here, so rows it
          // doesn't hold vanish from view. The names are kept. An answer for a tab no longer open
          // changes nothing on the screen.
          if (this.list.value && type === this.inquiryType) this.list.value = { ...this.list.value, page };
        },
        // A failed further page is only announced; the rows already shown stay.
        error: (failure: CallFailure) => this.utils.notifyError(failure),
      });
  }

  /**
   * The type travels in the address along with the number, since the details screen works out from
   * it whether the payment can be cancelled.
   */
  protected goto110({ enrollmentReferenceNumber: referenceNumber }: Enrolment): void {
    const queryParams = { referenceNumber, inquiryType: this.inquiryType };
    this.animation.routingService('forward', '', steps.details, { queryParams });
  }

  protected addPayment(): void {
    // Without a link origin is empty, and only cameFrom goes along.
    const queryParams = { cameFrom: 'tollwayManage100', ...manageRoad.state.origin };
    this.animation.routingService('forward', '', 'tollway-setup/tollway-setup-205', { queryParams });
  }

  protected goBack(): void {
    this.service.dropOffEvent();
    // The entry point is undefined when the customer came without a link.
    this.entry.leave({ entryPoint: manageRoad.state.origin.isDeepLinkCode });
  }
}
