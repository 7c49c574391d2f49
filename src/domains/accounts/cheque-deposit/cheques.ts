/** What the bank is asked about cheques, and what it takes. */
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { ChequePictures } from '#core/bridge/families/documents';
import type { ServiceReply } from '#core/calls/reply';
import { type Account, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';
import { LumoraController } from '#lumora/providers/lumora-controller';

export interface Consents {
  readonly customerConsentDetails: readonly {
    readonly customerConsentType: string;
    readonly consentGivenFlag: boolean;
  }[];
  /** What may still be deposited today. */
  readonly aggregateLimit?: Decimal;
}

export interface Initiation {
  readonly accountId: string;
  readonly depositAmount: Decimal;
  readonly accountType: string;
  readonly depositToken: string;
}

interface Submitted extends ChequePictures {
  readonly controlFlowId: string;
  readonly depositToken: string;
}

export interface DepositedCheque {
  readonly accountName: string;
  readonly accountNumber: string;
  readonly amount: Decimal;
  readonly currencyCode: string;
  readonly date: string;
  readonly reference: string;
  readonly isPending: boolean;
}

@Injectable({ providedIn: 'root' })
export class McdService {
  private readonly controller = inject(LumoraController);

  consents() {
    return this.controller.postAlt<ServiceReply<Consents>>('checkDeposit', 'getCustomerConsentDetails', {
      reqData: null,
    });
  }

  newDepositAPICall(initiation: Initiation) {
    return this.controller.postAlt<ServiceReply<{ readonly controlFlowId: string }>>(
      'checkDeposit',
      'InitiateMobileBankingCheckDeposit',
      { reqData: { ...initiation, chequeDepositCount: 1 } },
    );
  }

  submit(cheque: Submitted) {
    return this.controller.post<ServiceReply<{ readonly referenceNo: string }>>(
      'checkDeposit',
      'submitCheckDeposit',
      cheque,
    );
  }

  history() {
    return this.controller.post<ServiceReply<{ readonly deposits: readonly DepositedCheque[] }>>(
      'checkDeposit',
      'getCheckDepositHistory',
    );
  }
}

export const hasGivenKyc = ({ customerConsentDetails }: Consents): boolean =>
  customerConsentDetails.some(
    ({ customerConsentType, consentGivenFlag }) => customerConsentType === 'KYC' && consentGivenFlag,
  );

interface Limits {
  readonly perDay: Decimal;
  /** What is left of a limit over several days or cheques, if only zero; it takes the other's place. */
  readonly aggregate?: Decimal;
}

/** An amount that equals its limit is fine. */
export function checkAgainstLimits(amount: Decimal, { perDay, aggregate }: Limits) {
  if (aggregate) return new Big(amount).gt(aggregate) ? 'ROLLING_LIMIT_EXCEEDED' : 'NOT_EXCEEDED';
  return new Big(amount).gt(perDay) ? 'LIMIT_EXCEEDED' : 'NOT_EXCEEDED';
}

const cashProducts = ['CHECKING', 'SAVINGS'];

/** A cheque goes into an account in the market's own currency from which money can be drawn at any time. */
export const accountsForCheques = (profile: CustomerProfile | undefined): readonly Account[] =>
  accountsIn(profile, categories.deposits).filter(
    ({ productType = '', productAccountStatusCode, currency, isInlineMessageDisplay }) =>
      cashProducts.includes(productType) &&
      productAccountStatusCode !== 'DORMANT' &&
      currency === profile?.businessPrimaryCurrency &&
      !isInlineMessageDisplay,
  );

/** What a deposit request calls the accounts of a category. */
export const findCategory = (categoryCode: string | undefined): string =>
  categoryCode === categories.deposits ? 'DEPOSIT' : 'OTHER';
