/*
 * Describes the locator's two screens as data: the places with their map, and the details of the
 * chosen one. Content and handlers come from the AtmLocator provider. A tap on a marker or a row
 * tells the provider, which keeps the choice, and then leads to the second screen, which reads
 * that choice back.
 */
import {
  block,
  call,
  enter,
  fromStore,
  onlyIf,
  open,
  page,
  pageView,
  provider,
  tell,
  withCountryCode,
} from '#lumora/builders';
import { text } from './texts';

const locator = provider('AtmLocator');
const name = withCountryCode('MobileApp|Lumora|ATM Locator');
const showLocation = open('lvq-pg-atmlocator-location');

/**
 * The key `found` has to match the word that findLocations emits.
 */
export const locations = page({
  titleFrom: locator.getHeaderText,
  tag: pageView(name),
  entry: call(locator.findLocations, { found: enter }),
  blocks: [
    block('v2-atm-locator', {
      from: locator.map,
      set: { isChoiceChip: true, chipsVariation: 'large-grey-fullwidth' },
      on: {
        selectionUpdated: tell(locator.chooseKind),
        markerClicked: tell(locator.onClickIconLocation, { then: showLocation }),
      },
    }),
    block('v2-label-icon-group', {
      from: locator.list,
      set: { variation: 'divider', actionIconVariation: 'next' },
      on: { iconClicked: tell(locator.onClickLocationList, { then: showLocation }) },
    }),
  ],
});

/**
 * Entry depends on hasLocation, because both blocks draw on a choice made on the list page. The
 * stored details have no `desc`, so the block takes it from `address`.
 */
export const location = page({
  title: text.Hdr_Location,
  tag: pageView(`${name}|Location`),
  entry: onlyIf(locator.hasLocation, open('lvq-pg-atmlocator-locations')),
  blocks: [
    block('v2-map', { from: locator.locationMap, set: { zoom: 16 } }),
    block('v2-label-icon-group', {
      from: fromStore('atmlocator', 'pageload'),
      set: { variation: 'divider' },
      map: { desc: 'address' },
    }),
  ],
});
