/*
 * Drives the approval pages from one Visit, which its methods read and update field by field.
 * fetchTransactionsWithInterdict asks for the step-up, then loads the orders and the state of the
 * terms. navigateToNextPage puts one order into the visit, and the methods about a single order
 * read it from there. approve and decline both go through decide, which uses the visit's
 * Submission until fetchTransactions renews it. Outcomes go back as plain strings, or as a key
 * with args where a reason has to be shown.
 */
import { inject } from '@angular/core';
import { catchError, EMPTY, finalize, forkJoin, map, type Observable, of, switchMap, tap } from 'rxjs';
import { joined } from '#base/text';
import { LumoraPages } from '#core/app/lumora-pages';
import type { CallFailure } from '#core/calls/failure';
import { type Plan, Submission } from '#core/step-up/submission';
import type { BoxTap, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView } from '#lumora/providers/views';
import { openBondAdvice } from './bond-advice';
import { disclaimersOf, hintFor, priceLine, statusOf } from './facts';
import { closedFor, hasPriceMoved, noticeOf, reasonOf, whyClosed } from './failures';
import {
  allDone,
  hasRisks,
  isPending,
  isSameDeal,
  needsAgreement,
  paysOther,
  referenceOf,
  type TransactionItem,
  waitsForBonds,
} from './items';
import { Notation } from './notation';
import {
  adviceOn,
  amountOf,
  deadlineOf,
  documentLines,
  fromLines,
  furtherLines,
  helpTitleOf,
  preparedOn,
  toLines,
  type Wording,
} from './order-lines';
import { OrderPapers } from './order-papers';
import { text } from './page-texts';
import { textFor, withDescription } from './texts';
import { TransactionCornerAPIService } from './transaction-corner-api-service';

/**
 * Only decision is there from the start. Updates name just the fields that change, so a field is
 * cleared by setting it to undefined explicitly.
 */
interface Visit {
  readonly decision: Submission;
  /** The step-up is asked for once. */
  readonly isProven?: boolean;
  /** As the bank has told them last. A decision drops them. */
  readonly items?: readonly TransactionItem[];
  /** He has gone to where he decides on bonds. */
  readonly isStale?: boolean;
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

/**
 * The exact opposite of isPending, so the pending and the decided list together hold each order
 * once.
 */
const isDecided = (item: TransactionItem): boolean => !isPending(item);

/**
 * Compares references, because each load makes new objects and identity would never match.
 * Undefined when the order is no longer listed.
 */
const sameIn = (items: readonly TransactionItem[], item: TransactionItem) =>
  items.find((one) => referenceOf(one) === referenceOf(item));

/** Customers look at what their adviser has prepared, and approve or decline it. */
export class AuthCornerFdm extends LumoraProviderBase {
  private readonly calls = inject(TransactionCornerAPIService);
  private readonly papers = inject(OrderPapers);
  private readonly pages = inject(LumoraPages);
  private readonly notation = inject(Notation);
  private readonly text = this.texts(text);
  private readonly visit = this.pageRoad((scope): Visit => ({ decision: new Submission(scope) }));
  /** A document is on its way. A second tap would open it twice. */
  private isOpening = false;

  hasOrders = () => this.visit.has('items');
  /**
   * False without an order, for a decided one, and as soon as the Submission is spent, even if the
   * item in the visit still reads as pending.
   */
  canDecide = () =>
    this.visit.live(({ item, decision }) => Boolean(item && isPending(item) && !decision.isSpent));
  isHistory = () => this.visit.live(({ item }) => Boolean(item && isDecided(item)));
  isApproved = () => this.visit.live(({ decided }) => decided === 'approved');
  isDeclined = () => this.visit.live(({ decided }) => decided === 'declined');

  /**
   * Without a passed step-up nothing is fetched and the answer is 'left'.
   */
  fetchTransactionsWithInterdict() {
    return this.performInterdiction().pipe(
      switchMap((isPassed) => (isPassed ? this.fetchTransactions() : of('left' as const))),
    );
  }

  private performInterdiction(): Observable<boolean> {
    if (this.visit.state.isProven) return of(true);
    // A false is stored as well, so the next call asks for the step-up again.
    return this.stepUp('TransactionCorner').pipe(tap((isProven) => this.visit.set({ isProven })));
  }

  /**
   * forkJoin waits for both answers and fails if one of them fails, so the visit gets orders and
   * terms together or stays as it was.
   */
  private fetchTransactions() {
    const known$ = forkJoin({
      items: this.calls.updateTransactions(),
      hasAcceptedTerms: this.calls.getTermAndConditionSatus(),
    });
    return this.withLoader(known$).pipe(
      map((known) => {
        const { decision, item } = this.visit.state;
        // What the bank still lists can be decided.
        decision.renew();
        // The keys of known are fields of Visit and go in as they are. An order that was open is
        // swapped for its newly loaded self, or dropped when the bank no longer lists it.
        this.visit.set({ ...known, item: item && sameIn(known.items, item), isStale: false });
        return 'loaded' as const;
      }),
    );
  }

  /** The list that he comes back to. */
  refresh = () => (this.visit.state.isStale ? this.fetchTransactions() : 'loaded');

  pendingOrders = () =>
    this.rows(isPending, (item) => {
      // A deadline without a value gives an empty note, so that its title doesn't stand alone.
      const { title, value } = deadlineOf(item, this.wording);
      return value ? joined(' ', title, value) : '';
    });
  decidedOrders = () => this.rows(isDecided, (item) => this.statusOf(item));
  hasNothingToApprove = () => this.hasNone(isPending);
  hasNoHistory = () => this.hasNone(isDecided);

  /**
   * An order that waits for bonds isn't put into the visit; openBondAdvice takes over, and isStale
   * makes the next refresh load the list again. For other orders the tick, price, reason and
   * outcome of the one before are cleared, or they would count for this one. The answer tells
   * which kind of page comes next.
   */
  navigateToNextPage({ payload: item }: Tap<TransactionItem>) {
    if (waitsForBonds(item)) {
      this.visit.set({ isStale: true });
      openBondAdvice(this.pages);
      return undefined;
    }
    this.visit.set({ item, isTicked: false, price: undefined, reason: '', decided: undefined });
    return isPending(item) ? 'pending' : 'history';
  }

  // One order

  description = () => this.visit.need('item').transaction.transactionDescription;
  status = () => this.statusOf(this.visit.need('item'));
  advice = () => adviceOn(this.visit.need('item'), this.text);
  helpTitle = () => helpTitleOf(this.visit.need('item'), this.text);
  getAuthCornerHelp = () => textFor(this.text, 'Txt_About_', this.visit.need('item').productReference);

  /**
   * The deadline comes first, then the preparation. Entries without a value fall away, so the list
   * can be empty.
   */
  times() {
    const item = this.visit.need('item');
    return [deadlineOf(item, this.wording), preparedOn(item, this.wording)].filter(({ value }) => value);
  }

  getAuthTransferFromData = () => fromLines(this.visit.need('item'), this.wording);
  /** At another price something else arrives. */
  getAuthTransferToData = () => this.visit.live(({ item }) => item && toLines(item, this.wording));
  furtherFacts = () => this.visit.live(({ item }) => item && furtherLines(item, this.wording));

  // What there is to read

  documents = () => this.visit.live(({ item }) => item && documentLines(item, this.wording));

  readDocument({ payload: index }: Tap<number>): Observable<void> {
    if (this.isOpening) return EMPTY;
    this.isOpening = true;
    // keep stores the item in which the document counts as read. After a failure orNotice
    // completes without a value, so keep is skipped, while finalize still frees isOpening.
    return this.orNotice(this.papers.readDocument(this.visit.need('item'), index, this.text)).pipe(
      finalize(() => (this.isOpening = false)),
      map((item) => this.keep(item)),
    );
  }

  disclaimers = () =>
    this.visit.live(({ item }) => {
      if (!item || !hasRisks(item)) return undefined;
      // Only the first text gets the heading: of three disclaimers, the second and third have an
      // undefined sectionTitle.
      return disclaimersOf(item, this.text).map((desc, index) => ({
        sectionTitle: index === 0 ? this.text.Txt_Disclaimer : undefined,
        desc,
      }));
    });

  /**
   * The payload is the title's position, which comes back to openRiskPaper as the index of the
   * paper. Reordering the titles changes what a tap opens.
   */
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

  hasRisks = () => hasRisks(this.visit.need('item'));

  /**
   * Undefined until refreshPrice has run for this order, since opening an order clears price.
   */
  priceNow = () =>
    this.visit.live(({ item, price }) => {
      if (!item || !price) return undefined;
      const news = { changed: this.text.Txt_PriceChanged, unchanged: this.text.Txt_PriceUnchanged };
      return { title: news[price], descValue: priceLine(item, this.text, this.notation) };
    });

  /** A price that has moved is another one to agree to. */
  refreshPrice() {
    // Held here because keep replaces the item in the visit, and isSameDeal needs the old one
    // beside the new one.
    const before = this.visit.need('item');
    return this.orNotice(this.calls.refreshed(before)).pipe(
      map((item) => {
        const price = isSameDeal(item, before) ? 'unchanged' : 'changed';
        this.keep(item);
        // Only a changed price takes the tick away. For an unchanged one the spread of false adds
        // no key, so isTicked keeps its value.
        this.visit.set({ price, ...(price === 'changed' && { isTicked: false }) });
        // Looked at after the visit is updated, so the new item and price are stored even when the
        // order turns out to be closed.
        const reason = whyClosed(item, this.text);
        return reason ? ({ key: 'closed', args: { reason } } as const) : 'refreshed';
      }),
    );
  }

  // The decision

  needsTick = () => this.visit.live((state) => this.mustTick(state));
  agreement = () => this.visit.live(({ isTicked = false }) => ({ checkboxInputs: { checked: isTicked } }));

  tick({ payload: { checked } }: BoxTap): void {
    this.visit.set({ isTicked: checked });
  }

  hint = () =>
    this.visit.live((state) => state.item && hintFor(state.item, this.hasAgreed(state), this.text));
  /**
   * Takes an order, allDone for it, and the tick where one is asked for. If mustTick is false,
   * allDone alone decides.
   */
  canApprove = () =>
    this.visit.live((state) => Boolean(state.item && allDone(state.item) && this.hasAgreed(state)));

  /** Fraudsters want money for others. */
  howToConfirm = () => (paysOther(this.visit.need('item')) ? 'warn' : 'ask');

  approve() {
    const { whereToLook } = this;
    // Terms not known to be accepted count as not accepted, as in mustTick, so this approval then
    // carries the acceptance.
    const acceptsTerms = !this.visit.state.hasAcceptedTerms;
    return this.decide(
      this.calls.approval(this.visit.need('item'), { acceptsTerms, whereToLook }),
      'approved',
    );
  }

  declineTitle = () => this.filled(this.text.Txt_AppvlMgrDcl);
  reasonField = () => this.visit.live(({ reason }) => fieldView({ value: reason }));
  hasReason = () => this.visit.live(({ reason }) => Boolean(reason?.trim()));

  enterReason({ payload: reason }: Tap<string>): void {
    this.visit.set({ reason });
  }

  decline() {
    // Trimmed here and not in enterReason, so the field keeps the spaces while he types. hasReason
    // applies the same trim, and the page has to ask it first.
    const reason = this.visit.need('reason').trim();
    return this.decide(this.calls.decline(this.visit.need('item'), reason, this.whereToLook), 'declined');
  }

  approvedMessage = () => this.filled(this.text.Txt_Approved);
  declinedMessage = () => this.filled(this.text.Txt_AppvlMgrReqDecd);
  /**
   * Nothing is put between the two, so the label must bring its own space.
   */
  reference = () => `${this.text.Lbl_Refno_Desc}${referenceOf(this.visit.need('item'))}`;

  private decide(plan: Plan, decided: 'approved' | 'declined') {
    // Approving and declining share one Submission: when either has spent it, canDecide is false
    // until the list is loaded again.
    return this.send(plan, {
      once: this.visit.state.decision,
      // Without items, rows gives undefined until the next load. The item itself stays, because
      // the closing messages and reference still read it.
      spent: () => this.visit.set({ items: undefined }),
      ok: () => {
        this.visit.set({ decided });
        return 'done';
      },
      failed: (why) => this.refused(why),
    });
  }

  /**
   * The first match wins: a price that has moved, then a cause that closes the order, then any
   * other failure with its reason. A moved price has a key of its own without args.
   */
  private refused(why: CallFailure) {
    if (hasPriceMoved(why)) return 'priceMoved';
    const closed = closedFor(why, this.text);
    if (closed) return { key: 'closed', args: { reason: closed } } as const;
    return { key: 'refused', args: { reason: reasonOf(why, this.text) } } as const;
  }

  private get whereToLook() {
    return { text: this.text.Txt_WhereToLook };
  }

  private get wording(): Wording {
    return { texts: this.text, notation: this.notation };
  }

  private statusOf(item: TransactionItem): string {
    return statusOf(item, this.text, this.notation);
  }

  /**
   * Without an order there is nothing to agree to.
   */
  private mustTick({ item, hasAcceptedTerms = false }: Visit): boolean {
    return item !== undefined && needsAgreement(item, hasAcceptedTerms);
  }

  /**
   * Also true when no tick is asked for, so an untouched box doesn't hold back an order that needs
   * none.
   */
  private hasAgreed(state: Visit): boolean {
    return !this.mustTick(state) || state.isTicked === true;
  }

  /**
   * Serves both lists: fits picks the orders and noteOn writes the note of each. The payload is
   * the whole order, which navigateToNextPage gets back on a tap. Before the first load the result
   * is undefined, not an empty list.
   */
  private rows(fits: (item: TransactionItem) => boolean, noteOn: (item: TransactionItem) => string) {
    return this.visit.live(({ items }) =>
      items?.filter(fits).map((item) => ({
        title: item.transaction.transactionDescription,
        value: amountOf(item, this.wording),
        note: noteOn(item),
        payload: item,
      })),
    );
  }

  /**
   * False while nothing is loaded, so the page doesn't speak of an empty list too early. A loaded
   * list without a match gives true.
   */
  private hasNone(fits: (item: TransactionItem) => boolean) {
    return this.visit.live(({ items }) => items !== undefined && !items.some(fits));
  }

  /** What has changed about the order shows in the list, too. */
  private keep(item: TransactionItem): void {
    // Only the entry with the same reference is replaced, and the sequence stays. If a decision
    // has dropped the list, items remains undefined.
    const items = this.visit.state.items?.map((one) => (referenceOf(one) === referenceOf(item) ? item : one));
    this.visit.set({ item, items });
  }

  private filled(text: string): string {
    return withDescription(text, this.description());
  }

  /**
   * Failures end here: the customer gets a notice and the stream completes without a value. Steps
   * that callers add with map therefore run on success only.
   */
  private orNotice<Value>(work: Observable<Value>): Observable<Value> {
    return this.withLoader(work).pipe(
      catchError((failure: unknown) => {
        this.appUtils.notifyError(noticeOf(failure, this.text));
        return EMPTY;
      }),
    );
  }
}
