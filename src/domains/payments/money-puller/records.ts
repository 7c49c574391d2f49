/** What the bank is asked and told of money that comes from other banks, or that others ask for. */
import type { Decimal } from '#base/money';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly moneyPuller?: {
      /** The most that can be pulled at a time, in the market's own money. Some markets have no such limit. */
      readonly maxAmount?: number;
      /** What can be changed on the recap. */
      readonly fieldsRules?: Readonly<
        Partial<Record<keyof References, { readonly isReadOnly?: boolean; readonly maxLength?: number }>>
      > & { readonly payTO?: { readonly displayAvailableBalance?: boolean } };
      /** Characters of a reference that shows where it can't be written. */
      readonly recapEditRules?: { readonly inputDisplayCharLength?: number };
      readonly linksRules?: Readonly<Partial<Record<keyof Declared, { readonly isReadOnly?: boolean }>>>;
    };
  }
}

export interface Bank {
  readonly bankName: string;
  readonly bankCode: string;
}

/** An account at another bank from which the customer can get money. */
export interface Payer {
  readonly registrationReferenceId: string;
  readonly bankName: string;
  readonly displayAccountNumber: string;
}

export const proxyTypes = ['MOBILE', 'NRIC', 'BUSINESS'] as const;

/** By what the other banks know a payer who is not registered here. */
export interface Proxy {
  readonly proxyType: (typeof proxyTypes)[number];
  readonly proxyId: string;
}

export interface Payor extends Proxy {
  readonly payorName: string;
}

/** An account of the customer's here. */
export interface SourceAccount {
  readonly id: string;
  readonly name: string;
  readonly acctNumber: string;
  readonly balance: Decimal | undefined;
  readonly currencyCode: string;
}

/** Somebody wants to be paid, and waits for the customer's yes. */
export interface PaymentRequest {
  readonly uniqueReferenceNumber: string;
  readonly beneficiaryName: string;
  readonly beneficiaryBankName: string;
  readonly externalBeneficiaryAccountNumber: string;
  readonly transferAmount: Decimal;
  readonly recipientReference: string;
}

interface Pull {
  readonly creditTransferAmount: Decimal;
  /** Gets the money. */
  readonly accountId: string;
}

export interface DirectDebit extends Pull {
  readonly registrationReferenceId: string;
}

export const purposes = ['OWN_FUNDS', 'GIFT', 'RENT', 'GOODS', 'SERVICES', 'LOAN'] as const;
export const residencies = ['Resident', 'NonResident'] as const;

/** What is said of a pull from somebody who is not registered. */
export interface Declared {
  /** Missing where the market doesn't let him say it. */
  readonly purposeOfPayment?: (typeof purposes)[number];
  readonly recepientResidencyStatus: (typeof residencies)[number];
  readonly yourResidencyStatus: (typeof residencies)[number];
}

export interface References {
  readonly recipientRefrence: string;
  readonly extendedRefrence?: string;
  readonly otherRefrence?: string;
}

export interface AdhocPull extends Pull, Proxy, Declared, References {}

export interface Receipt {
  readonly transactionReferenceId?: string;
}

export interface Approved {
  readonly transactionDetails?: Receipt;
}
