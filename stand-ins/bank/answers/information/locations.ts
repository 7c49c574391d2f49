/*
 * Answers the older location search with branches, cash machines and shops in order of distance,
 * and serves the signs that mark them on a map. A form call reaches search, which first settles on
 * a centre, then narrows the market's places to the wanted types, sorts them and turns their
 * numbers into text. Without a usable centre it refuses instead of giving an empty list. Nothing
 * is kept between calls.
 */
import type { Answers, FormCall, Visitor } from '#stand-ins/bank/answer';
import { distance, isOpen, type Place, placeCalled, placesIn } from '#stand-ins/bank/books/places';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Takes whole hours: 9 becomes 09:00.
 */
const hour = (hours: number) => `${String(hours).padStart(2, '0')}:00`;

const types = { ATM: 'Atm', BRANCH: 'Branch', SHOP: 'PaymentLocations' } as const;

/**
 * Being Velgrave outranks the kind, so such a branch is found under velgrave and not under branch.
 */
const typeOf = ({ kind, isVelgrave }: Place) => (isVelgrave ? 'Velgrave' : types[kind]);

/** Around the customer, or around a place that he names. The nearest come first. */
function search({ fields, market }: FormCall<Visitor>) {
  const { SearchType, address = '', LocationType } = fields;
  const named = SearchType === 'AddressSearch' && address ? placeCalled(address, market) : undefined;
  // A missing field becomes NaN here, which the check on the sum below turns into a refusal.
  const centre = named ?? {
    latitude: Number(fields['CurrentLatitude']),
    longitude: Number(fields['CurrentLongitude']),
  };
  // An address search never goes on with the customer's own position, not even when the address is
  // empty.
  if (SearchType === 'AddressSearch' && !named)
    throw new Refusal('PLACE_NOT_FOUND', 'We do not know this place. Please try another word.');
  // The sum is finite only if both numbers are, so one test serves for both.
  if (!Number.isFinite(centre.latitude + centre.longitude))
    throw new Refusal('NO_POSITION', 'We do not know where you are.');
  // A list such as atm,branch is compared with the types in lower case. Without the field, no
  // place is filtered out.
  const wanted = LocationType?.split(',');
  return {
    centre: { latitude: String(centre.latitude), longitude: String(centre.longitude), name: named?.name },
    objZorvLocation: placesIn(market)
      .filter((place) => wanted?.includes(typeOf(place).toLowerCase()) ?? true)
      .sort((one, other) => distance(centre, one) - distance(centre, other))
      .map((place) => ({
        locationType: typeOf(place),
        locationName: place.name,
        address: place.address,
        latitude: String(place.latitude),
        longitude: String(place.longitude),
        distance: distance(centre, place).toFixed(3),
        ...(place.hours && {
          operatingHours: {
            days: place.hours.days,
            from: hour(place.hours.from),
            to: hour(place.hours.to),
            isOpenNow: isOpen(place, market),
          },
        }),
      })),
  };
}

/** The signs by which the map tells them apart. What is closed is grey. */
const icon = (letter: string, colour: string) => () =>
  new Response(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><circle cx="16" cy="16" r="15" fill="${colour}"/><text x="16" y="22" font-family="sans-serif" font-size="17" fill="#fff" text-anchor="middle">${letter}</text></svg>`,
    { headers: { 'content-type': 'image/svg+xml' } },
  );
const [open, closed] = ['#056dae', '#5b6670'];
const images = '/QVRWEB/QVJ/presignon/images';

/** Branches and cash machines, for everybody. */
export const locations: Answers = {
  ways: [
    {
      group: 'Help',
      label: 'Find a branch',
      key: 'locationUtilities',
      isLegacy: true,
      shows: 'Location Search',
    },
  ],
  rules: {
    legacy: {
      locatorImageInfo: '{atm_Img=atm.svg, branch_Img=branch.svg}',
      locSearchValidation: { validCharacters: '\\p{L}\\d ,.\\-' },
    },
  },
  documents: {
    [`${images}/popup_atm.svg`]: icon('A', open),
    [`${images}/popup_branch.svg`]: icon('Q', open),
    [`${images}/grey_popup_branch.svg`]: icon('Q', closed),
  },
  visitors: {
    forms: {
      'locationUtilities/ktro_location_loadLocation': { '': () => ({}) },
      'locationUtilities/ktro_common_noForm': { '': () => ({}) },
      'locationUtilities/ktro_location_proximitySearch': { search },
    },
    pages: { locationUtilities: { action: 'QVJ/location/flow.action' } },
  },
};
