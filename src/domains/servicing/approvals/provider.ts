import { inject } from '@angular/core';
import { catchError, EMPTY, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { fillIn } from '#base/text';
import { AppService } from '#core/app/app-service';
import type { CallFailure } from '#core/calls/failure';
import { StepUp } from '#core/step-up/step-up';
import { type Plan, Submission } from '#core/step-up/submission';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { openBondAdvice } from './bond-advice';
import { disclaimersOf, furtherFactsOf, hintFor, priceLine } from './facts';
import { closedFor, hasPriceMoved, noticeOf, reasonOf, whyClosed } from './failures';
import {
  allDone,
  isBondAdvice,
  isPending,
  isPriced,
  isViewed,
  needsAgreement,
  paysOther,
  priceOf,
  referenceOf,
  type TransactionItem,
} from './items';
import { documentTitle, OrderPapers } from './order-papers';
import { text } from './page-texts';
import { textFor } from './texts';
import { showMoment, statusOf } from './times';
import { type Decision, TransactionCornerAPIService } from './transaction-corner-api-service';

interface Visit {
  readonly decision: Submission<Decision>;
  /** The step-up is asked for once. */
  readonly isProven?: boolean;
  /** As the bank has told them last. A decision drops them. */
  readonly items?: readonly TransactionItem[];
  /** Whether he has accepted the terms under which he approves. */
  readonly hasAcceptedTerms?: boolean;
  /** The one that he looks at. */
  readonly item?: TransactionItem;
  /** He has ticked the box under it. */
  readonly isTicked?: boolean;
  /** What has come of the last look at its price. */
  readonly price?: 'changed' | 'unchanged';
  readonly reason?: string;
  /** What the bank has said yes to. */
  readonly decided?: 'approved' | 'declined';
}

/** The same orders as on the container's screens, and the same rules. */
export class AuthCornerFdm extends LumoraProviderBase {
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly papers = inject(OrderPapers);
  private readonly challenge = inject(StepUp);
  private readonly app = inject(AppService);
  private readonly text = this.texts(text);
  private readonly visit = this.flow((scope): Visit => ({ decision: new Submission(scope) }));

  hasOrders = () => this.visit.has('items');
  canDecide = () =>
    this.visit.live(({ item, decision }) => Boolean(item && isPending(item) && !decision.isSpent));
  isHistory = () => this.visit.live(({ item }) => Boolean(item && !isPending(item)));
  isApproved = () => this.visit.live(({ decided }) => decided === 'approved');
  isDeclined = () => this.visit.live(({ decided }) => decided === 'declined');

  fetchTransactionsWithInterdict() {
    return this.performInterdiction().pipe(
      switchMap((isPassed) => (isPassed ? this.fetchTransactions() : of('left' as const))),
    );
  }

  private performInterdiction(): Observable<boolean> {
    if (this.visit.state.isProven) return of(true);
    return this.challenge
      .begin({ group: 'authentication', screen: 'TransactionCorner' })
      .pipe(tap((isProven) => this.visit.set({ isProven })));
  }

  private fetchTransactions() {
    const [items, hasAcceptedTerms] = [
      this.calls.updateTransactions(),
      this.calls.getTermAndConditionSatus(),
    ];
    return this.withLoader(forkJoin({ items, hasAcceptedTerms })).pipe(
      map((known) => {
        // What the bank still lists can be decided.
        this.visit.state.decision.renew();
        this.visit.set(known);
        return 'loaded' as const;
      }),
    );
  }

  pendingOrders = () =>
    this.rows(isPending, (item) => {
      const { title, value } = this.deadline(item);
      return `${title} ${value}`;
    });
  decidedOrders = () =>
    this.rows(
      (item) => !isPending(item),
      (item) => statusOf(item, this.text, this.ifDateFormat),
    );
  hasNothingToApprove = () => this.hasNone(isPending);
  hasNoHistory = () => this.hasNone((item) => !isPending(item));

  navigateToNextPage({ payload: item }: Tap<TransactionItem>) {
    if (isBondAdvice(item)) {
      openBondAdvice(this.app);
      return undefined;
    }
    this.visit.set({ item, isTicked: false, price: undefined, reason: '', decided: undefined });
    return isPending(item) ? 'pending' : 'history';
  }

  // One order

  description = () => this.visit.need('item').transaction.transactionDescription;
  status = () => statusOf(this.visit.need('item'), this.text, this.ifDateFormat);
  times = () => [this.deadline(this.visit.need('item')), this.preparedOn(this.visit.need('item'))];

  getAuthTransferFromData() {
    const { sourceAccount: account, transaction, bellquayBooking } = this.visit.need('item');
    if (!account) return undefined;
    const amount = {
      title: this.text.Lbl_AppvlMgr_Amount,
      value: this.appUtils.formatCurrencyHelper(account.currencyCode, transaction.transactionAmount),
    };
    // A deposit names the account that pays by itself.
    if (bellquayBooking) return [amount];
    const from = {
      sectionTitle: this.text.Lbl_AppvlMgr_Tran_From,
      title: this.text.Lbl_AppvlMgr_Account_No,
      value: account.displayAccountNumber,
      note: textFor(this.text, 'Txt_Product_', account.productCode),
    };
    return [from, amount];
  }

  getAuthTransferToData() {
    const item = this.visit.need('item');
    const { sourceAccount, destinationAccount: account, customer, transaction } = item;
    // What changes currency arrives as another amount.
    const [currency, amount] = account?.amount
      ? [account.currencyCode, account.amount]
      : [sourceAccount?.currencyCode, transaction.transactionAmount];
    return [
      ...(account
        ? [
            {
              sectionTitle: this.text.Lbl_AppvlMgr_transferTo,
              title: this.text.Lbl_ApprvlMgr_Name,
              value: customer?.customerName,
            },
            {
              title: this.text.Lbl_AppvlMgr_Amount,
              value: this.appUtils.formatCurrencyHelper(currency, amount),
            },
            { title: this.text.Lbl_AppvlMgr_Account_No, value: account.displayAccountNumber },
          ]
        : []),
      ...(isPending(item) ? [] : [this.preparedOn(item)]),
    ];
  }

  furtherFacts = () =>
    this.visit.live(
      ({ item }) =>
        item &&
        furtherFactsOf(item, this.text, this.appUtils).map(({ label, lines }) => ({
          title: label,
          value: lines.join(', '),
        })),
    );

  helpTitle(): string {
    const { productReference } = this.visit.need('item');
    if (productReference === 'FXOW') return this.text.Txt_AppvlMgr_FX_Order;
    return productReference === 'FXT' ? this.text.Txt_AppvlMgr_FX_Trade : this.description();
  }

  getAuthCornerHelp = () => textFor(this.text, 'Txt_About_', this.visit.need('item').productReference);

  // What there is to read

  documents = () =>
    this.visit.live(({ item }) =>
      item?.documentDetails?.map((document, index) => ({
        sectionTitle: index === 0 ? this.text.Hdr_Documents : undefined,
        title: documentTitle(item, index, this.text),
        note: isViewed(document)
          ? this.text.Txt_DocDetails_DocumentStatusViewed
          : this.text.Txt_DocDetails_DocumentStatusPending,
        payload: index,
      })),
    );

  readDocument({ payload: index }: Tap<number>): Observable<void> {
    return this.orNotice(this.papers.readDocument(this.visit.need('item'), index, this.text)).pipe(
      map((item) => this.keep(item)),
    );
  }

  disclaimers() {
    const item = this.visit.need('item');
    if (!isPriced(item)) return undefined;
    return disclaimersOf(item, this.text).map((desc, index) => ({
      sectionTitle: index === 0 ? this.text.Txt_Disclaimer : undefined,
      desc,
    }));
  }

  riskPapers = () =>
    this.visit.need('item').bellquayBooking &&
    this.text.Txt_Disclaimer_titles.map((title, payload) => ({ title, payload }));

  openRiskPaper({ payload: index }: Tap<number>): void {
    this.papers.openDisclaimerPDF(index, this.text);
  }

  openTerms(): void {
    this.papers.openTerms(this.text);
  }

  // The price

  isPriced = () => isPriced(this.visit.need('item'));

  priceNow = () =>
    this.visit.live(({ item, price }) => {
      if (!item) return undefined;
      const news = { changed: this.text.Txt_PriceChanged, unchanged: this.text.Txt_PriceUnchanged };
      return { title: price && news[price], descValue: priceLine(item, this.text, this.appUtils) };
    });

  /** A price that has moved is another one to agree to. */
  refreshPrice() {
    const before = this.visit.need('item');
    return this.orNotice(this.calls.refreshed(before)).pipe(
      map((item) => {
        const price = priceOf(item) === priceOf(before) ? 'unchanged' : 'changed';
        this.keep(item);
        this.visit.set({ price, ...(price === 'changed' && { isTicked: false }) });
        const reason = whyClosed(item, this.text);
        return reason ? ({ key: 'closed', args: { reason } } as const) : 'refreshed';
      }),
    );
  }

  // The decision

  needsTick = () => this.visit.live((state) => this.mustTick(state));
  agreement = () => this.visit.live(({ isTicked = false }) => ({ checkboxInputs: { checked: isTicked } }));

  tick({ payload: { checked } }: Tap<{ readonly checked: boolean }>): void {
    this.visit.set({ isTicked: checked });
  }

  hint = () =>
    this.visit.live((state) => state.item && hintFor(state.item, this.hasAgreed(state), this.text));
  canApprove = () =>
    this.visit.live((state) => Boolean(state.item && allDone(state.item) && this.hasAgreed(state)));

  /** Fraudsters want money for others. */
  howToConfirm = () => (paysOther(this.visit.need('item')) ? 'warn' : 'ask');

  approve() {
    const { item, hasAcceptedTerms } = this.visit.state;
    const { whereToLook } = this;
    return (
      item &&
      this.decide(this.calls.approval(item, { acceptsTerms: !hasAcceptedTerms, whereToLook }), 'approved')
    );
  }

  declineTitle = () => this.filled(this.text.Txt_AppvlMgrDcl);
  reasonField = () => this.visit.live(({ reason }) => fieldView({ value: reason }));
  hasReason = () => this.visit.live(({ reason }) => Boolean(reason?.trim()));

  enterReason({ payload: reason }: Tap<string>): void {
    this.visit.set({ reason });
  }

  decline() {
    const reason = this.visit.need('reason').trim();
    return this.decide(this.calls.decline(this.visit.need('item'), reason, this.whereToLook), 'declined');
  }

  approvedMessage = () => this.filled(this.text.Txt_Approved);
  declinedMessage = () => this.filled(this.text.Txt_AppvlMgrReqDecd);
  reference = () => `${this.text.Lbl_Refno_Desc}${referenceOf(this.visit.need('item'))}`;

  finish(): void {
    this.leave();
  }

  private decide(plan: Plan<Decision>, decided: 'approved' | 'declined') {
    return this.send(plan, {
      once: this.visit.state.decision,
      ok: () => {
        this.visit.set({ decided, items: undefined });
        return 'done';
      },
      failed: (why) => this.refused(why),
      unknown: () => {
        this.visit.set({ items: undefined });
        return 'unknown';
      },
    });
  }

  private refused(why: CallFailure) {
    if (hasPriceMoved(why)) return 'priceMoved';
    const closed = closedFor(why, this.text);
    if (closed) return { key: 'closed', args: { reason: closed } } as const;
    return { key: 'refused', args: { reason: reasonOf(why, this.text) } } as const;
  }

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  private get ifDateFormat() {
    return this.appStore.getGlobalConfig().functionsEligible.ifDateFormat;
  }

  private deadline({ jointAccount, transaction }: TransactionItem) {
    return {
      title: jointAccount ? this.text.Txt_Intermediate_ExpireDesc : this.text.Txt_ExpireDesc,
      value: showMoment(transaction.transactionExpirationTimeStamp, this.ifDateFormat),
    };
  }

  private preparedOn({ orderDetails }: TransactionItem) {
    return {
      title: this.text.Lbl_AppvlMgr_TranDate,
      value: showMoment(orderDetails.orderTimeStamp, this.ifDateFormat),
    };
  }

  private mustTick({ item, hasAcceptedTerms = false }: Visit): boolean {
    return item !== undefined && needsAgreement(item, hasAcceptedTerms);
  }

  private hasAgreed(state: Visit): boolean {
    return !this.mustTick(state) || state.isTicked === true;
  }

  private rows(fits: (item: TransactionItem) => boolean, noteOn: (item: TransactionItem) => string) {
    return this.visit.live(({ items }) =>
      items?.filter(fits).map((item) => ({
        title: item.transaction.transactionDescription,
        value:
          item.transaction.transactionAmount &&
          this.appUtils.formatCurrencyHelper(
            item.sourceAccount?.currencyCode,
            item.transaction.transactionAmount,
          ),
        note: noteOn(item),
        payload: item,
      })),
    );
  }

  private hasNone(fits: (item: TransactionItem) => boolean) {
    return this.visit.live(({ items }) => items !== undefined && !items.some(fits));
  }

  /** What has changed about the order shows in the list, too. */
  private keep(item: TransactionItem): void {
    const items = this.visit.state.items?.map((one) => (referenceOf(one) === referenceOf(item) ? item : one));
    this.visit.set({ item, items });
  }

  private filled(text: string): string {
    return fillIn(text, { description: this.description() });
  }

  private orNotice<Value>(work: Observable<Value>): Observable<Value> {
    return this.withLoader(work).pipe(
      catchError((failure: unknown) => {
        this.appUtils.notifyError(noticeOf(failure, this.text));
        return EMPTY;
      }),
    );
  }
}
