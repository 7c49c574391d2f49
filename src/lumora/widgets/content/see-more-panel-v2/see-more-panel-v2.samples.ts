/*
 * A sample of the folded state: `showMoreText` and a long `desc` are both given, so the text is
 * held to three lines until the offer is clicked.
 */
import { samplesOf } from '../../../samples/sample';
import { SeeMorePanelV2 } from './see-more-panel-v2';

export const samples = samplesOf(SeeMorePanelV2, {
  Folded: {
    title: 'About this fund',
    desc: 'The fund lends to governments and large companies in some thirty countries, and aims at a steady income. It keeps at least four fifths of its money in bonds of a high grade, and pays out twice a year.',
    showMoreText: 'See more',
    rightIcon: 'c-chevron-down',
    bottomText: 'As of 30 November',
    iconVariation: 'c-clock',
    alignRight: true,
  },
});
