/*
 * Feeds the slide one offer with all its parts filled, and one that is still loading.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { SwiperDetailsV2 } from './swiper-details-v2';

/**
 * buttonText labels the button and buttonTxt the link beside it. The bookmark takes taps only
 * because isTopIconClicked is set.
 */
export const slides = samplesOf(SwiperDetailsV2, {
  Offer: {
    imgSrc: photo,
    topIcon: 'c-bookmark',
    isTopIconClicked: true,
    a11yUIUXAriaToggle: { topIcon: { ariaLabel: 'Save for later' } },
    cate: 'Travel',
    title: '15% off at Alder Lodge',
    desc: 'When you pay with your travel card.',
    icon: 'c-clock',
    bottomTitle: 'Until 31 March',
    buttonText: 'Book',
    buttonTxt: 'All travel offers',
    rightIcon: 'c-chevron-right',
  },
  Loading: { shimmerProps: waitingFor('imgSrc', 'title', 'desc', 'buttonTxt') },
});
