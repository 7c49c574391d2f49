import { amount, flag, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Branches and cash machines, in the legacy pages. */
export const locations = {
  /** Opens the page on which customers look for branches and machines. */
  'locationUtilities/ktro_location_loadLocation': { '': {} },
  /** Opens the search for branches and machines from the ways to reach the bank. */
  'locationUtilities/ktro_common_noForm': { '': {} },
  /** Finds branches and machines around the customer, or around an address. */
  'locationUtilities/ktro_location_proximitySearch': {
    search: {
      fields: {
        SearchType: word('ProximitySearch', 'AddressSearch'),
        /** The bank wants it here, too, where the customer asks what is near him. */
        screenName: maybe(text),
        CurrentLatitude: maybe(number),
        CurrentLongitude: maybe(number),
        address: maybe(text),
        /** The kinds that are wanted, with commas between them; all, unless the customer has chosen. */
        LocationType: maybe(text),
      },
      reply: {
        /** Around which they lie. */
        centre: { latitude: text, longitude: text, name: text },
        objZorvLocation: [
          {
            /** As in the market's list of kinds, in any case. */
            locationType: text,
            locationName: text,
            address: text,
            latitude: text,
            longitude: text,
            /** Kilometres from where the search began. */
            distance: amount,
            operatingHours: {
              days: text,
              /** Hours such as "09:00", and whether they run now. */
              from: text,
              to: text,
              isOpenNow: flag,
            },
          },
        ],
      },
    },
  },
} as const satisfies FormRows;
