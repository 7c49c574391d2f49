/*
 * Declares the sheets that introduce a new card, ask whether to activate a credit card, and tell
 * that this was refused. Both of the first two open only under `canActivate` and begin with
 * `start`; the logic lies in `introduction` and the steps, while the sheets only tie it to buttons
 * and tags.
 */
import {
  button,
  call,
  close,
  confirmSheet,
  errorSheet,
  note,
  onlyIf,
  replace,
  sheet,
  tagged,
  tell,
} from '#lumora/builders';
import { cardText as text } from '../texts';
import { activate, flash, introduction, showAgreement, start } from './steps';

/**
 * The card is noted as seen once the sheet shows, whatever he then taps. The agreement link
 * depends on `hasAgreement`, the terms and privacy links on its being a debit card.
 */
export const newCard = sheet({
  title: text.Hdr_New,
  entry: onlyIf(introduction.canActivate, start),
  tag: introduction.getSitecatalystActionForAutoDrawer,
  onShown: tell(introduction.updateDigitallySeenCard),
  blocks: [
    note(text.Txt_New),
    button(text.Lbl_Agreement, tagged(introduction.getSitecatalystActionForTcClick, showAgreement), {
      look: 'link',
      when: flash.hasAgreement,
    }),
    button(
      text.Lbl_Terms,
      tagged(introduction.getSitecatalystActionForTcClick, tell(introduction.openTerms)),
      {
        look: 'link',
        when: introduction.isDebitCard,
      },
    ),
    button(
      text.Lbl_Privacy,
      tagged(introduction.getSitecatalystActionForDCPrivacyClick, tell(introduction.openPrivacyTerms)),
      {
        look: 'link',
        when: introduction.isDebitCard,
      },
    ),
  ],
  footer: [
    button(text.Btn_Activate, tagged(introduction.getSitecatalystActionForDigitalButton, close(1, activate))),
    button(text.Btn_Skip, close(), { look: 'secondary' }),
  ],
});

/**
 * Success closes the sheet and then tells him, a refusal puts the error sheet in its place, and an
 * unknown result runs `start` again.
 */
export const activateCreditCard = confirmSheet({
  title: text.Hdr_Activate,
  entry: onlyIf(introduction.canActivate, start),
  details: introduction.activationQuestion,
  note: text.Txt_Activate,
  confirm: [
    text.Btn_Activate,
    tagged(
      introduction.getSitecatalystActionForActivateButton,
      call(introduction.activateCreditCard, {
        activated: close(1, tell(introduction.showActivated)),
        refused: replace('lvq-pg-cardcontrols-not-activated'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Skip, tagged(introduction.getSitecatalystActionForSkipButton, close())],
});

export const notActivated = errorSheet({ title: text.Hdr_NotActivated, message: text.Txt_NotActivated });
