/** What stands in a customer's books. Answers change what is not `readonly`; days are written "2026-12-24". */
import type Big from 'big.js';
import type { Bank } from './banks';
import type { Security } from './prices';

export type AccountKind =
  'current' | 'savings' | 'deposit' | 'investment' | 'loan' | 'creditLine' | 'payLater' | 'card';

/**
 * "inactive": a card that waits to be activated. "dormant": one that has not been used for so long that it sleeps.
 * "blocked": one that was lost or stolen. Only another takes its place.
 */
export type Status = 'active' | 'inactive' | 'dormant' | 'locked' | 'blocked' | 'closed';

export interface Account {
  /** The app has many names for it: `cloakedAccountNo`, `accountId`, `cardId`, `encodedCardNumber`, `UUID`. */
  readonly id: string;
  readonly kind: AccountKind;
  readonly name: string;
  /** Whole; the profile shows its last four digits. A card that is replaced gets another. */
  number: string;
  readonly currency: string;
  readonly relationship: Relationship;
  /** How much the customer may owe on it. */
  limit: Big;
  status: Status;
  /** Of a card that has taken the place of another: what was wrong with that one. */
  replaces?: 'lost' | 'damaged';
  /** Of a card whose number pays already: the card itself has not been activated. */
  isOnlyNumber?: boolean;
  points: number;
  /** What the points of this card are, where they are something else. */
  readonly earns?: 'MILES';
  /** What the customer has locked of his money: it stays, and nobody can spend it. */
  held?: Big;
  /** What his orders for securities will take once they are carried out, by their references. */
  readonly ordered: Map<string, Ordered>;
  /** What the bank has lent him against the securities in it. */
  lent?: Big;
  /** Of a card. */
  pin?: string;
  abroad?: DaysAbroad;
  /** The shop whose name the card bears, too. */
  readonly partner?: string;
  /** The further cards that the customer has given to others. */
  addOnCards?: readonly SupplementaryCard[];
  /** The card's account in a second currency. Nothing else lists it. */
  secondSide?: Account;
  /** Of a time deposit. */
  term?: Term;
  /** Of a securities account: by market, the account that pays for shares. Without it, any does on all markets. */
  settlement?: Readonly<Record<string, Account>>;
  /** Of a pay-later account. */
  readonly payLater?: PayLater;
  /** Why its details are not shown: a key of the market's messages. */
  readonly silence?: 'BLOCKED' | 'CLOSED';
}

interface Ordered {
  /** Of the security. */
  readonly name: string;
  /** On which it was ordered. */
  readonly date: string;
  readonly amount: Big;
}

export interface SupplementaryCard {
  readonly id: string;
  readonly account: Account;
  readonly cardMember: string;
  /** What can be spent with it, unless that is all of the account's limit. */
  readonly limit?: Big;
  number: string;
  issuedOn: string;
  status: Status;
}

/** From the first to the last of these days a card pays out cash abroad. */
export interface DaysAbroad {
  readonly from: string;
  readonly to: string;
}

/** What was agreed on for a time deposit. */
export interface Term {
  readonly openedOn: string;
  readonly maturesOn: string;
  /** Percent a year. */
  readonly rate: string;
  readonly interestPaid: 'monthly' | 'quarterly' | 'halfYearly' | 'yearly' | 'atMaturity';
  /** Has paid for it, and gets the interest that is paid before it is due, unless `interestTo` does. */
  readonly paidFrom?: Account;
  /** The last day on which such interest was paid. */
  readonly interestPaidOn?: string;
  /** Gets the money when the deposit is due; without one it is renewed. */
  readonly payOutTo?: Account;
  /** Gets the interest of one that is renewed; without it, it earns interest itself. */
  readonly interestTo?: Account;
  /** For how long, if not for the same time again: see `Tenor`. */
  readonly renewedFor?: string;
  /** Of the offer under which it was opened. */
  readonly offerId?: string;
  /** The money had come from elsewhere shortly before. */
  readonly isNewMoney?: true;
  /** Of a certificate of deposit: see `Tranche`. */
  readonly trancheId?: string;
}

/** What the customer has settled for his pay-later account. */
export interface PayLater {
  /** He has taken its card into use. */
  isSeen: boolean;
  /** The card's. */
  securityCode: string;
  /** Pays the instalments. Without it the card pays nothing. */
  debit?: DebitAccount;
  /** Instalments of the next purchases. */
  months: number;
}

/** Here, or at another bank. */
export interface DebitAccount {
  readonly bankName: string;
  readonly branch: string;
  readonly number: string;
}

export interface DebitCard {
  readonly id: string;
  /** Anew when it is replaced. */
  issuedOn: string;
  number: string;
  account: Account;
  status: Status;
  pin: string;
  abroad?: DaysAbroad;
  /** Its holder has locked it abroad on these days; without a last one, until he allows it again. */
  lockedAbroad?: Omit<DaysAbroad, 'to'> & Partial<DaysAbroad>;
  /** It pays out cash, and pays in no shop. */
  readonly isAtmCard?: true;
}

export type Card = Account | DebitCard;

export interface Posting {
  /** Both sides of a transfer between the customer's accounts have the same. */
  readonly reference: string;
  readonly account: Account;
  readonly date: string;
  /** In the account's currency; below zero when money leaves. */
  readonly amount: Big;
  description: string;
  readonly counterpart: string;
  isPending: boolean;
  /** Number of the cheque that was paid. */
  readonly cheque?: string;
  /** What a card earns by it, where that was agreed on. Purchases earn by their amount. */
  readonly points?: number;
}

/** A transfer that is still to come. */
export interface Scheduled {
  readonly id: string;
  /** An account of the customer's, or the name of one at another bank. */
  readonly from: Account | string;
  /** An account of the customer's, or the name of whoever gets the money. */
  readonly to: Account | string;
  /** The payee whom the customer has chosen. Another may have the same name. */
  readonly payeeId?: string;
  /** The customer has removed him since. */
  isPayeeGone?: true;
  readonly amount: Big;
  /** What arrives of it, in the currency of that account. */
  readonly received?: Big;
  /** What of it is interest. It is owed, where the payment goes, from that day on. */
  readonly interest?: Big;
  readonly description: string;
  readonly date: string;
  readonly repeats?: 'weekly' | 'monthly' | 'yearly';
  /** Without a number it repeats until the customer stops it. */
  readonly times?: number;
  /** On which it repeats. In shorter months it is made on their last day. */
  readonly monthDay?: number;
  /** As the customer has filled in the form for it, where it has one that can be opened again. */
  readonly fields?: Readonly<Record<string, string>>;
  /** It was planned in a service of its own, where alone it is changed. */
  readonly isOfService?: true;
  /** The bank collects it for a debt: the customer can't stop it. */
  readonly isInstalment?: true;
  /** Of a loan: percent a year, which is charged with each instalment. The last one takes what is left. */
  readonly loan?: { readonly rate: string };
  /** Bar code of the bill that it pays. */
  readonly bill?: string;
  /** What the bank takes for it on its day. */
  readonly fee?: Big;
  /** Until then nothing else can be paid with its money. */
  readonly isKept?: true;
  /** Where the payee hears of it. */
  readonly payeeEmail?: string;
  /** For whoever has planned it: gets the reference of each payment that is made. */
  readonly references?: string[];
}

/** Purchases, or a loan on a card, that are paid back in equal parts. Each posting can be converted once. */
export interface InstalmentPlan {
  readonly id: string;
  /** The card, or the pay-later account. */
  readonly card: Account;
  /** Of the postings that were converted. */
  readonly references: readonly string[];
  readonly description: string;
  readonly amount: Big;
  months: number;
  /** Percent a year. */
  readonly rate: string;
  readonly instalment: Big;
  readonly bookedOn: string;
  /** Of a purchase to pay later: what was paid back so far. */
  repaid?: Big;
  /** Of the same: the instalments that were paid before he has spread the rest over more months. */
  paidBefore?: readonly Big[];
  /** What the customer has agreed to, as a PDF in Base64. */
  readonly agreement?: string;
  /** The instalments from this day on are still to be collected. */
  openFrom: string;
  /** On which the customer had paid all that he owed on the card, with this. */
  paidBackOn?: string;
}

/** A purchase that is not as it should be. */
export interface Dispute {
  readonly reference: string;
  /** Its account is the card, on the side of that currency. */
  readonly purchase: Posting;
  readonly openedOn: string;
  /** In the customer's words. */
  readonly answers: readonly { readonly question: string; readonly answer: string }[];
  /** The bank "waits" until the customer has sent what it needs. */
  readonly status: 'open' | 'waits' | 'closed';
}

/** `payeeTypeOf` says of which type he is. */
export interface Payee {
  readonly id: string;
  readonly kind: 'person' | 'biller' | 'proxy' | 'topUp';
  name: string;
  number: string;
  /** Has his account, if it isn't here. */
  bank?: Bank;
  nickname: string;
  status: 'active' | 'inactive';
  /** The code of his type, where neither kind nor bank tells it. */
  type?: string;
  /** What payments to him say, so that he knows whom they are from. */
  reference?: string;
  /** What only his type asks, by the names of its fields. */
  details?: Readonly<Record<string, string>>;
}

/** The accounts that the customer holds alone, or with the same people. */
export interface Relationship {
  readonly id: string;
  readonly title: string;
  readonly isJoint: boolean;
  /** Said of joint ones only: premium clients trade on all markets with a partner, too. */
  readonly isPremium?: boolean;
  /** From 1, the most careful, to 6. */
  riskProfile?: { readonly rating: number; readonly expiresOn: string };
  /** What the customer has shown to understand. */
  knowledge: readonly Known[];
}

/** Kinds of products that not everybody may buy. */
export type Known = Security['kind'] | 'etf' | 'derivative' | 'structured';

export interface Holding {
  readonly account: Account;
  /** Of a security. */
  readonly code: string;
  readonly quantity: Big;
}
