import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Received } from '#bank/fields';
import type { bondRecord, reviewedBondOrder } from '#bank/records/bond';
import { ApiBase } from '#business/api/api-base';
import { MessagesApi } from '#business/api/messages-api';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { bondIn, reviewedIn } from '../shared/bond-readers';
import type { BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import type { AdvisedOrder, AdvisedTerms, Decided, DiscussionSummary, Heeded, SummaryEntry } from './records';

type Reply<Data> = Observable<ServiceReply<Data> | null>;

const group = 'ebonds';

/** What the customer agrees to when he approves the orders. */
interface Approval {
  readonly controlFlowId: string;
  readonly validationWarnings: Heeded;
  readonly termsAndConditionAgreementFlag: boolean;
}

/** As the bank tells of them. */
type Told = Omit<DiscussionSummary, 'orders'> & {
  readonly orders?: readonly (Omit<AdvisedOrder, keyof ReviewedBondOrder | 'bond'> &
    Omit<Received<typeof reviewedBondOrder>, 'warningDetails'> & {
      readonly bond: Received<typeof bondRecord>;
    })[];
};

/** Without its orders, there is nothing to decide on. */
const whole = readBy((summary: Told): DiscussionSummary => ({
  ...summary,
  orders: needed(summary.orders).map(({ bond, ...order }) => ({
    ...order,
    ...reviewedIn({ ...order, warningDetails: [] }),
    bond: bondIn(bond),
  })),
}));

/** The bank's side of advised orders. It names one of them by the reference of them all, a bar and the order's id. */
@Injectable({ providedIn: 'root' })
export class AdvisedBonds extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly messages = inject(MessagesApi);

  /** Those on which the customer can still decide. */
  getDiscussionSummaries(): Reply<{ readonly summaries: readonly SummaryEntry[] }> {
    return this.request(group, 'discussionSummaries', {});
  }

  /** Undoes what the customer has changed: of all orders, or of one. */
  editResetDSorder(order: { readonly transactionReferenceId: string }): Reply<DiscussionSummary> {
    return this.request<Told>(group, 'editResetDSorder', order).pipe(whole);
  }

  editDSorder(order: AdvisedTerms & { readonly transactionReferenceId: string }): Reply<DiscussionSummary> {
    return this.request<Told>(group, 'editDSorder', order).pipe(whole);
  }

  /**
   * Places all of them, or none.
   * @param text says where to look when nobody knows whether it has worked.
   */
  approve(approval: Approval, text: string): Plan<Decided> {
    return this.steps
      .given(approval)
      .stepUp('ebonds')
      .request((given) => this.request<Decided>(group, 'approveDSorder', given), {
        whereToLook: { text },
      });
  }

  /** @param text as for `approve`. */
  reject(transactionReferenceId: string, text: string): Plan<Decided> {
    return this.steps
      .given({ transactionReferenceId })
      .request((given) => this.request<Decided>(group, 'rejectDSorder', given), { whereToLook: { text } });
  }

  /** Sends the documents of a bond by e-mail. Without an address, the bank takes the one that it knows. */
  mailDocuments(
    { securityCode, securityName }: BondRecord,
    emailAddress: string,
    text: string,
  ): Plan<unknown> {
    const notes = [
      { name: 'BOND_CODE', value: securityCode },
      { name: 'BOND_NAME', value: securityName },
    ];
    return this.steps
      .given({ messageCode: 'EBONDS_EMAIL_ALERT', notes, emailAddress: emailAddress || undefined })
      .request((given) => this.messages.notifyAlert(given), { whereToLook: { text } });
  }
}
