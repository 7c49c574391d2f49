/*
 * Gives samplesOf five states of the card. Offer fills the close icon, the small picture and the
 * data's button, In a column takes the page's button instead, and Zoom sets the variation that
 * puts the picture into the zoom viewer. Loading gives no content, just the fields to wait for,
 * with the button under actionButtonConf, the name by which the template asks for it.
 */
import { photo, samplesOf, waitingFor } from '../../../samples/sample';
import { ImageLabelGroupV2 } from './image-label-group-v2';

export const cards = samplesOf(ImageLabelGroupV2, {
  Offer: {
    variation: 'card',
    hint: 'Chosen for you',
    icon: 'c-close',
    a11yUIUXAria: { icon: { ariaLabel: 'Hide this offer' } },
    imgSrc: photo,
    subImgSrc: 'c-travel',
    subBtnText: 'Save',
    subBtnIcon: 'c-heart',
    title: 'A weekend in the mountains',
    subIcon: 'c-calendar',
    details: 'Until 31 March',
    labelIcon: 'c-rewards',
    labelIconColor: 'tap',
    value: '18,000 points',
    actionButton: { text: 'Redeem' },
  },
  'In a row': {
    direction: 'row',
    imgSrc: photo,
    imgVariation: 'card',
    title: 'Travel card',
    desc: '•••• 4821',
    checkboxInputs: { checked: true },
    a11yUIUXAria: { hasCheckBox: { ariaLabel: 'Travel card' } },
  },
  'In a column': {
    direction: 'column',
    imgSrc: 'c-celebration',
    imgVariation: 'large-round',
    title: 'You are all set',
    txt: 'Your card will come in five days.',
    actionButtonConfig: { text: 'Track it', variation: 'secondary' },
  },
  Zoom: {
    variation: 'imageZoom',
    imgSrc: photo,
    a11yUIUXAria: { imgSrc: { alt: 'The front of your cheque' } },
  },
  Loading: { shimmerProps: waitingFor('imgSrc', 'title', 'desc', 'actionButtonConf') },
});
