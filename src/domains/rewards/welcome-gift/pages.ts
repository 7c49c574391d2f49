/*
 * Describes the welcome gift pages and ties them to the methods of their provider. The welcome
 * page loads the offer on entry and shows itself or one of two fallback pages, depending on the
 * result. Picking a card stores the choice and opens the welcome page again, which then loads for
 * that card. The sheets for cards and terms rely on state from the welcome page and have it as
 * their fallback.
 */
import {
  block,
  call,
  choice,
  emptyList,
  enter,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  sheet,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { text } from './texts';

const gift = provider('WelcomeGift');
const start = open('lvq-pg-welcomegift-000');

/**
 * The keys under entry are the results that getWelcomeOffer can return, and those at the terms row
 * the ones of getPDFType, so both sides must change together.
 */
export const welcome = menuPage({
  title: text.Hdr_Gift,
  entry: call(gift.getWelcomeOffer, {
    shown: enter,
    none: open('lvq-pg-welcomegift-none'),
    error: open('lvq-pg-welcomegift-unavailable'),
  }),
  rows: [
    choice(text.Lbl_Card, gift.cardField, open('lvq-pg-welcomegift-cards')),
    emptyList(text.Txt_NoGift, { when: gift.hasNoOffer }),
    block('v2-image-label-group', {
      from: gift.giftCard,
      set: { variation: 'card', imgVariation: 'large' },
    }),
    block('basic-rewards-task', { from: gift.progress }),
    way(
      text.Btn_Terms,
      call(gift.getPDFType, { url: tell(gift.openTerms), text: open('lvq-pg-welcomegift-terms') }),
      { icon: 'c-document', when: gift.hasOfferId },
    ),
  ],
});

export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: onlyIf(gift.hasCard, start),
  options: gift.cardOptions,
  onPick: tell(gift.chooseCard, { then: start }),
});

/**
 * Opened for terms that are plain text; an address goes to openTerms instead.
 */
export const terms = sheet({
  title: text.Btn_Terms,
  entry: onlyIf(gift.hasTerms, start),
  blocks: [paragraph(gift.terms)],
});

export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
