/*
 * Declares the form on which a deposit in two currencies is set up, and the sheets that open over
 * it. It keeps no state: texts, fields, conditions and taps are bound to methods of the set-up and
 * terms providers. The form grows as it is filled in: the account comes first, then the amount and
 * the other currency, and the rest once rates are there. The sheets for the accounts only tick
 * until Apply is tapped, while a tap on a currency counts at once.
 */
import type { Pages } from '#core/domains/names';
import {
  asSheet,
  back,
  block,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  errorSheet,
  field,
  formPage,
  heading,
  into,
  note,
  onlyIf,
  open,
  pickerSheet,
  tagged,
  tell,
  wayOut,
} from '#lumora/builders';
import { exit, setUp, start, terms } from './steps';
import * as tags from './tags';
import { appText, formText, setUpText as text } from './texts';

/**
 * Without relationships, or once the order is spent, there is nothing to fill in, so the entry
 * leads back to the start.
 */
const isOpen = onlyIf(setUp.isOpen, start);

/** A sheet with a button of its own for what is ticked. */
const ticking = (sheet: keyof Pages) => tell(setUp.beginTicking, { then: open(sheet) });

/**
 * For what makes sense only after a currency pair has been priced. Choosing another source account
 * clears the rates, and this condition fails again.
 */
const hasRates = onlyIf(setUp.hasRates, start);

/**
 * The conditions follow the order in which the state is filled: another account empties the rates,
 * so everything that hangs on hasRates goes away until a currency is picked again. The offer and
 * the three fields for own terms show by the method chosen in the chips. The keys under submit and
 * onBack have to match the outcomes that preprocess and goBack return.
 */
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
    choice(text.Lbl_Tenor, terms.tenorView, ticking('lvq-pg-ebq-tenor'), { when: setUp.hasRates }),
    heading(terms.getEbqSetUpRatePriceTitle, { when: setUp.hasRates }),
    chips(
      formText.Txt_Select_Your_Settings,
      terms.methodChoices,
      tagged(terms.getSiteCatOnSelectedTabClickAction, tell(terms.changeInvestmentMethod)),
      { when: setUp.hasRates },
    ),
    choice(text.Lbl_Interest, terms.offerView, ticking('lvq-pg-ebq-interest-rate'), {
      when: terms.takesOffer,
    }),
    note(text.Txt_Rate_Title, { when: terms.takesOwn }),
    field(text.Lbl_strikePrice, terms.strikeField, tell(terms.enterStrike), {
      kind: 'amount',
      when: terms.takesOwn,
      onLeave: tell(terms.leaveOwn),
    }),
    field(text.Lbl_foreignExchangeChangePercentage, terms.distanceField, tell(terms.enterDistance), {
      kind: 'amount',
      when: terms.takesOwn,
      onLeave: tell(terms.leaveOwn),
    }),
    field(text.Lbl_OwnRate, terms.interestField, tell(terms.enterInterest), {
      kind: 'amount',
      when: terms.takesOwn,
      onLeave: tell(terms.leaveOwn),
    }),
    details(terms.ownLines, { when: terms.takesOwn }),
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

/**
 * Opened by the form's way back when goBack answers 'unsaved', so when an amount has been typed or
 * another currency chosen. With neither, the form goes back without asking.
 */
export const leaving = confirmSheet({
  title: appText.Txt_eBQ_close_title,
  tag: tags.leavingShown,
  entry: isOpen,
  intro: appText.Txt_eBQ_close_sub_title,
  confirm: [appText.Btn_eBQ_Confirm, tagged(tags.leavingTapped(appText.Btn_eBQ_Confirm), close())],
  cancel: [appText.Btn_eBQ_Back, tagged(tags.leavingTapped(appText.Btn_eBQ_Back), close(1, exit))],
});

/**
 * A tap on an account goes into the ticked values only. Apply makes it the account of the deposit,
 * which may clear all that follows, and Cancel closes the sheet with the chosen account as it was.
 */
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

/**
 * Needs the account because the list leaves out that account's own currency. There is no Apply
 * here: the pick itself asks the bank for the rates of the new pair.
 */
export const alternateCurrency = pickerSheet({
  title: formText.Txt_Alternate_Currencies,
  header: wayOut(formText.Hdr_FO_Aria_Close),
  entry: onlyIf(setUp.hasAccount, start),
  options: setUp.getNewEbqCurrencyList,
  onPick: tell(setUp.ebqAlternateCurrencyEvent, { then: close() }),
});

/**
 * Apply needs no condition of its own, since fetching the rates has already set a disposal account
 * and beginTicking copies it into the ticked values before the sheet opens.
 */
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

/**
 * Just the title is fixed here. Which words go with a refusal is decided in preprocess, by the
 * bank's code and by whether a strike price was known.
 */
export const refused = errorSheet({ title: text.Hdr_Refused });
