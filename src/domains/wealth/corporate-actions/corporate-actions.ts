import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { accountBy, type CustomerProfile } from '#core/stores/customer-profile';
import type { EntitlementDetails, EntitlementEntry, EntitlementOption } from './records';

/** What the customer says: missing parts are still to come. */
export interface Election {
  readonly option?: EntitlementOption;
  /** Where the option leaves it to him. */
  readonly quantity?: Decimal;
  readonly remarks: string;
}

interface Wish {
  readonly entitlementNumber: string;
  readonly optionSequenceNumber: number;
  readonly quantity?: Decimal;
  readonly remarks?: string;
  readonly termsAndConditionAgreementFlag: boolean;
}

/** He has been warned of nothing yet. */
const warningIndicator = 'N';

@Injectable({ providedIn: 'root' })
export class CorporateActions extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of all accounts: those that wait for a reply, and those that have one. */
  getEntitlements() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('corporateActions/entitlements').pipe(
      map(({ entitlements }) =>
        listed('entitlementNumber', entitlements).map((entry) => entryIn(entry, profile)),
      ),
    );
  }

  getViewEntitlementResponse(entry: EntitlementEntry) {
    const body = { entitlementNumber: entry.entitlementNumber, warningIndicator };
    return this.call('corporateActions/viewEntitlement', { body }).pipe(
      map((details) => detailsIn(entry, details)),
    );
  }

  /** @param text says where to look when nobody knows whether the reply has arrived. */
  reply(wish: Wish, text: string): Plan {
    return this.steps
      .given(wish)
      .request((body) => this.call('corporateActions/replyEntitlement', { body }), { whereToLook: { text } });
  }
}

type GivenEntry = Having<
  'entitlementNumber',
  EntryOf<Reply<'corporateActions/entitlements'>['entitlements']>
>;

/** Only bonds have an ISIN here, which can stand for their kind and their name. */
export function entryIn(
  { encryptedAccountNumber, ...entry }: GivenEntry,
  profile: CustomerProfile | undefined,
): EntitlementEntry {
  const { accountName = '', accountNumber = '' } = accountBy(profile, encryptedAccountNumber) ?? {};
  return {
    ...entry,
    responseSequenceNumber: numberIn(entry.responseSequenceNumber),
    securityType: entry.securityType ?? (entry.isinCode ? 'Bonds' : 'Equities'),
    oldSecurityName: entry.oldSecurityName ?? entry.isinCode ?? '',
    account: { accountName, displayAccountNumber: accountNumber },
  };
}

type GivenDetails = Reply<'corporateActions/viewEntitlement'>;

const detailsIn = (entry: EntitlementEntry, details: GivenDetails): EntitlementDetails => ({
  ...entry,
  responseSequenceNumber: numberIn(details.responseSequenceNumber) ?? entry.responseSequenceNumber,
  description: details.description,
  oldSecurityName: details.oldSecurityName ?? entry.oldSecurityName,
  oldSecurityCurrencyCode: details.oldSecurityCurrencyCode,
  securitySubtype: details.securitySubtype,
  couponRate: readDecimal(details.couponRate),
  maturityDate: details.maturityDate,
  perpetualFlag: details.perpetualFlag,
  marketName: details.marketName,
  currentHoldings: readDecimal(details.currentHoldings),
  nominalAmount: readDecimal(details.nominalAmount),
  lotSize: readDecimal(details.lotSize),
  options: (details.options ?? []).flatMap(optionIn),
  doc: (details.doc ?? []).flatMap(({ documentName = '', documentUrl }) =>
    documentUrl ? { documentName, documentUrl } : [],
  ),
  responseQuantity: readDecimal(details.responseQuantity),
  remarks: details.remarks,
});

/** Nobody can choose one without its number. */
function optionIn(option: EntryOf<GivenDetails['options']>): EntitlementOption | readonly [] {
  const optionSequenceNumber = numberIn(option.optionSequenceNumber);
  return optionSequenceNumber === undefined ? [] : { ...option, optionSequenceNumber };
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
  if (!quantity) return false;
  const amount = new Big(quantity);
  const isWhole = !lotSize || amount.mod(lotSize).eq(0);
  return amount.gt(0) && amount.lte(nominalAmount ?? amount) && isWhole;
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
