/*
 * Answers several kinds of address look-up: entries of a classifier, two searches whose hits are
 * then fetched by id, and a partner's server with a sign-on of its own. The searches over the
 * fixed lists work alike: each address gets its place in the list as its id, and those that fit
 * the text are kept. Fetching takes the id as an index into the same list, so a search and its
 * fetch must use the same one.
 */
import * as v from 'valibot';
import { settings } from '#base/settings';
import type { Answers } from '#stand-ins/bank/answer';
import { type Address, addressView } from '#stand-ins/bank/books/contact-details';
import { entriesIn } from '#stand-ins/bank/classifier';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * The place of an address is its id and also part of its path under `documents`. New ones belong
 * at the end, since an insertion would shift the ids after it.
 */
const australian: readonly Address[] = [
  { addressline1: '12 Wattle Street', town: 'Ultimo', state: 'New South Wales', postalCode: '2007' },
  { addressline1: '14 Wattle Street', town: 'Ultimo', state: 'New South Wales', postalCode: '2007' },
  { addressline1: '3 Wattle Grove', town: 'Forrestfield', state: 'Western Australia', postalCode: '6058' },
  {
    addressline1: 'Unit 6',
    addressline2: '81 Harbour Parade',
    town: 'Hobart',
    state: 'Tasmania',
    postalCode: '7000',
  },
];

const european: readonly Address[] = [
  { countryName: 'UNITED KINGDOM', addressline1: '3 Mill Row', town: 'Leeds', postalCode: 'LS1 4AP' },
  { countryName: 'UNITED KINGDOM', addressline1: '5 Mill Row', town: 'Leeds', postalCode: 'LS1 4AP' },
  {
    countryName: 'UNITED KINGDOM',
    addressline1: '18 Harbour Street',
    town: 'Whitby',
    postalCode: 'YO21 1DH',
  },
  { countryName: 'IRELAND', addressline1: '7 Harbour Road', town: 'Howth', state: 'County Dublin' },
  { countryName: 'FRANCE', addressline1: '21 rue du Port', town: 'Cassis', postalCode: '13260' },
  { countryName: 'GERMANY', addressline1: 'Hafenstraße 4', town: 'Kiel', postalCode: '24103' },
];

/**
 * Values are joined in the order in which an entry lists its fields, and missing ones leave no
 * gap: "7 Harbour Road, Howth, County Dublin". The country is left out, so no search text can
 * match it.
 */
const inWords = ({ countryName: _, ...address }: Address) => Object.values(address).join(', ');

/** Each word begins one of the address. */
const fits = (address: Address, text: string) =>
  text
    .toLowerCase()
    .split(/[\s,]+/)
    .every((word) => ` ${inWords(address).toLowerCase()}`.includes(` ${word}`));

/**
 * Ids are given before the filter, so that they still point into the full list. "harb" finds one
 * Australian address, with the id "3" and not "0". "wat 20" finds the first two, as "wat" begins
 * "Wattle" and "20" begins "2007".
 */
const numbered = (all: readonly Address[], text: string) =>
  all.map((address, place) => ({ address, id: String(place) })).filter(({ address }) => fits(address, text));

/**
 * An id such as "99" or "x" finds no entry and is refused.
 */
function whole(all: readonly Address[], id: unknown) {
  const address = all[Number(id)];
  if (!address) throw new Refusal('NO_ADDRESS', 'There is no such address.');
  return addressView(address);
}

/** The partner's own server, which knows only who signs on to it. */
function answerDirectly(request: Request, answer: () => object): Response {
  const { user, password } = settings.addressLookUp;
  const isKnown = request.headers.get('authorization') === `Basic ${btoa(`${user}:${password}`)}`;
  // While no password is set, everybody gets a 401, even who signs on with an empty one.
  return isKnown && password ? Response.json(answer()) : new Response(null, { status: 401 });
}

/**
 * An empty text would fit every address, so the bank's own searches over the lists refuse it. The
 * partner's server does not use this check and gives the whole list when `text` is missing.
 */
const typed = v.pipe(v.string(), v.nonEmpty());

/** What the bank and its partners know of addresses. */
export const addressSearch: Answers = {
  services: {
    'addressUpdate/searchKladr': ({ body }) => {
      // The code stays text throughout: nineteen digits are more than a number can hold exactly,
      // and leading zeros would be lost. Here `searchText` may be empty.
      const { type, kladrcode, searchText } = v.parse(
        v.object({
          type: typed,
          kladrcode: v.pipe(v.string(), v.regex(/^\d{13,19}$/)),
          searchText: v.string(),
        }),
        body,
      );
      return { list: entriesIn(type, kladrcode, searchText).map(({ text, code }) => ({ text, code })) };
    },
    'selectAddress/searchAddress': ({ body }) => ({
      address: numbered(australian, v.parse(typed, body['searchText'])).map(({ address, id }) => ({
        id,
        formattedAddress: inWords(address),
      })),
    }),
    'selectAddress/selectAddress': ({ body }) => whole(australian, body['id']),
    'addressSearch/addressSearch': ({ body }) => ({
      addressSearch: numbered(european, v.parse(typed, body['searchText']))
        .filter(({ address }) => address.countryName === body['country'])
        .map(({ address, id }) => ({ globalReferenceKey: id, suggestedAddress: inWords(address) })),
    }),
    'addressFormat/addressFormat': ({ query }) => whole(european, query.get('globalReferenceKey')),
  },
  documents: {
    '/partners/addresses/address': (request) =>
      answerDirectly(request, () => ({
        results: numbered(australian, new URL(request.url).searchParams.get('text') ?? '').map(
          ({ address, id }) => ({ id, formatted_address: inWords(address) }),
        ),
      })),
    ...Object.fromEntries(
      australian.map((address, id) => [
        `/partners/addresses/address/${id}`,
        (request: Request) => answerDirectly(request, () => address),
      ]),
    ),
  },
};
