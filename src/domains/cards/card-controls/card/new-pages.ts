import {
  button,
  call,
  close,
  confirmSheet,
  errorSheet,
  note,
  onlyIf,
  open,
  provider,
  sheet,
  stay,
  tagged,
  tell,
} from '#lumora/builders';
import { cardText as text } from '../texts';

const flash = provider('Flash');
const added = provider('NewCard');
const start = open('lvq-pg-cardcontrols-card');
const activate = call(added.activate, { creditCard: open('lvq-pg-cardcontrols-activate') });

const showAgreement = call(flash.openIndCredAgreement, {
  shown: stay,
  refused: open('lvq-pg-cardcontrols-no-agreement'),
});

export const newCard = sheet({
  title: text.Hdr_New,
  entry: onlyIf(added.canActivate, start),
  tag: added.getSitecatalystActionForAutoDrawer,
  onShown: tell(added.updateDigitallySeenCard),
  blocks: [
    note(text.Txt_New),
    button(text.Lbl_Agreement, tagged(added.getSitecatalystActionForTcClick, showAgreement), {
      look: 'link',
      when: flash.hasAgreement,
    }),
    button(text.Lbl_Terms, tagged(added.getSitecatalystActionForTcClick, tell(added.openTerms)), {
      look: 'link',
      when: added.isDebitCard,
    }),
    button(
      text.Lbl_Privacy,
      tagged(added.getSitecatalystActionForDCPrivacyClick, tell(added.openPrivacyTerms)),
      {
        look: 'link',
        when: added.isDebitCard,
      },
    ),
  ],
  footer: [
    button(text.Btn_Activate, tagged(added.getSitecatalystActionForDigitalButton, close(1, activate))),
    button(text.Btn_Skip, close(), { look: 'secondary' }),
  ],
});

export const activateCreditCard = confirmSheet({
  title: text.Hdr_Activate,
  entry: onlyIf(added.canActivate, start),
  details: added.activationQuestion,
  note: text.Txt_Activate,
  confirm: [
    text.Btn_Activate,
    tagged(
      added.getSitecatalystActionForActivateButton,
      call(added.activateCreditCard, {
        activated: close(1, tell(added.showActivated)),
        refused: open('lvq-pg-cardcontrols-not-activated'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Skip, tagged(added.getSitecatalystActionForSkipButton, close())],
});

export const notActivated = errorSheet({ title: text.Hdr_NotActivated, message: text.Txt_NotActivated });
