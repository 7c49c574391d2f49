import type { Pages } from '#core/domains/names';
import {
  asSheet,
  back,
  block,
  call,
  careful,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  leave,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  resultPage,
  risky,
  sheet,
  tagged,
  tell,
  toScreen,
  warningSheet,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import { careText } from '../shared/care-text';
import { exit, noAccount, review, setUp, start, unavailable } from './steps';
import * as tags from './tags';
import {
  appText,
  statusText,
  concentrationText,
  formText,
  relationshipText,
  setUpText as text,
} from './texts';

const form = open('lvq-pg-ebq-setup');

/** The start: it shows to those only who may need special care. */
export const vcStatus = formPage({
  titleFrom: setUp.careHeader,
  entry: call(setUp.checkvcstatusWESL, {
    care: enter,
    setup: form,
    CKA: open('lvq-pg-ebq-cka-update'),
    noAccount,
    error: unavailable,
  }),
  intro: setUp.careText,
  fields: [ways(setUp.careRow, tell(setUp.openAssessment))],
  submit: [statusText.Btn_PSC_Proceed, form, risky],
  cancel: [careText.Btn_SC_Back, leave, careful],
});

export const ckaUpdate = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: relationshipText.Hdr_CKA_title,
  entry: onlyIf(setUp.isHindered, start),
  message: setUp.getCKAUpdateContent,
  blocks: [
    ways(
      setUp.remedies,
      call(setUp.putRight, {
        CKA: toScreen('CKA'),
        screens: toScreen('RISKPROFILE', setUp.hinderedRelationship),
      }),
    ),
  ],
  done: [relationshipText.Bttn_CKA_Exit, back],
  also: [relationshipText.Bttn_CKA_Update_CKA, start, { when: setUp.canPutRight }],
});

const isOpen = onlyIf(setUp.isOpen, start);

/** A sheet with a button of its own for what is ticked. */
const ticking = (sheet: keyof Pages) => tell(setUp.beginTicking, { then: open(sheet) });

export const setUpForm = formPage({
  titleFrom: setUp.getEbqSetUpHeader,
  tag: setUp.getSetupBellquayPageLoad,
  entry: isOpen,
  intro: text.Txt_Intro,
  fields: [
    choice(text.Lbl_Source, setUp.sourceView, ticking('lvq-pg-ebq-source-account')),
    details(setUp.getNewEbqSetUpBaseCurrency),
    field(text.Lbl_Amount, setUp.amountField, tell(setUp.ebqSetupPrincipalAmountEvent), {
      kind: 'amount',
      when: setUp.hasAccount,
      onLeave: tell(setUp.leaveAmount),
    }),
    choice(text.Lbl_Alternate, setUp.alternateView, open('lvq-pg-ebq-alternate-currency'), {
      when: setUp.hasAccount,
    }),
    details(setUp.getEbqSetUpSpotRateReference),
    choice(text.Lbl_Tenor, setUp.tenorView, ticking('lvq-pg-ebq-tenor'), { when: setUp.hasRates }),
    heading(setUp.getEbqSetUpRatePriceTitle, { when: setUp.hasRates }),
    chips(
      formText.Txt_Select_Your_Settings,
      setUp.methodChoices,
      tagged(setUp.getSiteCatOnSelectedTabClickAction, tell(setUp.changeInvestmentMethod)),
      { when: setUp.hasRates },
    ),
    choice(text.Lbl_Interest, setUp.offerView, ticking('lvq-pg-ebq-interest-rate'), {
      when: setUp.takesOffer,
    }),
    note(text.Txt_Rate_Title, { when: setUp.takesOwn }),
    field(text.Lbl_strikePrice, setUp.strikeField, tell(setUp.enterStrike), {
      kind: 'amount',
      when: setUp.takesOwn,
      onLeave: tell(setUp.leaveOwn),
    }),
    field(text.Lbl_foreignExchangeChangePercentage, setUp.distanceField, tell(setUp.enterDistance), {
      kind: 'amount',
      when: setUp.takesOwn,
      onLeave: tell(setUp.leaveOwn),
    }),
    field(text.Lbl_OwnRate, setUp.interestField, tell(setUp.enterInterest), {
      kind: 'amount',
      when: setUp.takesOwn,
      onLeave: tell(setUp.leaveOwn),
    }),
    details(setUp.ownLines, { when: setUp.takesOwn }),
    choice(text.Lbl_Disposal, setUp.disposalView, ticking('lvq-pg-ebq-disposal-account'), {
      when: setUp.hasRates,
    }),
    note(setUp.strikeNote, { when: setUp.hasRates }),
    heading(appText.Txt_eBQ_Important_information, { when: setUp.hasRates }),
    note(appText.Txt_eBQ_User_insturction1, { when: setUp.hasRates }),
    note(appText.Txt_eBQ_User_insturction2, { when: setUp.hasRates }),
  ],
  submit: [
    appText.Btn_eBQ_Continue,
    tagged(
      tags.goOnTapped,
      call(setUp.preprocess, {
        review: open('lvq-pg-ebq-review'),
        concentration: open('lvq-pg-ebq-concentration'),
        refused: open('lvq-pg-ebq-refused'),
      }),
    ),
    { enabled: setUp.canGoOn },
  ],
  onBack: call(setUp.goBack, { empty: back, unsaved: open('lvq-pg-ebq-leave') }),
});

export const leaving = confirmSheet({
  title: appText.Txt_eBQ_close_title,
  tag: tags.leavingShown,
  entry: isOpen,
  intro: appText.Txt_eBQ_close_sub_title,
  confirm: [appText.Btn_eBQ_Confirm, tagged(tags.leavingTapped(appText.Btn_eBQ_Confirm), close())],
  cancel: [appText.Btn_eBQ_Back, tagged(tags.leavingTapped(appText.Btn_eBQ_Back), close(1, exit))],
});

export const sourceAccount = asSheet(
  formPage({
    title: text.Lbl_Source,
    entry: isOpen,
    fields: [
      block('v2-option-picker', {
        from: into('options', setUp.getAllSOFAccounts),
        on: { itemClicked: tell(setUp.tickSource) },
      }),
    ],
    submit: [
      text.Bttn_Apply,
      tagged(tags.sheetTaps.source('Apply'), tell(setUp.selectSettleToAccountSG, { then: close() })),
      { enabled: setUp.hasSource },
    ],
    cancel: [text.Bttn_Cancel, tagged(tags.sheetTaps.source('Cancel'), close())],
  }),
);

export const alternateCurrency = pickerSheet({
  title: formText.Txt_Alternate_Currencies,
  header: wayOut(formText.Hdr_FO_Aria_Close),
  entry: onlyIf(setUp.hasAccount, start),
  options: setUp.getNewEbqCurrencyList,
  onPick: tell(setUp.ebqAlternateCurrencyEvent, { then: close() }),
});

const hasRates = onlyIf(setUp.hasRates, start);

export const tenor = asSheet(
  formPage({
    title: text.Lbl_Tenor,
    entry: hasRates,
    fields: [
      block('v2-option-picker', {
        from: into('options', setUp.tenorOptions),
        on: { itemClicked: tell(setUp.tickTenor) },
      }),
      way(text.Hdr_TenorTip, tagged(tags.sheetTaps.tip('Tenor'), open('lvq-pg-ebq-tenor-tip')), {
        icon: 'c-info',
      }),
    ],
    submit: [
      text.Bttn_Tenor_Apply,
      tagged(setUp.getSiteCatOnSelectTenorApplyAction, tell(setUp.chooseTenor, { then: close() })),
    ],
    cancel: [text.Bttn_Tenor_Cancel, tagged(tags.sheetTaps.tenor('Cancel'), close())],
  }),
);

export const tenorTip = sheet({ title: text.Hdr_TenorTip, blocks: [paragraph(text.Txt_TenorTip)] });

export const interestRate = asSheet(
  formPage({
    title: text.Lbl_Interest,
    entry: hasRates,
    fields: [
      block('v2-option-picker', {
        from: into('options', setUp.offerOptions),
        on: { itemClicked: tell(setUp.tickOffer) },
      }),
    ],
    submit: [
      text.Bttn_Tenor_Apply,
      tagged(
        setUp.getSiteCatOnSelectIntRateandStrikePriceApplyAction,
        tell(setUp.getEbqSetUpInterestRateEvent, { then: close() }),
      ),
      { enabled: setUp.hasOffer },
    ],
    cancel: [text.Bttn_Tenor_Cancel, close()],
  }),
);

export const disposalAccount = asSheet(
  formPage({
    title: text.Lbl_Disposal,
    entry: hasRates,
    fields: [
      block('v2-option-picker', {
        from: into('options', setUp.disposalOptions),
        on: { itemClicked: tell(setUp.tickDisposal) },
      }),
    ],
    submit: [
      text.Bttn_Apply,
      tagged(tags.sheetTaps.disposal('Apply'), tell(setUp.chooseDisposal, { then: close() })),
    ],
    cancel: [text.Bttn_Cancel, tagged(tags.sheetTaps.disposal('Cancel'), close())],
  }),
);

export const refused = errorSheet({ title: text.Hdr_Refused });

// Much in one place

const isConcentrated = onlyIf(review.isConcentrated, start);

export const concentration = warningSheet({
  title: concentrationText.Txt_eBQ_AsstOvrCnc,
  tag: tags.concentrationShown('asset concentration'),
  entry: isConcentrated,
  blocks: [
    block('v2-label-icon-group', {
      set: {
        imageIcon: concentrationText.Txt_Aria_warning_Icon,
        imageColor: 'tap',
        textValue: concentrationText.Txt_Notice,
      },
    }),
  ],
  confirm: [concentrationText.Btn_eBQ_Proceed, open('lvq-pg-ebq-concentration-agreement')],
  cancel: [concentrationText.Link_ConcCheck_Cancel, close()],
});

export const agreement = warningSheet({
  title: concentrationText.Hdr_eBQ_proceed,
  tag: tags.concentrationShown('proceed notification'),
  entry: isConcentrated,
  intro: concentrationText.Txt_eBQ_proceed,
  confirm: [concentrationText.Btn_eBQ_Agree, open('lvq-pg-ebq-concentration-reason')],
  cancel: [concentrationText.Btn_eBQ_Cancel, close('all')],
});

export const reason = formPage({
  title: concentrationText.Hdr_Reason,
  tag: tags.concentrationShown('reason for proceeding'),
  entry: isConcentrated,
  fields: [
    choice(
      concentrationText.Lbl_Reason,
      review.reasonView,
      tell(review.beginTicking, { then: open('lvq-pg-ebq-concentration-reasons') }),
    ),
  ],
  submit: [
    concentrationText.Btn_eBQ_AsstOvrCnc_Proceed,
    tagged(review.getEbqConcentrationReasonDisplayProceedActionWESLSite, open('lvq-pg-ebq-review')),
    { enabled: review.hasReason },
  ],
  cancel: [
    concentrationText.Btn_eBQ_AsstOvrCnc_Cancel,
    tagged(review.getEbqConcentrationReasonDisplayCancelActionWESLSite, back),
  ],
});

export const reasons = asSheet(
  formPage({
    title: concentrationText.Lbl_Reason,
    entry: isConcentrated,
    fields: [
      block('v2-option-picker', {
        from: into('options', review.reasonOptions),
        on: { itemClicked: tell(review.tickReason) },
      }),
    ],
    submit: [
      concentrationText.Btn_eBQ_AsstOvrCnc_Select,
      tell(review.chooseReason, { then: close() }),
      { enabled: review.hasTicked },
    ],
    cancel: [concentrationText.Btn_eBQ_AsstOvrCnc_Cancel, close()],
  }),
);
