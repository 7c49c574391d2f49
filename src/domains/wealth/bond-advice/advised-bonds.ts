import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, of, switchMap, throwError } from 'rxjs';
import type { EntryOf, Reply, Request } from '#bank/calls';
import { readDay } from '#base/days';
import { readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { CallFailure } from '#core/calls/failure';
import { listed, needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { CustomerProfile } from '#core/stores/customer-profile';
import { accountNamed, bondIn, type CodedValue, limitsIn, payerIn, reviewedIn } from '../shared/bond-readers';
import type { BondRecord } from '../shared/bond-records';
import { BondsApi } from '../shared/bonds-api';
import { sideIn } from '../shared/placed-order';
import type { AdvisedOrder, AdvisedTerms, Decided, DiscussionSummary, SummaryEntry } from './records';

/** All orders of one talk by its reference, or one of them: a bar and the order's id stand behind it. */
type Chosen = Request<'ebonds/editResetDSorder'>['body'];

/** The bank's side of advised orders. */
@Injectable({ providedIn: 'root' })
export class AdvisedBonds extends ApiBase {
  private readonly bonds = inject(BondsApi);
  private readonly steps = inject(Steps);
  private readonly messages = inject(MessagesApi);

  /** Those on which the customer can still decide. */
  getDiscussionSummaries() {
    return this.call('ebonds/discussionSummaries').pipe(
      map(({ summaries }) =>
        listed('transactionCornerReferenceNumber', summaries).map(
          ({ transactionCornerReferenceNumber, description = '', expiryDate }): SummaryEntry => ({
            transactionCornerReferenceNumber,
            description,
            lastDay: readDay(expiryDate),
          }),
        ),
      ),
    );
  }

  /** @param known The orders as they were: the bank needn't repeat what the adviser has suggested. */
  getDiscussionSummaryDetails(transactionReferenceId: string, known?: readonly AdvisedOrder[]) {
    const profile = this.appStore.getCustomerProfile();
    const body = { transactionReferenceId };
    return forkJoin([this.call('ebonds/discussionSummaryDetails', { body }), this.bonds.getLimits()]).pipe(
      switchMap(([reply, limits]) =>
        of(reply).pipe(map((summary) => summaryIn(summary, profile, limits, known))),
      ),
    );
  }

  /** Undoes what the customer has changed, and says how the orders stand by then. */
  editResetDSorder(body: Chosen, known?: readonly AdvisedOrder[]) {
    return this.call('ebonds/editResetDSorder', { body }).pipe(this.changed(body, known));
  }

  editDSorder({ transactionReferenceId, ...terms }: AdvisedTerms & Chosen, known?: readonly AdvisedOrder[]) {
    const body = {
      transactionReferenceId,
      orderQuantity: terms.quantity,
      orderPriceAmount: terms.customerPrice,
      expiryGoodTillDate: terms.goodTillDate,
    };
    return this.call('ebonds/editDSorder', { body }).pipe(this.changed(body, known));
  }

  /** The change is made. Where nobody can say what has come of it, it is not refused, but unknown. */
  private changed({ transactionReferenceId }: Chosen, known?: readonly AdvisedOrder[]) {
    const [reference = ''] = transactionReferenceId.split('|');
    return switchMap(() =>
      this.getDiscussionSummaryDetails(reference, known).pipe(
        catchError((why: unknown) => throwError(() => new CallFailure(null, '', why))),
      ),
    );
  }

  /**
   * Places all of them, or none.
   * @param text says where to look when nobody knows whether it has worked.
   */
  approve(approval: Request<'ebonds/approveDSorder'>['body'], text: string): Plan<Decided> {
    return this.steps
      .given(approval)
      .stepUp('ebonds')
      .request((body) => this.call('ebonds/approveDSorder', { body }), { whereToLook: { text } });
  }

  /** @param text as for `approve`. */
  reject(transactionReferenceId: string, text: string): Plan<Decided> {
    const rejected = (body: Chosen) =>
      this.call('ebonds/rejectDSorder', { body }).pipe(map((): Decided => ({})));
    return this.steps.given({ transactionReferenceId }).request(rejected, { whereToLook: { text } });
  }

  /** Sends the documents of a bond by e-mail. Without an address, the bank takes the one that it knows. */
  mailDocuments({ securityCode, securityName }: BondRecord, emailAddress: string, text: string): Plan {
    const notes = [
      { name: 'BOND_CODE', value: securityCode },
      { name: 'BOND_NAME', value: securityName },
    ];
    return this.steps
      .given({ messageCode: 'EBONDS_EMAIL_ALERT', notes, emailAddress: emailAddress || undefined })
      .request((given) => this.messages.notifyAlert(given), { whereToLook: { text } });
  }
}

type Told = Reply<'ebonds/discussionSummaryDetails'>;
type Order = EntryOf<Told['orders']>;

/** He decides on all orders at once. Without them, or with one that can't be shown, there is nothing to decide on. */
const summaryIn = (
  summary: Told,
  profile: CustomerProfile | undefined,
  limits: readonly CodedValue[],
  known?: readonly AdvisedOrder[],
): DiscussionSummary => ({
  relationshipId: summary.relationshipId ?? '',
  needsProfile: summary.isUpdateRiskProfileRequired === true,
  knowsBonds: summary.isUpdateKneRequired !== true,
  controlFlowId: needed(summary.controlFlowId),
  orders: needed(summary.orders).map((order) => orderIn(order, profile, limits, known)),
});

export function orderIn(
  order: Order,
  profile: CustomerProfile | undefined,
  limits: readonly CodedValue[],
  known: readonly AdvisedOrder[] = [],
): AdvisedOrder {
  const bond = needed(order.bondsDetails);
  const { warningDetails = [], settlementAccountId } = order;
  const before = order.advised ? undefined : known.find(({ orderId }) => orderId === order.orderId);
  return {
    ...reviewedIn({ ...order, warningDetails: undefined }),
    ...termsIn(order),
    orderId: needed(order.orderId),
    transactionType: sideIn(order.transactionType),
    bond: bondIn(bond, limitsIn(limits, bond.securityCurrencyCode)),
    account: accountNamed(profile, order.investmentAccountId),
    settlementAccount: payerIn({ settlementAccountId }, profile),
    advised: before?.advised ?? termsIn({ ...order, ...order.advised }),
    isLate: order.isLate === true,
    warningDetails: warningDetails.flatMap(({ code }) => code ?? []),
  };
}

const termsIn = ({
  orderQuantity,
  orderPriceAmount,
  expiryGoodTillDate,
}: Pick<Order, 'orderQuantity' | 'orderPriceAmount' | 'expiryGoodTillDate'>): AdvisedTerms => ({
  quantity: needed(readDecimal(orderQuantity)),
  customerPrice: needed(readDecimal(orderPriceAmount)),
  goodTillDate: readDay(expiryGoodTillDate),
});
