/*
 * Lists a market's cash machines and branches with their hours, leaves out the shops, and sorts by
 * distance when the caller sends a position as text.
 */
import type { Answers } from '#stand-ins/bank/answer';
import { distance, hoursOf, placesIn } from '#stand-ins/bank/books/places';

/** Cash machines and branches, the nearest first. */
export const locator: Answers = {
  ways: [
    {
      group: 'Help',
      label: 'Cash machines and branches',
      key: 'LUMORA_ATMLOCATOR',
      shows: 'ATM/Branch\u00a0Locations',
    },
  ],
  services: {
    'atmLocator/getLocations': ({ market, body: { latitude, longitude } }) => {
      const isKnown = typeof latitude === 'string' && typeof longitude === 'string';
      const from = isKnown ? { latitude: Number(latitude), longitude: Number(longitude) } : undefined;
      // Under flatMap an empty array drops the shop, and putting kind back in narrows its type to
      // the two that remain.
      const places = placesIn(market).flatMap(({ kind, ...place }) =>
        kind === 'SHOP' ? [] : { ...place, kind },
      );
      const locations = places.map((place) => ({
        kind: place.kind,
        title: place.name,
        address: `${place.address},<br> ${hoursOf(place)}`,
        pos: {
          latitude: place.latitude.toFixed(4),
          longitude: place.longitude.toFixed(4),
          distance: from && distance(from, place),
        },
      }));
      // Without a position each distance counts as 0, so the stable sort leaves the places in the
      // order of the books.
      return { locations: locations.sort((a, b) => (a.pos.distance ?? 0) - (b.pos.distance ?? 0)) };
    },
  },
};
