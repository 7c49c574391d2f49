/** With whom customers let the bank exchange their data: each sees what they have at the other. */
import Big from 'big.js';
import { addDays, addMonths, type Day, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { decimalText, rounded } from './amounts';
import { type Customer, isNewcomer } from './customers';
import { fromFirstDay } from './first-day';
import { behindMask } from '#base/text';

/**
 * Taken from the shape of the answer, so that a change there shows up here when types are checked.
 */
type LinkedParty = NonNullable<Answer<'openBanking/financialView'>['parties']>[number];
type Product = NonNullable<LinkedParty['products']>[number];
type Policy = NonNullable<LinkedParty['policies']>[number];

interface Party {
  readonly name: string;
  readonly partyType: 'BANK' | 'GOVERNMENT' | 'INSURER';
  /** Amounts are those of `demo`, in the first market's money. */
  readonly products?: readonly (Omit<Product, 'balance'> & { readonly balance?: number })[];
  /**
   * Sums are plain numbers here, because heldAt has to scale them before they become text.
   */
  readonly policies?: readonly (Omit<Policy, 'policy'> & {
    readonly policy: Readonly<
      Record<'productClass' | 'policyNumber', string> & Record<'sumAssured' | 'premium', number>
    >;
  })[];
}

/**
 * A number is a balance; a string is a response code given in its place. So '1004' for the Holiday
 * Pot yields respCode '1004' and no balance at all.
 */
const account = (productName: string, lastDigits: string, balance: number | string) => ({
  productName,
  displayAccountNumber: behindMask(lastDigits),
  ...(typeof balance === 'number' ? { balance } : { respCode: balance }),
});

const securities = (productName: string, securityType: number, balance: number) => ({
  ...account(productName, '6120', balance),
  securityType,
});

/** By id. */
const parties = {
  'budget-bee': { name: 'Budget Bee', partyType: 'BANK' },
  northgate: {
    name: 'Northgate Bank',
    partyType: 'BANK',
    products: [
      account('Daily Account', '4821', 82_504),
      account('Rainy Day Savings', '7733', 241_300),
      securities('Northgate Balanced Fund', 31, 96_400),
      securities('Harbour Ferries', 25, 41_750),
      securities('City bond 2031', 0, 50_000),
      securities('Gold Warrants', 32, 3_600),
    ],
  },
  'harbour-savings': {
    name: 'Harbour Savings Bank',
    partyType: 'BANK',
    products: [account('Family Account', '0916', 36_870), account('Holiday Pot', '5542', '1004')],
  },
  'lindgren-bank': {
    name: 'Lindgren Bank',
    partyType: 'BANK',
    products: [account('Current Account', '3108', 57_260)],
  },
  'pension-board': {
    name: 'Pension Savings Board',
    partyType: 'GOVERNMENT',
    products: [account('Retirement savings', '2026', 1_204_000), account('Health savings', '2027', 318_000)],
  },
  'merrow-life': {
    name: 'Merrow Life',
    partyType: 'INSURER',
    policies: [
      {
        productName: 'Merrow Lifetime',
        planType: 'Whole life',
        policy: {
          productClass: 'Whole Life',
          policyNumber: 'ML-204418',
          sumAssured: 2_000_000,
          premium: 24_000,
        },
      },
      {
        productName: 'Merrow Growth',
        planType: 'Investment-linked',
        policy: {
          productClass: 'Investment Linked Policy',
          policyNumber: 'ML-310772',
          sumAssured: 1_000_000,
          premium: 36_000,
        },
      },
    ],
  },
} as const satisfies Readonly<Record<string, Party>>;

/**
 * The table keeps its literal keys, so a party added there belongs to this type at once.
 */
type PartyId = keyof typeof parties;

/**
 * Looks at own keys only: a name that every object inherits, such as "toString", does not pass for
 * a party.
 */
const isParty = (id: string): id is PartyId => Object.hasOwn(parties, id);

/**
 * Only revoke sets revokedDate; consents that merely ran out are archived without it.
 */
type Partner = ReturnType<typeof partnerOf> & { readonly revokedDate?: Day };

interface Consents {
  /** By the party's id. */
  since?: Map<PartyId, Day>;
  /** What the customer has taken back. */
  readonly ended: Partner[];
  updatedOn: Day;
}

/**
 * The map of consents is left out here, since its first content depends on the market, which
 * partnersOf knows.
 */
const kept = remember((_: Customer): Consents => ({ ended: [], updatedOn: addDays(today(), -3) }));

const usualPartners = ['budget-bee'] as const;
const firstPartners: Readonly<Record<string, readonly PartyId[]>> = {
  SG: ['northgate', 'harbour-savings', 'pension-board', 'merrow-life'],
  HK: ['budget-bee', 'merrow-life'],
};

/** Whom the customer has given his consent, by id, and since when. */
export function partnersOf({ customer, market }: Pick<Call, 'customer' | 'market'>): Map<PartyId, Day> {
  // Names in the lineage without an entry add nothing. Should two entries name the same party, the
  // map below keeps it once, with the later entry's date.
  const first = market.lineage.flatMap((name) => firstPartners[name] ?? []);
  const earlier: readonly PartyId[] = first.length > 0 ? first : usualPartners;
  // Filled on the first call only, and handed out live: revoke and collect change this very map.
  // Once emptied it stays empty, as an empty map is not nullish. Dates go back 40 days per place,
  // so the fourth party gets an offset of -160.
  return (kept(customer).since ??= new Map(
    isNewcomer(customer) ? [] : earlier.map((id, age) => [id, fromFirstDay(-40 * (age + 1))]),
  ));
}

/**
 * Nothing of this is stored for a running consent: it is worked out from the id and the date each
 * time. The same party and date therefore give the same consentId, by which revoke can find it
 * again.
 */
const partnerOf = (id: PartyId, consentDate: Day) => ({
  consumerClientId: id,
  consumerName: parties[id].name,
  partyType: parties[id].partyType,
  consentId: `AP-${id}-${consentDate}`,
  consentDate,
  expiryDate: addMonths(consentDate, 12),
});

/**
 * On the expiry date itself the consent still holds; it has run out the day after.
 */
const hasRunOut = ({ expiryDate }: Partner): boolean => expiryDate < today();

/**
 * Consents that ran out stay in the customer's map and are sorted out here by date, whereas
 * revoked ones have left it for the ended list. Every consent thus shows up under one status only.
 */
export function partnersIn(call: Call, status: 'active' | 'archived'): readonly Partner[] {
  const given = [...partnersOf(call)].map(([id, since]) => partnerOf(id, since));
  return status === 'archived'
    ? [...kept(call.customer).ended, ...given.filter(hasRunOut)]
    : given.filter((one) => !hasRunOut(one));
}

/** @param consent if only that one is to end. */
export function revoke(call: Call, id: unknown, consent?: unknown): void {
  // Searches active consents only, so one that has run out or was revoked before ends in the
  // refusal. Both values may be of any type: strict comparison simply finds no match for a wrong
  // one.
  const partner = partnersIn(call, 'active').find(
    ({ consumerClientId, consentId }) =>
      consumerClientId === id && (consent === undefined || consentId === consent),
  );
  if (!partner) throw new Refusal('NO_CONSENT', 'This access has been removed already.');
  partnersOf(call).delete(partner.consumerClientId);
  // Put in front, so that the latest revocation comes first. The copy holds the consent date,
  // which the map no longer has.
  kept(call.customer).ended.unshift({ ...partner, revokedDate: today() });
}

/** The banks whose accounts customers can see here, by the code that the banks know one another by. */
export const linkableBanks = {
  northgate: parties.northgate.name,
  'harbour-savings': parties['harbour-savings'].name,
  'lindgren-bank': parties['lindgren-bank'].name,
} as const;

/** What the customer has there. */
export function heldAt({ customer, market }: Call, id: PartyId): LinkedParty {
  // With means of 2 and a price level of 1.5 the share is 3, and a balance of 36,870 becomes
  // 110,610 before rounding.
  const share = new Big(customer.means).times(market.priceLevel);
  const money = (amount: number) =>
    decimalText(rounded(share.times(amount), market.currency), market.currency);
  // The wider type lets the lists be absent: a party with neither, such as budget-bee, gives two
  // empty lists. A product without a balance keeps its respCode and gets no balance below.
  const { name, partyType, products = [], policies = [] }: Party = parties[id];
  return {
    consumerClientId: id,
    consumerName: name,
    partyType,
    currencyCode: market.currency,
    products: products.map(({ balance, ...product }) => ({
      ...product,
      ...(balance !== undefined && { balance: money(balance) }),
    })),
    policies: policies.map(({ policy, ...one }) => ({
      ...one,
      policy: { ...policy, sumAssured: money(policy.sumAssured), premium: money(policy.premium) },
    })),
  };
}

/**
 * Parties whose consent has run out or was revoked drop out of the view, as only active ones are
 * asked for.
 */
export const financialViewOf = (call: Call) => ({
  updatedOn: kept(call.customer).updatedOn,
  parties: partnersIn(call, 'active').map(({ consumerClientId: id }) => heldAt(call, id)),
});

/** Fetches anew what the customer has agreed to: also of this party, if it is a new one. */
export function collect(call: Call, party: string): void {
  // A party already in the map gets today's date, and with it twelve more months. An unknown id
  // adds nothing, yet the day of the update still moves on.
  if (isParty(party)) partnersOf(call).set(party, today());
  kept(call.customer).updatedOn = today();
}
