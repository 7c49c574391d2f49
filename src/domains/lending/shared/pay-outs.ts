/** Where the bank can pay out what a customer borrows. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Loans on a card or a credit line, and where the money of any loan can go. */
    tandrill?: Tandrill;
  }
  interface Tandrill {
    readonly enableOtherbankBSB?: { readonly BSBCodeMinLength: number; readonly BSBCodeMaxLength: number };
    /** To whoever has a mobile number. */
    readonly enablePromptPay?: boolean;
  }
}

/** As every request for a loan names it. */
export type Disbursement =
  | { readonly disbursalType: 'OWN_ACCOUNT'; readonly accountId: string }
  | { readonly disbursalType: 'PAYEE_ACCOUNT'; readonly payeeId: string }
  | { readonly disbursalType: 'BANK_ACCOUNT'; readonly bsbCode: string; readonly accountNumber: string }
  /** Whoever has this mobile number. */
  | { readonly disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER'; readonly accountNumber: string }
  /** Sent to his address. */
  | { readonly disbursalType: 'CHEQUE' }
  /** The customer's own number, which the bank knows. */
  | { readonly disbursalType: 'FPS_MOBILE' };

export interface OtherBank {
  readonly bankName: string;
  readonly bsbCode: string;
}

/** What the bank knows already. */
export interface DisbursementOption {
  readonly disbursement: Disbursement;
  readonly name: string;
  /** Masked, as is a telephone number. */
  readonly displayAccountNumber: string;
}

const isDigits = (typed: string, least: number, most: number): boolean =>
  /^\d+$/.test(typed) && typed.length >= least && typed.length <= most;

/** Without lengths in the market's rules, no code will do. */
export const isBsbCode = (
  typed: string,
  { BSBCodeMinLength: least, BSBCodeMaxLength: most } = { BSBCodeMinLength: 1, BSBCodeMaxLength: 0 },
): boolean => isDigits(typed, least, most);

export const isAccountNumber = (typed: string): boolean => isDigits(typed, 6, 16);

export const isMobileNumber = (typed: string): boolean => /^\+\d{8,15}$/.test(typed.replace(/[\s()-]/g, ''));

@Injectable({ providedIn: 'root' })
export class PayOuts extends ApiBase {
  getDisbursementOptions(currencyCode: string): Observable<ServiceReply<{
    readonly disbursementOptions: readonly DisbursementOption[];
  }> | null> {
    return this.requestWithoutRow('loanPayOut', 'options', { currencyCode });
  }

  searchOtherBank(): Observable<ServiceReply<{ readonly banks: readonly OtherBank[] }> | null> {
    return this.requestWithoutRow('loanPayOut', 'otherBanks');
  }

  checkOtherBankBsbcode(bsbCode: string): Observable<ServiceReply<{ readonly bankName: string }> | null> {
    return this.requestWithoutRow('loanPayOut', 'bankOfBranch', { bsbCode });
  }

  /** Refused where the bank would not pay the money there. */
  getRUBICValidationCheck(disbursement: Disbursement): Observable<ServiceReply | null> {
    return this.requestWithoutRow('loanPayOut', 'validate', { disbursement });
  }
}
