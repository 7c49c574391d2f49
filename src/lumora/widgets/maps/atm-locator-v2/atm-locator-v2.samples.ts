/*
 * Samples of the locator with places found, with a search under way and with nothing found, all on
 * the same chips and button.
 */
import { samplesOf } from '../../../samples/sample';
import { AtmLocatorV2 } from './atm-locator-v2';

const search = {
  isChoiceChip: true,
  options: [
    { name: 'Cash machines', value: 'ATM', checked: true },
    { name: 'Branches', value: 'BRANCH' },
  ],
  searchBtnTxt: 'Search',
};
const markers = [
  { lat: 1.2931, lng: 103.8558, label: 'Cash machine, Station Road' },
  { lat: 1.2864, lng: 103.8404, label: 'Cash machine, Old Market' },
];

/**
 * 'Searching' has a middle but no markers, so the spinner lies over a map. 'None found' has
 * neither a place nor the loader, so the message stands without a map.
 */
export const locators = samplesOf(AtmLocatorV2, {
  Found: { ...search, lat: 1.288, lng: 103.848, markers },
  Searching: {
    ...search,
    lat: 1.288,
    lng: 103.848,
    zoom: 14,
    showLoader: true,
    searchButtonState: 'disabled',
  },
  'None found': {
    ...search,
    labelVariation: 'grey',
    icon: 'c-location',
    title: 'Nothing near you',
    descHeader: 'Try another place, or call us on',
    supportNo: '0800 555 0142',
    descFooter: 'at any hour.',
  },
});
