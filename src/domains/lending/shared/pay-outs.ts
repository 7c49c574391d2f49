/** Where the bank can pay out what a customer borrows. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { EntryOf, Reply } from '#bank/calls';
import { maskNumber } from '#base/text';
import { listedIfTold } from '#base/told';
import { lookUp } from '#base/words';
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
/** What the place is called stands beside it. */
type Place = NonNullable<Told['disbursement']> & Omit<Told, 'disbursement'>;
type Kind = Disbursement['disbursalType'];

function optionIn(
  { disbursement, ...shown }: Told,
  profile: CustomerProfile | undefined,
): DisbursementOption | readonly [] {
  const place = { ...disbursement, ...shown };
  return readers[kindOf(place)](place, profile);
}

/** By the words for all loans, and by those that loans of their own have. */
const kinds = {
  OWN_ACCOUNT: 'OWN_ACCOUNT',
  PT0: 'OWN_ACCOUNT',
  PAYEE_ACCOUNT: 'PAYEE_ACCOUNT',
  PT2: 'PAYEE_ACCOUNT',
  BANK_ACCOUNT: 'BANK_ACCOUNT',
  ADHOC: 'BANK_ACCOUNT',
  PROMPT_PAY_ACCOUNT_NUMBER: 'PROMPT_PAY_ACCOUNT_NUMBER',
  CHEQUE: 'CHEQUE',
  FPS_MOBILE: 'FPS_MOBILE',
} as const satisfies Record<string, Kind>;

/** Where the bank has no word for it, or a new one, its ids tell. */
function kindOf({ disbursalType, type, payeeId, accountId }: Place): Kind {
  const byId = accountId ? 'OWN_ACCOUNT' : 'BANK_ACCOUNT';
  return lookUp(kinds, disbursalType ?? type, payeeId ? 'PAYEE_ACCOUNT' : byId);
}

/** Each leaves out what the app could not name to the bank. */
const readers: Readonly<
  Record<Kind, (place: Place, profile?: CustomerProfile) => DisbursementOption | readonly []>
> = {
  OWN_ACCOUNT({ accountId, name, displayAccountNumber }, profile) {
    if (!accountId) return [];
    const own = knownBy(profile, accountId);
    return {
      disbursement: { disbursalType: 'OWN_ACCOUNT', accountId },
      name: name ?? own.accountName,
      displayAccountNumber: displayAccountNumber ?? own.accountNumber,
    };
  },

  PAYEE_ACCOUNT({ payeeId, payeeName, paymentType, bankCode, ...seen }) {
    if (!payeeId) return [];
    const { name = payeeName ?? '', displayAccountNumber = seen.selectedAccount ?? '' } = seen;
    const chosen = { selectedName: name, selectedAccount: displayAccountNumber };
    return {
      disbursement: { disbursalType: 'PAYEE_ACCOUNT', payeeId, payeeName, paymentType, bankCode, ...chosen },
      name,
      displayAccountNumber,
    };
  },

  BANK_ACCOUNT({ accountNumber, bsbCode, name = '', selectedName = name, displayAccountNumber }) {
    // Nobody could find the account without its bank.
    if (!accountNumber || !(bsbCode || selectedName)) return [];
    const bank = bsbCode ? { bsbCode } : { selectedName };
    return {
      disbursement: { disbursalType: 'BANK_ACCOUNT', accountNumber, ...bank },
      name: selectedName,
      displayAccountNumber: displayAccountNumber ?? maskNumber(accountNumber),
    };
  },

  PROMPT_PAY_ACCOUNT_NUMBER({ accountNumber, name = '', displayAccountNumber }) {
    if (!accountNumber) return [];
    return {
      disbursement: { disbursalType: 'PROMPT_PAY_ACCOUNT_NUMBER', accountNumber },
      name,
      displayAccountNumber: displayAccountNumber ?? maskNumber(accountNumber),
    };
  },

  CHEQUE: ({ name = '', displayAccountNumber = '' }) => ({
    disbursement: { disbursalType: 'CHEQUE' },
    name,
    displayAccountNumber,
  }),

  FPS_MOBILE: ({ name = '', displayAccountNumber = '' }) => ({
    disbursement: { disbursalType: 'FPS_MOBILE', disbursementAccountId: 'FPS_MOBILE' },
    name,
    displayAccountNumber,
  }),
};
