/** What the state wants from drivers, vehicle owners and taxpayers. It tells everybody who knows the number. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';

/**
 * The objects that findCharges gives out are the same ones that the register keeps. Setting
 * `isPaid` on one of them therefore takes it out of all later searches in that market, while
 * setting it on a copy would change nothing.
 */
export interface Charge {
  readonly kind: 'fine' | 'tax';
  /** Of the resolution; by it the charge is found alone, too. */
  readonly number: string;
  readonly description: string;
  readonly date: Day;
  readonly amount: Big;
  readonly payee: string;
  isPaid: boolean;
}

type Cause = readonly [description: string, amount: number, daysAgo: number];

/** By what they are found by. */
const causes = {
  licence: [
    ['Speeding, 20 to 40 km/h over the limit', 750, 9],
    ['Phone in the hand at the wheel', 1500, 23],
  ],
  vehicle: [
    ['Parking where it is forbidden', 3000, 4],
    ['Stopping on a crossing', 1000, 31],
  ],
  taxpayer: [
    ['Property tax', 4812.5, 40],
    ['Transport tax', 2340, 40],
  ],
} satisfies Record<string, readonly [Cause, ...Cause[]]>;

type Source = keyof typeof causes;

const payees = { fine: 'Road Traffic Inspectorate', tax: 'Federal Tax Office' };

/**
 * Keys are of two kinds: source and document with a space between, as chargesOn writes them, and
 * the bare number of a charge, as chargeWith does. A checked number is all digits, so the two
 * can't meet.
 */
const registers = remember<Map<string, readonly Charge[]>, Market>(() => new Map());

function charge(source: Source, number: string, [description, amount, daysAgo]: Cause): Charge {
  const kind = source === 'taxpayer' ? 'tax' : 'fine';
  const date = addDays(today(), -daysAgo);
  return { kind, number, description, date, amount: new Big(amount), payee: payees[kind], isPaid: false };
}

/** Whose number ends in 0 owes nothing. */
function chargesOn(market: Market, source: Source, document: string): readonly Charge[] {
  const register = registers(market);
  // Makes 12 digits of any document, so that 7 of the prefix, these 12 and 1 for the place in the
  // list give the 20 that `formats.number` accepts. Vehicle "77AB123456" leaves "77123456", then
  // "000077123456", and its first charge is 18810220000771234561. A tenth cause for one source
  // would make the number too long.
  const digits = document.replace(/\D/g, '').padStart(12, '0').slice(-12);
  const key = `${source} ${document}`;
  const known = register.get(key);
  // A second search has to give the same objects, or what has been paid would be owed again.
  if (known) return known;
  const prefix = { licence: '1881011', vehicle: '1881022', taxpayer: '1820033' }[source];
  const found = document.endsWith('0')
    ? []
    : causes[source].map((cause, index) => charge(source, `${prefix}${digits}${index + 1}`, cause));
  register.set(key, found);
  return found;
}

/** By its own number. One that nobody has looked up yet is on the paper that the customer holds. */
function chargeWith(market: Market, kind: Charge['kind'], number: string): Charge {
  // Looks through all lists, because a charge that was found by a document stands under that
  // document and not under its own number.
  const known = [...registers(market).values()].flat().find((one) => one.number === number);
  if (known) return known;
  const source = kind === 'tax' ? 'taxpayer' : 'vehicle';
  const found = charge(source, number, causes[source][0]);
  // Kept as a list of one, so that the next search by this number finds the same charge, paid or
  // not.
  registers(market).set(number, [found]);
  return found;
}

interface Search {
  readonly kind: Charge['kind'];
  readonly licence?: string;
  readonly vehicle?: string;
  readonly taxpayer?: string;
  readonly number?: string;
}

const formats: Readonly<Record<Exclude<keyof Search, 'kind'>, RegExp>> = {
  licence: /^[\p{Lu}\d]{10}$/u,
  vehicle: /^[\p{Lu}\d]{10}$/u,
  taxpayer: /^\d{12}$/,
  number: /^(\d{20}|\d{25})$/,
};

/** What is still to be paid, the latest first. */
export function findCharges(market: Market, search: Search): readonly Charge[] {
  const { kind, number } = search;
  const named = (['licence', 'vehicle', 'taxpayer', 'number'] as const).filter((name) => search[name]);
  // At least one number must be given, and each given one must fit its format, even one that this
  // kind of charge makes no use of. An empty string counts as not given.
  if (named.length === 0 || named.some((name) => !formats[name].test(search[name] ?? '')))
    throw new Refusal('BAD_NUMBER', 'Please check the numbers that you have entered.');
  const sources = kind === 'fine' ? (['licence', 'vehicle'] as const) : (['taxpayer'] as const);
  // Documents go first: they enter their charges, and chargeWith can then find one of these by its
  // number. The other way round it would make a second charge with the same number.
  const found = [
    ...sources.flatMap((source) => (search[source] ? chargesOn(market, source, search[source]) : [])),
    ...(number ? [chargeWith(market, kind, number)] : []),
  ];
  // The Set drops a charge found both by document and by number, which works because both are one
  // object. The kind is checked again since chargeWith may find a known charge of the other kind.
  // Sorting touches only this new array, not the register.
  return [...new Set(found)]
    .filter((one) => one.kind === kind && !one.isPaid)
    .sort((one, other) => other.date.localeCompare(one.date));
}
