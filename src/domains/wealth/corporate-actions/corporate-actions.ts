import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { EntitlementDetails, EntitlementEntry, EntitlementOption } from './records';

/** What the customer says: missing parts are still to come. */
export interface Election {
  readonly option?: EntitlementOption;
  /** Where the option leaves it to him. */
  readonly quantity?: Decimal;
  readonly remarks: string;
}

interface Reply {
  readonly entitlementNumber: string;
  readonly optionSequenceNumber: number;
  readonly quantity?: Decimal;
  readonly remarks?: string;
  readonly termsAndConditionAgreementFlag: boolean;
}

const group = 'corporateActions';

@Injectable({ providedIn: 'root' })
export class CorporateActions extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of all accounts: those that wait for a reply, and those that have one. */
  getEntitlements(): Observable<ServiceReply<{
    readonly entitlements: readonly EntitlementEntry[];
  }> | null> {
    return this.request(group, 'entitlements', {});
  }

  getViewEntitlementResponse(entitlementNumber: string): Observable<ServiceReply<EntitlementDetails> | null> {
    return this.request(group, 'viewEntitlement', { entitlementNumber });
  }

  /** @param text says where to look when nobody knows whether the reply has arrived. */
  reply(reply: Reply, text: string): Plan<EntitlementDetails> {
    return this.steps
      .given(reply)
      .request((given) => this.request<EntitlementDetails>(group, 'replyEntitlement', given), {
        whereToLook: { text },
      });
  }
}

/** What he has said so far. */
export const repliedTo = ({
  options,
  responseSequenceNumber,
  responseQuantity: quantity,
  remarks = '',
}: EntitlementDetails): Election => ({
  option: options.find(({ optionSequenceNumber }) => optionSequenceNumber === responseSequenceNumber),
  quantity,
  remarks,
});

export const isPartial = (option?: EntitlementOption): boolean => option?.optionPartialIndicator === 'Y';

/** Whether the option can be chosen, with this amount where it asks for one. */
export function canChoose(
  { nominalAmount, lotSize }: Pick<EntitlementDetails, 'nominalAmount' | 'lotSize'>,
  { option, quantity }: Partial<Election>,
): boolean {
  if (!isPartial(option)) return option !== undefined;
  const amount = new Big(quantity ?? 0);
  return amount.gt(0) && amount.lte(nominalAmount) && amount.mod(lotSize).eq(0);
}

interface Agreement {
  readonly election: Election;
  readonly hasAgreed: boolean;
  /** He has opened a document of it. */
  readonly hasRead: boolean;
}

/** A first reply waits until he has read something, if there is anything to read. */
export function canConfirm(
  details: EntitlementDetails,
  { election, hasAgreed, hasRead }: Agreement,
): boolean {
  const before = repliedTo(details);
  const isChanged =
    election.option !== before.option ||
    election.quantity !== before.quantity ||
    election.remarks !== before.remarks;
  const isFirst = before.option === undefined;
  return (
    canChoose(details, election) &&
    isChanged &&
    hasAgreed &&
    (!isFirst || hasRead || details.doc.length === 0)
  );
}
