/*
 * Declares the offer page of an account application and the two pages that can stand in its place.
 * On entry the provider tells how far the customer has got: `offered` stays here, while the other
 * outcomes open the page that fits. The answer to the US person question then steers the page, as
 * a yes brings up the branch hint and link and a no enables the start button.
 */
import {
  block,
  call,
  chips,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  onlyIf,
  open,
  paragraph,
  provider,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { offerText as text } from './texts';

const acquisition = provider('Acquisition');
/**
 * Opening the offer anew runs its entry call again. So after a start with an unknown outcome, the
 * customer is led to wherever his application then stands.
 */
const start = open('lvq-pg-acq-offer');

export const offer = formPage({
  title: text.Hdr_Offer,
  entry: call(acquisition.getAppOfferContent, {
    offered: enter,
    begun: open('lvq-pg-acq-summary'),
    submitted: open('lvq-pg-acq-pending'),
    booked: open('lvq-pg-acq-opened'),
    none: open('lvq-pg-acq-none'),
    error: open('lvq-pg-acq-unavailable'),
  }),
  fields: [
    heading(acquisition.getUserName),
    paragraph(text.Txt_Offer),
    details(acquisition.product),
    heading(text.Txt_UsPerson),
    chips(text.Txt_UsPerson, acquisition.usPersonChoices, tell(acquisition.toggleOffer)),
    paragraph(text.Txt_AtBranch, { when: acquisition.isUsPerson }),
    way(text.Btn_Branches, open('lvq-pg-atmlocator-locations'), {
      icon: 'c-location',
      when: acquisition.isUsPerson,
    }),
    block('v2-label-icon-group', {
      from: acquisition.marketingBox,
      set: { isCheckbox: true, title: text.Lbl_Marketing },
      on: { checkboxChanged: tell(acquisition.allowMarketing) },
    }),
  ],
  submit: [
    text.Btn_Start,
    call(acquisition.begin, {
      begun: open('lvq-pg-acq-summary'),
      refused: open('lvq-pg-acq-not-started'),
      unknown: start,
    }),
    { enabled: acquisition.canBegin },
  ],
});

export const notStarted = errorSheet({ title: text.Hdr_NotStarted, message: text.Txt_NotStarted });

/**
 * The message is the reason that `getAppOfferContent` puts on the road. Without one the page would
 * have nothing to say, so it leads back to the offer.
 */
export const none = unavailablePage({
  title: text.Hdr_None,
  entry: onlyIf(acquisition.isHindered, start),
  message: acquisition.whyNot,
  also: [text.Btn_Branches, open('lvq-pg-atmlocator-locations')],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  message: text.Txt_Unavailable,
  start,
});
