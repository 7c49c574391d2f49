/** Where the bank can pay out what a customer borrows. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { maskNumber } from '#base/text';
import { listedIfTold } from '#base/told';
import { accountsInUse } from '#business/accounts-in-use';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Loans on a card or a credit line, and where the money of any loan can go. */
    tandrill?: Tandrill;
  }
  interface Tandrill {
    /** The code of a bank's branch is asked for and checked. */
    readonly enableOtherbankBSB?: { readonly BSBCodeMinLength: number; readonly BSBCodeMaxLength: number };
    /** To whoever has a mobile number. */
    readonly enablePromptPay?: boolean;
  }
}

/** As every request for a loan names it. */
export type Disbursement =
  | { readonly disbursalType: 'OWN_ACCOUNT'; readonly accountId: string }
  | ({ readonly disbursalType: 'PAYEE_ACCOUNT' } & ChosenPayee)
  | ({ readonly disbursalType: 'BANK_ACCOUNT'; readonly accountNumber: string } & ChosenBank)
  /** Whoever has this mobile number. */
  | { readonly disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER'; readonly accountNumber: string }
  /** Sent to his address. */
  | { readonly disbursalType: 'CHEQUE' }
  /** The customer's own number, which the bank knows. */
  | { readonly disbursalType: 'FPS_MOBILE'; readonly disbursementAccountId: 'FPS_MOBILE' };

/** By the code of its branch, or by its name where the market has no such codes. */
type ChosenBank = { readonly bsbCode: string } | { readonly selectedName: string };

interface ChosenPayee {
  readonly payeeId: string;
  readonly selectedAccount: string;
  readonly selectedName: string;
  readonly payeeName?: string;
  readonly paymentType?: string;
  readonly bankCode?: string;
}

export interface OtherBank {
  readonly bankName: string;
  /** Not every market has them. */
  readonly bsbCode?: string;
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

/** As the bank takes it. People group the digits of a number to read them, and phones do so in their contacts. */
export const ungrouped = (typed: string): string => typed.replace(/[\s()-]/g, '');

export const isMobileNumber = (typed: string): boolean => /^\+\d{8,15}$/.test(ungrouped(typed));

@Injectable({ providedIn: 'root' })
export class PayOuts extends ApiBase {
  /** Where the bank doesn't list them, the customer's accounts. Nothing where nobody knows those, either. */
  getDisbursementOptions(currencyCode: string) {
    const profile = this.appStore.getCustomerProfile();
    return this.call('loanPayOut/options', { body: { currencyCode } }).pipe(
      map(
        ({ disbursementOptions: places }) =>
          listedIfTold((told) => optionIn(told, profile), places) ?? this.getOwnAccounts(currencyCode),
      ),
    );
  }

  /** Those that he has in use, as far as his profile tells. */
  getOwnAccounts(currencyCode: string): readonly DisbursementOption[] | undefined {
    const profile = this.appStore.getCustomerProfile();
    const own = accountsInUse(profile, currencyCode)?.flatMap(({ cloakedAccountNo: accountId }) =>
      optionIn({ disbursement: { accountId } }, profile),
    );
    return own?.length ? own : undefined;
  }

  searchOtherBank() {
    return this.call('loanPayOut/otherBanks').pipe(
      map(({ banks }) => {
        const named = listed(
          ({ bsbCode, bankName = bsbCode }): OtherBank | readonly [] =>
            bankName ? { bankName, bsbCode } : [],
          banks,
        );
        const coded = named.filter(({ bsbCode }) => bsbCode);
        return coded.length > 0 ? coded : named;
      }),
    );
  }

  checkOtherBankBsbcode(bsbCode: string) {
    return this.call('loanPayOut/bankOfBranch', { body: { bsbCode } }).pipe(
      map(({ bankName = bsbCode }) => ({ bankName })),
    );
  }

  /** Refused where the bank would not pay the money there. */
  getRUBICValidationCheck(disbursement: Disbursement) {
    return this.call('loanPayOut/validate', { body: { disbursement } });
  }
}

type Told = EntryOf<Reply<'loanPayOut/options'>['disbursementOptions']>;

/**
 * Nothing that the app can't name to the bank. Each kind of loan has words of its own for accounts and payees, so these go
 * by their ids. What the place is called may stand beside it, or within it.
 */
function optionIn(
  { disbursement, name, displayAccountNumber }: Told,
  profile: CustomerProfile | undefined,
): DisbursementOption | readonly [] {
  const { accountId, payeeId, payeeName, paymentType, bankCode, ...seen } = disbursement ?? {};
  const kind = seen.disbursalType ?? seen.type;
  const to = (known: Disbursement, title = name ?? '', number = displayAccountNumber ?? '') => ({
    disbursement: known,
    name: title,
    displayAccountNumber: number,
  });
  if (kind === 'CHEQUE') return to({ disbursalType: 'CHEQUE' });
  if (kind === 'FPS_MOBILE') return to({ disbursalType: 'FPS_MOBILE', disbursementAccountId: 'FPS_MOBILE' });
  if (payeeId) {
    const selectedName = name ?? seen.selectedName ?? payeeName ?? '';
    const selectedAccount = displayAccountNumber ?? seen.selectedAccount ?? '';
    const known = { payeeId, payeeName, paymentType, bankCode, selectedAccount, selectedName };
    return to({ disbursalType: 'PAYEE_ACCOUNT', ...known }, selectedName, selectedAccount);
  }
  const { accountNumber, bsbCode, selectedName = name } = seen;
  // The bank may tell the number of his own account, too.
  const isOwn = Boolean(accountId) && [undefined, 'OWN_ACCOUNT', 'PT0'].includes(kind);
  if (accountNumber && !isOwn) {
    const number = displayAccountNumber ?? maskNumber(accountNumber);
    if (kind === 'PROMPT_PAY_ACCOUNT_NUMBER')
      return to({ disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER', accountNumber }, name, number);
    // Nobody could find it without its bank.
    const bank = bsbCode ? { bsbCode } : selectedName && { selectedName };
    return bank ? to({ disbursalType: 'BANK_ACCOUNT', accountNumber, ...bank }, selectedName, number) : [];
  }
  if (!accountId) return [];
  const own = knownBy(profile, accountId);
  const number = displayAccountNumber ?? own.accountNumber;
  return to({ disbursalType: 'OWN_ACCOUNT', accountId }, name ?? own.accountName, number);
}
