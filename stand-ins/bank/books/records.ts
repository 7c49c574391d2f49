/** What stands in a customer's books. Answers change what is not `readonly`; days are written "2026-12-24". */
import type Big from 'big.js';
import type { Security } from './prices';

export type AccountKind = 'current' | 'savings' | 'deposit' | 'investment' | 'loan' | 'creditLine' | 'card';

/** "inactive": a card that waits to be activated. */
export type Status = 'active' | 'inactive' | 'locked' | 'closed';

export interface Account {
  /** The app has many names for it: `cloakedAccountNo`, `accountId`, `cardId`, `encodedCardNumber`, `UUID`. */
  readonly id: string;
  readonly kind: AccountKind;
  readonly name: string;
  /** Whole; the profile shows its last four digits. */
  readonly number: string;
  readonly currency: string;
  readonly relationship: Relationship;
  /** How much the customer may owe on it. */
  limit: Big;
  status: Status;
  points: number;
}

export interface DebitCard {
  readonly id: string;
  readonly number: string;
  account: Account;
  status: Status;
}

export interface Posting {
  /** Both sides of a transfer between the customer's accounts have the same. */
  readonly reference: string;
  readonly account: Account;
  readonly date: string;
  /** In the account's currency; below zero when money leaves. */
  readonly amount: Big;
  readonly description: string;
  readonly counterpart: string;
  readonly isPending: boolean;
}

export interface Payee {
  readonly id: string;
  readonly kind: 'person' | 'biller' | 'proxy' | 'topUp';
  readonly name: string;
  readonly number: string;
  nickname: string;
  status: 'active' | 'inactive';
}

/** The accounts that the customer holds alone, or with the same people. */
export interface Relationship {
  readonly id: string;
  readonly title: string;
  readonly isJoint: boolean;
  /** From 1, the most careful, to 6. */
  riskProfile?: { readonly rating: number; readonly expiresOn: string };
  /** What the customer has shown to understand. */
  knowledge: readonly Security['kind'][];
}

export interface Holding {
  readonly account: Account;
  /** Of a security. */
  readonly code: string;
  readonly quantity: Big;
}
