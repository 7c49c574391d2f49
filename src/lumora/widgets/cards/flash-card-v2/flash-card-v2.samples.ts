/*
 * Holds four sets of inputs that between them bring out the main branches of the card: an offer
 * with links, a product with rows, a goal with progress, and a card still loading. The figures of
 * the third agree: USD 280 to go of 800 means 520 spent, which is 65 percent.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { FlashCardV2 } from './flash-card-v2';

/**
 * 'Product' shows its second button because it has both `readMoreTextFlag` and an `offerDescSec`.
 * Its list of taps stands under the card's own key, whereas 'Offer' gives a plain array. 'Loading'
 * names both ends of the bar, since one alone would not bring the bar up.
 */
export const cards = samplesOf(FlashCardV2, {
  Offer: {
    headerIcon: 'c-star',
    headerContent: 'Chosen for you',
    headerTag: '3 days left',
    imgSrc: photo,
    videoIcon: 'c-play',
    productCatLabel: 'Travel',
    offerTitle: 'Double miles on mountain stays',
    offerDesc: 'Book with your travel card until 31 March.',
    textArrayMultilinks: [
      [
        { text: 'See the', link: 'hotels' },
        { text: 'and the', link: 'terms' },
      ],
    ],
    offerTextBold: 'Up to 8,000 miles',
    offerTextNormal: 'for each booking',
    buttonText: 'Join',
    whitelistedClickEvents: ['img1', 'btn1'],
    a11yUIUXAria: { videoIcon: { ariaLabel: 'Play the film' } },
  },
  Product: {
    isProductCard: true,
    flashCardIcon: 'c-loan',
    productCatLabel: 'Personal loan',
    offerTitle: 'Borrow up to USD 25,000',
    offerDesc: 'From 4.9% a year',
    overlapImg: 'c-coins',
    labelIconGrpItemsData: [{ desc: 'In your account today' }, { desc: 'No fee for paying early' }],
    labelIconGrpUIField: { imageIcon: 'c-16-tick', imageColor: 'positive', allowClick: false },
    offerDescSec: 'The rate depends on the amount and the term.',
    buttonText: 'Apply',
    readMoreTextFlag: true,
    buttonTextVideo: 'Read more',
    whitelistedClickEvents: { flashCardv2Component: ['btn1', 'btn2'] },
  },
  Progress: {
    isFullCardClicked: true,
    offerTitle: 'Spend USD 800 this month',
    offerDesc: 'USD 280 to go for 5% cash back',
    circularProgessBarPercent: 65,
    progressBar: true,
    progessBarPercent: 65,
    progressBarMinValue: 'USD 0',
    progressBarMaxValue: 'USD 800',
    tapIcon: 'c-information',
    tapdetails: 'Tap to see what counts',
  },
  Loading: {
    shimmerProps: waitingFor('offerTitle', 'offerDesc', 'progressBarMinValue', 'progressBarMaxValue'),
  },
});
