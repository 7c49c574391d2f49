import { plasticText } from '#domains/cards/supplementary-card/public';
import {
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toLegacy,
  toNative,
  toScreen,
  unavailablePage,
  way,
  back,
} from '#lumora/builders';
import { debitCardClick, issuePlasticClick, lostClick, replaceClick } from '../tags';
import { cardText as text, digitalCardText } from '../texts';

const flash = provider('Flash');
const row = 'v2-label-icon-group';
const cardList = open('lvq-pg-managecards-cards');
const start = open('lvq-pg-cardcontrols-card');

const activate = call(flash.activate, { creditCard: open('lvq-pg-cardcontrols-activate') });
const lock = tagged(
  flash.getSitecatalystActionForDcLockUnlockIcon,
  call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-lock') }),
);
const unlock = tagged(
  flash.getSitecatalystActionForDcLockUnlockIcon,
  call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-unlock') }),
);

const showAgreement = call(flash.openIndCredAgreement, {
  shown: stay,
  refused: open('lvq-pg-cardcontrols-no-agreement'),
});

const replaceCard = call(flash.goToReplaceCard, {
  ReplaceCardR47: toScreen('REPLACECARD', flash.getCardStatusForR47ReplaceCard),
});

export const card = menuPage({
  titleFrom: flash.header,
  tag: flash.getManageCardsCreditCardSiteCatalyst,
  entry: call(flash.getCardDetails, {
    open: enter,
    gone: cardList,
    error: open('lvq-pg-cardcontrols-unavailable'),
  }),
  onShown: tell(flash.dataRefreshFromR47, {
    then: call(flash.isFlashDcAutoDrawer, { FlashdcAutodrawer: open('lvq-pg-cardcontrols-new') }),
  }),
  rows: [
    section({}, [block(row, { from: flash.card, set: { imageIcon: 'c-card', imageColor: 'tap' } })]),
    section({}, [
      way(text.Lbl_Activate, activate, { icon: 'c-check', when: flash.canActivate }),
      way(
        text.Lbl_Number,
        tagged(
          flash.getSitecatalystActionForShowButton,
          call(flash.performMultipleInterdictionFlashdc, {
            shown: open('lvq-pg-cardcontrols-number'),
            error: open('lvq-pg-cardcontrols-no-number'),
          }),
        ),
        { icon: 'c-eye', note: text.Txt_Number, when: flash.hasNumber },
      ),
      way(
        text.Lbl_Pin,
        tagged(flash.getFlashATMPinResetSiteCatalyst, toLegacy('ResetAtmPin', flash.cardWithPin)),
        { icon: 'c-key', when: flash.canChoosePin },
      ),
      way(
        text.Lbl_Settings,
        call(flash.goToSettings, {
          settings: toScreen('CARDSETTINGS', flash.getR47LinkoutParamsForFlash600),
        }),
        { icon: 'c-settings', when: flash.hasSettings },
      ),
      way(text.Lbl_Lock, lock, { icon: 'c-lock', when: flash.canLock }),
      way(text.Lbl_Unlock, unlock, { icon: 'c-unlock', when: flash.canUnlock }),
      way(
        text.Lbl_Overseas,
        tagged(
          debitCardClick(text.Lbl_Overseas),
          call(flash.cardToServe, { card: open('lvq-pg-cardcontrols-overseas') }),
        ),
        { icon: 'c-globe', when: flash.canLockOverseas },
      ),
      way(
        text.Lbl_Tokens,
        tagged(
          flash.addToM4MSitecatalystViewMore,
          call(flash.cardOnFile, { card: open('lvq-pg-cardcontrols-tokens') }),
        ),
        { icon: 'c-shopping', when: flash.paysInShops },
      ),
      way(
        text.Lbl_Wallet,
        tagged(
          flash.getSitecatalystForApplePayCC,
          call(flash.addToWallet, { added: stay, error: open('lvq-pg-cardcontrols-not-in-wallet') }),
        ),
        { icon: 'c-mobile', when: flash.canAddToWallet },
      ),
      way(text.Lbl_Agreement, showAgreement, { icon: 'c-document', when: flash.hasAgreement }),
      way(
        text.Txt_PCLIEntry,
        call(flash.raiseLimit, { pages: open('pcli-100'), screen: toScreen('goPcli100') }),
        {
          icon: 'c-wallet',
          note: text.Txt_PCLIEntryDesc,
          when: flash.initCliWidget,
        },
      ),
      way(
        text.Txt_TCLIEntry,
        tagged(
          flash.siteCatalystTCLIEntrypointClickedInFlash,
          call(flash.cardOnFile, { card: open('lvq-pg-tclibookings-cards') }),
        ),
        { icon: 'c-clock', note: text.Txt_TCLIEntryDesc, when: flash.canRaiseForAWhile },
      ),
    ]),
    section({}, [
      way(
        text.Btn_GiveCard,
        call(flash.linkOutSupplementaryNative, {
          SupplementaryCardsHK: open('lvq-pg-addoncard-cards'),
          SupplementaryCardsSG: open('lvq-pg-addoncard-cards'),
          phone: toNative('STO', flash.cardForPhone),
        }),
        { icon: 'c-plus', when: flash.canGiveCard },
      ),
      way(
        text.Lbl_ReportLost,
        tagged(
          lostClick,
          call(flash.goToReportLostLvqStolen, {
            screen: toScreen('REPORTLOST', flash.getCardStatusForR47ReplaceCard),
          }),
        ),
        { icon: 'c-shield', when: flash.canReportLost },
      ),
      way(text.Lbl_Replace, tagged(replaceClick, replaceCard), { icon: 'c-refresh', when: flash.canReplace }),
      way(plasticText.Txt_Issue_Plastic_Title, tagged(issuePlasticClick, replaceCard), {
        icon: 'c-card',
        note: plasticText.Txt_Issue_Plastic_Desc,
        when: flash.isIssuePlasticEnable,
      }),
    ]),
  ],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: back });

export const fullNumber = sheet({
  title: text.Hdr_FullNumber,
  secured: true,
  entry: onlyIf(flash.isNumberShown, start),
  blocks: [
    details(flash.fullNumber, { destroy: flash.dropNumber }),
    note(text.Txt_FullNumber),
    button(digitalCardText.Txt_DebitCard_Button, close(1, open('lvq-pg-cardcontrols-code')), {
      look: 'link',
      when: flash.checkForceDcUpgrade,
    }),
  ],
  footer: [button(text.Btn_Hide, close())],
});

/** Whoever has had a card for some time shows that it is still in his hands before he sees its code. */
export const code = formPage({
  title: text.Hdr_Code,
  secured: true,
  entry: onlyIf(flash.canActivateCode, start),
  intro: flash.codeQuestion,
  fields: [
    field(text.Lbl_SecurityCode, flash.codeField, tell(flash.validateCvv), {
      maxLength: 3,
      destroy: flash.leaveCode,
    }),
  ],
  submit: [
    text.Btn_Code,
    call(flash.ConfirmationCvv, { activate: back, wrong: stay }),
    { enabled: flash.hasCode },
  ],
});

export const noNumber = errorSheet({ title: text.Hdr_NoNumber, message: text.Txt_NoNumber });
export const noAgreement = errorSheet({ title: text.Hdr_NoAgreement });
export const notInWallet = errorSheet({ title: text.Hdr_NotInWallet, message: text.Txt_NotInWallet });

export const newCard = sheet({
  title: text.Hdr_New,
  entry: onlyIf(flash.canActivate, start),
  tag: flash.getSitecatalystActionForAutoDrawer,
  onShown: tell(flash.updateDigitallySeenCard),
  blocks: [
    note(text.Txt_New),
    button(text.Lbl_Agreement, tagged(flash.getSitecatalystActionForTcClick, showAgreement), {
      look: 'link',
      when: flash.hasAgreement,
    }),
    button(text.Lbl_Terms, tagged(flash.getSitecatalystActionForTcClick, tell(flash.openTerms)), {
      look: 'link',
      when: flash.isDebitCard,
    }),
    button(
      text.Lbl_Privacy,
      tagged(flash.getSitecatalystActionForDCPrivacyClick, tell(flash.openPrivacyTerms)),
      {
        look: 'link',
        when: flash.isDebitCard,
      },
    ),
  ],
  footer: [
    button(text.Btn_Activate, tagged(flash.getSitecatalystActionForDigitalButton, close(1, activate))),
    button(text.Btn_Skip, close(), { look: 'secondary' }),
  ],
});

export const activateCreditCard = confirmSheet({
  title: text.Hdr_Activate,
  entry: onlyIf(flash.canActivate, start),
  details: flash.activationQuestion,
  note: text.Txt_Activate,
  confirm: [
    text.Btn_Activate,
    tagged(
      flash.getSitecatalystActionForActivateButton,
      call(flash.activateCreditCard, {
        activated: close(1, tell(flash.showActivated)),
        refused: open('lvq-pg-cardcontrols-not-activated'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Skip, tagged(flash.getSitecatalystActionForSkipButton, close())],
});

export const notActivated = errorSheet({ title: text.Hdr_NotActivated, message: text.Txt_NotActivated });
