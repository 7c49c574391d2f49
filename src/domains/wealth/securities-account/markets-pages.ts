/** Who invests, and on which markets: with a new account, or with the one that they have. */
import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  field,
  formPage,
  heading,
  into,
  note,
  onlyIf,
  open,
  provider,
  stay,
  tagged,
  tell,
  way,
} from '#lumora/builders';
import { add, documents, markets, opening, start } from './steps';
import * as tags from './tags';
import { relationshipText, text } from './texts';

/**
 * The same provider serves the application on a form, which begins it with beginBeforeForm. Here
 * it is begun with beginBeforeOpening.
 */
const experience = provider('CustomerAccountReview');
/**
 * Where "commonError" leads from the first check, from the check on submit and from adding
 * markets.
 */
const stopped = open('lvq-pg-ebrkao-error-100');
/**
 * Reached right after the first check by customers who needn't choose an investor, and after the
 * submit by those who do.
 */
const goOn = open('lvq_acq_hk_page2');

/** Who invests. */
const investorChoice = (question: string, placing?: Parameters<typeof heading>[1]) => [
  heading(question, placing),
  block('v2-option-picker', {
    ...placing,
    from: into('options', markets.investorOptions),
    on: { itemClicked: tell(markets.chooseInvestor) },
  }),
];

/** On which markets. */
const marketChoice = (question: string) => [
  heading(question, { when: markets.hasInvestor }),
  block('v2-option-picker', {
    from: into('options', markets.marketOptions),
    when: markets.hasInvestor,
    on: { itemClicked: tell(markets.toggleMarket) },
  }),
];

/** Who can open an account only for himself doesn't see it. */
export const relationship = formPage({
  title: relationshipText.Hdr_AO_Selectrelationship_Header,
  tag: tags.relationshipShown,
  entry: tagged(
    tags.eligibilityChecked,
    call(
      opening.showAccountOpeningFeature,
      {
        relationshipPage: enter,
        success: goOn,
        present: open('lvq-pg-secacc-present'),
        addition: add,
        pendingApplicationPage: open('LVQ_PENDING_APPLICATION'),
        commonError: stopped,
        linkOutSTO: open('lvq-pg-sto-ebrk-form'),
        error: open('lvq-pg-secacc-unavailable'),
      },
      { splash: { message: text.Txt_Checking } },
    ),
  ),
  intro: relationshipText.Txt_AO_Selectrelationship_Desc,
  fields: [
    ...investorChoice(relationshipText.Txt_AO_Selectrelationship_Relationship),
    heading(relationshipText.Hdr_Owners, { when: opening.hasOwners }),
    details(opening.owners, { when: opening.hasOwners }),
  ],
  submit: [
    relationshipText.Btn_AO__Selectrelationship_Getstarted,
    tagged(
      tags.started,
      call(opening.checkCustomerAgreementAccountOpening, {
        success: goOn,
        commonError: stopped,
        error: open('lvq-pg-secacc-unavailable'),
      }),
    ),
    { enabled: markets.hasInvestor },
  ],
});

/**
 * The markets come from the investor's own list, hence the entry check. Shanghai and Shenzhen are
 * ticked together: with HK ticked out of HK, SH and SZ, a tap on SH gives all three, in the order
 * of the list. Either answer about staff empties the employer's name, and the field for it shows
 * only after a yes. On submit, takeMarkets leads to the questions on investing where the road
 * takes no review; otherwise to the summary if the review is done, or through the review first.
 */
export const marketForm = formPage({
  title: text.Hdr_Markets,
  tag: markets.getAccountOpeningInfo,
  entry: onlyIf(markets.hasInvestor, start),
  intro: text.Txt_Markets,
  fields: [
    note(markets.accDescShows),
    ...marketChoice(text.Lbl_Markets),
    heading(text.Txt_Staff),
    chips(
      text.Txt_Staff,
      markets.staffChoices,
      tagged(
        markets.staffTag,
        call(markets.toggleButton2, {
          yesConfirmation: open('lvq-pg-secacc-employed'),
          noConfirmation: stay,
        }),
      ),
    ),
    field(text.Lbl_Employer, markets.employerField, tell(markets.enterEmployer), {
      when: markets.isStaff,
      maxLength: 60,
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(
      markets.getAccOpeningNext,
      call(markets.takeMarkets, {
        investor: open('lvq_acq_hk_page3'),
        reviewed: open('lvq-pg-secacc-review'),
        experience: call(experience.beginBeforeOpening, { asked: open('lvq-pg-secacc-experience') }),
      }),
    ),
    { enabled: markets.hasMarkets },
  ],
});

/**
 * toggleButton2 has stored the yes before this sheet opens, so confirming only has to close it.
 * Taking it back leaves the question unanswered rather than answered with no: neither chip is
 * checked, and the employer's field disappears.
 */
export const employed = confirmSheet({
  title: text.Hdr_Employed,
  entry: onlyIf(markets.isStaff, start),
  intro: text.Txt_Employed,
  confirm: [text.Btn_Employed, close()],
  cancel: [text.Btn_TakeBack, tell(markets.takeBack, { then: close() })],
});

/**
 * The page shows only when marketAddition answers "asked"; its other outcomes lead elsewhere. The
 * choice of investor is left out unless there are others beside him, while the markets still wait
 * until an investor is set. Next needs an investor who already has an account and at least one
 * ticked market, so a tick alone isn't enough. The way to the documents is there just while a tax
 * form is due.
 */
export const addition = formPage({
  title: text.Hdr_Add,
  entry: call(opening.marketAddition, {
    asked: enter,
    complete: open('lvq-pg-secacc-all-markets'),
    noPayer: open('lvq-pg-secacc-no-payer'),
    documents,
    noAccount: start,
    commonError: stopped,
    error: open('lvq-pg-secacc-add-unavailable'),
  }),
  intro: text.Txt_Add,
  fields: [
    ...investorChoice(text.Lbl_Investor, { when: markets.isOneOfSeveral }),
    ...marketChoice(text.Lbl_Add),
    // Who looks for the United States has added them before.
    way(text.Way_Documents, documents, {
      icon: 'c-document',
      note: text.Txt_OpenedLater,
      when: opening.isTaxFormDue,
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(markets.getMarketSelectionSiteCatalystInfo, open('lvq-pg-secacc-add-review')),
    { enabled: markets.isAdding },
  ],
});
