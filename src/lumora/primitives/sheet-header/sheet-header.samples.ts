/*
 * Sample inputs for the sheet header: a plain title, a back icon with subtitle and action, and a
 * title above a banner.
 */
import { photo, samplesOf } from '../../samples/sample';
import { SheetHeader } from './sheet-header';

export const headers = samplesOf(SheetHeader, {
  Closes: { headerText: 'Choose an account' },
  'Leads back, with an action': {
    headerText: 'Filter',
    subTitleText: '24 funds',
    headerIcon: 'c-back',
    rightBtnText: 'Reset',
    lineGradient: true,
  },
  'With a banner': { headerText: 'Travel insurance', imgBannerSrc: photo },
});
