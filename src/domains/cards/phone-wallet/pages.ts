/*
 * Lays out the screens that put a debit card into the phone's wallet. There are two ways in: a
 * sheet for one given card, and a list to choose from. Both may pass through the speed bump, where
 * terms are read and agreed to, and all of them share one call that adds the card and opens the
 * result. The chosen card lives in the provider's visit, so pages that show it are guarded by it.
 */
import {
  block,
  button,
  call,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  formPage,
  into,
  leave,
  note,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  sheet,
  tagged,
  tell,
  unavailablePage,
} from '#lumora/builders';
import {
  addAnotherButtonSuccssPageSitecatalyst,
  addLaterApplepaySitecatatlyst,
  addToApplepaySitecatalyst,
  termsConditionApplepaySitecatalyst,
} from './tags';
import { addedText, cardsText as text, speedBumpText } from './texts';

const wallet = provider('AppleWallet');
const start = open('lvq-pg-cardwallet-200');

/**
 * When the customer breaks off, the provider gives no answer at all, so neither page opens and he
 * stays where he was.
 */
const add = call(wallet.getAddToWalletDC, {
  added: open('lvq-pg-cardwallet-added'),
  refused: open('lvq-pg-cardwallet-failed'),
});

/** For whoever comes from one of his cards. */
export const card = confirmSheet({
  title: text.Hdr_Add,
  entry: call(wallet.checkForSpeedBumpDc, {
    dcAddToApplePay: enter,
    showSpeedBumpDc: open('lvq-pg-cardwallet-speedbump'),
    alreadyAdded: open('lvq-pg-cardwallet-100'),
    gone: open('lvq-pg-managecards-cards'),
    error: open('lvq-pg-cardwallet-unavailable'),
  }),
  details: wallet.summary,
  confirm: [text.Btn_Add, add],
});

export const alreadyAdded = sheet({
  title: addedText.Hdr_AlreadyAdded,
  entry: onlyIf(wallet.hasCard, start),
  blocks: [paragraph(addedText.Txt_Profile_settings_apple_pay_content), details(wallet.summary)],
  footer: [button(addedText.Lbl_Profile_settings_done, close())],
});

/**
 * Where consent is required the order is fixed: opening the terms enables the box, and ticking it
 * enables the button. Where it is not, the note and the box are left out and the button works at
 * once.
 */
export const speedBump = confirmSheet({
  title: speedBumpText.Hdr_SpeedBump,
  entry: onlyIf(wallet.hasCard, start),
  intro: speedBumpText.Txt_SpeedBump,
  details: wallet.summary,
  blocks: [
    note(speedBumpText.Txt_TermsFirst, { when: wallet.needsConsent }),
    button(
      speedBumpText.Lbl_Terms,
      tagged(termsConditionApplepaySitecatalyst, tell(wallet.getApplePDFUrlAction)),
      { look: 'link' },
    ),
    consent(wallet.consent, tell(wallet.agree), { when: wallet.needsConsent }),
  ],
  confirm: [text.Btn_Add, add, { enabled: wallet.canAdd }],
});

/**
 * A card that is the only one to add is chosen already unless the visit means another; among
 * several the button waits for a choice. With none to add, the picker and the button go, and just
 * the added and inactive cards are listed.
 */
export const cards = formPage({
  title: text.Hdr_Cards,
  entry: call(wallet.setCardIdFromKT, {
    '200page': enter,
    '900page': open('lvq-pg-cardwallet-900'),
    error: open('lvq-pg-cardwallet-unavailable'),
  }),
  intro: text.Txt_Cards,
  fields: [
    block('v2-option-picker', {
      from: into('options', wallet.cardOptions),
      when: wallet.hasCardsToAdd,
      on: { itemClicked: tell(wallet.choose) },
    }),
    details(wallet.otherCards),
  ],
  submit: [
    text.Btn_Add,
    tagged(
      addToApplepaySitecatalyst,
      call(wallet.applePaySpeedbump, {
        applePaySpeedbump: open('lvq-pg-cardwallet-speedbump'),
        applepayspeedbumpRemoved: add,
      }),
    ),
    { enabled: wallet.hasCard, when: wallet.hasCardsToAdd },
  ],
  cancel: [text.Btn_Later, tagged(addLaterApplepaySitecatatlyst, leave)],
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

/**
 * The start is the list, also for whoever came from a card's own page. The last digits kept in the
 * visit choose that card there again.
 */
export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  message: text.Txt_Unavailable,
  start,
});

export const failed = errorSheet({ title: text.Hdr_Failed });

/**
 * The provider asks for the cards anew before it answers `added`, so the button for another one
 * goes by what is left. If that question fails, the success still shows, without the button.
 */
export const added = resultPage({
  title: addedText.Hdr_Added,
  entry: onlyIf(wallet.isAdded, start),
  message: addedText.Txt_Added,
  details: wallet.summary,
  done: [text.Btn_Done, leave],
  also: [
    addedText.Btn_Another,
    tagged(addAnotherButtonSuccssPageSitecatalyst, start),
    { when: wallet.hasCardsToAdd },
  ],
});
