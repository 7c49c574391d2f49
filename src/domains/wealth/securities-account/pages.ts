/*
 * Describes the pages on which an account for shares is opened, and those on which markets are
 * added to one. The pages keep nothing themselves: they read the provider `securities`, and the
 * string that one of its methods returns picks the next page from the map beside the call. Opening
 * leads from the investor to the markets, then to questions or a review of his experience, the
 * summary and a result; adding has a shorter way of its own. Pages in the middle are guarded by
 * `onlyIf`, since they need what earlier ones have put into the provider.
 */
import {
  block,
  button,
  call,
  chips,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  pickerSheet,
  provider,
  resultPage,
  reviewPage,
  stay,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { investorChoice, marketChoice, payerRows } from './parts';
import * as tags from './tags';
import { errorText, investorText, problemText, relationshipText, text } from './texts';

const securities = provider('SecuritiesAccountOpening');
const experience = provider('CustomerAccountReview');
/**
 * The guards of the opening lead here when a page is reached without what it needs.
 */
const start = open('LVQ_STOCKSERVICES_AOP');

const stopped = open('lvq-pg-ebrkao-error-100');
const goOn = open('lvq_acq_hk_page2');

/** Who can open an account only for himself doesn't see it. */
export const relationship = formPage({
  title: relationshipText.Hdr_AO_Selectrelationship_Header,
  tag: tags.relationshipShown,
  entry: tagged(
    tags.eligibilityChecked,
    call(
      securities.showAccountOpeningFeature,
      {
        relationshipPage: enter,
        success: goOn,
        present: open('lvq-pg-secacc-present'),
        addition: open('lvq-pg-secacc-add'),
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
    heading(relationshipText.Hdr_Owners, { when: securities.hasOwners }),
    details(securities.owners, { when: securities.hasOwners }),
  ],
  submit: [
    relationshipText.Btn_AO__Selectrelationship_Getstarted,
    tagged(
      tags.started,
      call(securities.checkCustomerAgreementAccountOpening, {
        success: goOn,
        commonError: stopped,
        error: open('lvq-pg-secacc-unavailable'),
      }),
    ),
    { enabled: securities.hasInvestor },
  ],
});

/**
 * Title and text come from the `errorType` that the provider keeps. Without one there is no reason
 * to explain, hence the guard.
 */
export const error = menuPage({
  titleFrom: securities.errorTitle,
  standsIn: true,
  entry: onlyIf(securities.isStopped, start),
  rows: [
    block('v2-headline', { set: { icon: 'c-information', tone: 'info' } }),
    block('v2-label-icon-group', { from: securities.errorText, set: { textValueVariation: 'base' } }),
  ],
  footer: [errorText.Btn_AO_Error_Done, leave],
});

/**
 * The button needs more than a ticked market: `hasMarkets` also wants an answer to the staff
 * question and, after a yes, a usable employer's name. `takeMarkets` then picks the way: to the
 * questions, to the review of his experience, or straight to the summary if that review is done.
 */
export const markets = formPage({
  title: text.Hdr_Markets,
  tag: securities.getAccountOpeningInfo,
  entry: onlyIf(securities.hasInvestor, start),
  intro: text.Txt_Markets,
  fields: [
    note(securities.accDescShows),
    ...marketChoice(text.Lbl_Markets),
    heading(text.Txt_Staff),
    chips(
      text.Txt_Staff,
      securities.staffChoices,
      tagged(
        securities.staffTag,
        call(securities.toggleButton2, {
          yesConfirmation: open('lvq-pg-secacc-employed'),
          noConfirmation: stay,
        }),
      ),
    ),
    field(text.Lbl_Employer, securities.employerField, tell(securities.enterEmployer), {
      when: securities.isStaff,
      maxLength: 60,
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(
      securities.getAccOpeningNext,
      call(securities.takeMarkets, {
        investor: open('lvq_acq_hk_page3'),
        reviewed: open('lvq-pg-secacc-review'),
        experience: call(experience.beginBeforeOpening, { asked: open('lvq-pg-secacc-experience') }),
      }),
    ),
    { enabled: securities.hasMarkets },
  ],
});

/**
 * Opens after a yes. Confirming just closes it, as the yes is already kept; taking back clears the
 * answer before it closes, so that neither chip is checked and the employer's field goes.
 */
export const employed = confirmSheet({
  title: text.Hdr_Employed,
  entry: onlyIf(securities.isStaff, start),
  intro: text.Txt_Employed,
  confirm: [text.Btn_Employed, close()],
  cancel: [text.Btn_TakeBack, tell(securities.takeBack, { then: close() })],
});

/**
 * `ask` keeps the tapped question before a sheet opens, and 'product' alone leads to the sheet
 * that takes several answers. The list of questions changes with the answers: 'knowledge' shows
 * once some product is ticked.
 */
export const investor = formPage({
  title: investorText.Hdr_Investor,
  tag: securities.getMoreInfo,
  entry: onlyIf(securities.hasMarkets, start),
  intro: investorText.Txt_Investor,
  fields: [
    block('v2-input', {
      from: securities.investorQuestions,
      on: {
        labelClicked: call(
          securities.ask,
          { one: open('lvq-pg-secacc-option'), several: open('lvq-pg-secacc-options') },
          { kv: true },
        ),
      },
    }),
  ],
  submit: [
    text.Btn_Next,
    tagged(securities.getUserInfoNext, open('lvq-pg-secacc-review')),
    { enabled: securities.validatePage3 },
  ],
});

/**
 * Shared by both sheets. Title and options depend on the question being asked, so without one
 * there would be nothing to show.
 */
const asked = { titleFrom: securities.question, entry: onlyIf(securities.isAsking, start) };

/**
 * A pick replaces the answer before it, so the sheet can close at once.
 */
export const one = pickerSheet({
  ...asked,
  options: securities.options,
  onPick: tell(securities.setSelectedOption, { then: close() }),
});

/**
 * Stays open between picks, so that ticks can be set and removed until he is done.
 */
export const several = pickerSheet({
  ...asked,
  options: securities.options,
  onPick: tell(securities.setIconOrButtonMutlipleSelectedOption),
  footer: [text.Btn_Done, close()],
});

/**
 * Submitting takes two steps in this order: `interdictSOW` first, and the application is sent only
 * if that returns 'answered'. A booked application ends at 'STP', one that is DECLINED or
 * LegalCheckFailed at 'declined', one with another status at 'NOT_STP'.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(securities.hasToldAll, start),
  details: securities.summary,
  blocks: [
    payerRows,
    button(text.Lnk_Terms, tell(securities.openTerms), { look: 'link', when: securities.isNewToTerms }),
  ],
  note: text.Txt_Risk,
  confirm: [
    text.Btn_Submit,
    tagged(
      tags.submitted,
      call(securities.interdictSOW, {
        answered: call(securities.submit, {
          STP: open('lvq-pg-secacc-opened'),
          NOT_STP: open('lvq-pg-secacc-looked-at'),
          declined: open('lvq-pg-secacc-declined'),
          refused: open('lvq-pg-secacc-refused'),
          unknown: start,
        }),
        refused: open('lvq-pg-secacc-refused'),
      }),
    ),
    { enabled: securities.canSubmit },
  ],
});

/**
 * Needs the market whose row was tapped, which `choosePayerFor` keeps before this sheet opens. The
 * choice holds for that market alone.
 */
export const payers = pickerSheet({
  title: text.Hdr_Payer,
  entry: onlyIf(securities.isChoosingPayer, start),
  options: securities.payers,
  onPick: tell(securities.choosePayer, { then: close() }),
});

const documents = open('LVQ_W8BEN_PENDING_APPLICATION');

/** What the customer can do with the account from now on, and what the bank still needs for it. */
const ending = {
  message: securities.whenToTrade,
  blocks: [
    way(text.Way_Documents, call(securities.bringDocuments, { documents }), {
      icon: 'c-document',
      note: text.Way_Documents_Note,
      when: securities.lacksDocuments,
    }),
    heading(text.Hdr_Payers),
    details(securities.openedFor),
  ],
  done: [text.Btn_Done, tagged(securities.leaveTag, leave)],
  also: [text.Btn_Trade, tagged(securities.tradeTag, toScreen('TRADENOW')), { when: securities.canTrade }],
} as const;

/**
 * Takes only an application with the status BOOKED. One with another status belongs to the two
 * pages below, whose guard is the opposite.
 */
export const opened = resultPage({
  title: text.Hdr_Opened,
  tag: securities.getAccConfirmation,
  entry: onlyIf(securities.isBooked, start),
  ...ending,
});

/**
 * Title and message follow the status of the application, so the two pages made from this differ
 * in their kind alone.
 */
const notOpened = {
  title: securities.whereItStands,
  tag: securities.getAccConfirmation,
  entry: onlyIf(securities.isNotOpened, start),
  message: securities.howItStands,
  done: [text.Btn_Done, tagged(tags.endings.leaveWaiting, leave)],
} as const;

export const lookedAt = resultPage({ kind: 'pending', ...notOpened });
export const declined = resultPage({ kind: 'nothing', ...notOpened });

/** He has applied for one before. A link may also bring somebody who hasn't. */
export const pendingApplication = unavailablePage({
  title: securities.pendingTitle,
  entry: call(securities.pendingApplication, {
    pendingApplicationPage: enter,
    accountopening: start,
    error: open('lvq-pg-secacc-unavailable'),
  }),
  message: securities.pendingText,
});

export const refused = errorSheet({
  title: problemText.Txt_LegalCheckFailed_Title,
  message: problemText.Txt_TradeNow_ServerUnavailable_Text,
});

/** Also where whoever does not know what has become of his application learns it. */
export const present = unavailablePage({
  title: text.Hdr_Present,
  message: text.Txt_Present,
  blocks: [
    way(text.Way_Markets, open('lvq-pg-secacc-add'), { icon: 'c-plus' }),
    way(text.Way_Documents, documents, { icon: 'c-document' }),
  ],
  also: [text.Btn_Trade, toScreen('TRADENOW')],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

// Further markets for the account that he has

const add = open('lvq-pg-secacc-add');

/**
 * Before the page shows, `marketAddition` settles whether there is anything to add. Somebody
 * without an account goes to the opening, and somebody who waits for the tax form to the
 * documents. Whoever the opening sends here finds the market he came for ticked: the flow
 * 'US_only' ticks US if it is left.
 */
export const addition = formPage({
  title: text.Hdr_Add,
  entry: call(securities.marketAddition, {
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
    ...investorChoice(text.Lbl_Investor, { when: securities.isOneOfSeveral }),
    ...marketChoice(text.Lbl_Add),
  ],
  submit: [
    text.Btn_Next,
    tagged(securities.getMarketSelectionSiteCatalystInfo, open('lvq-pg-secacc-add-review')),
    { enabled: securities.isAdding },
  ],
});

/**
 * The guard is `isAdding` and not `hasToldAll`, which wants an investor without an account and so
 * could not pass here. Where the outcome is unknown he returns to the addition, which asks the
 * bank for the form again.
 */
export const additionReview = reviewPage({
  title: text.Hdr_AddReview,
  entry: onlyIf(securities.isAdding, add),
  details: securities.summary,
  blocks: [payerRows],
  note: text.Txt_RiskOfMarkets,
  confirm: [
    text.Btn_Add,
    call(securities.addMarkets, {
      added: open('lvq-pg-secacc-added'),
      refused: open('lvq-pg-secacc-not-added'),
      unknown: add,
    }),
    { enabled: securities.canSubmit },
  ],
});

/**
 * Shares its ending with the opening, as the parts of it read `opened` or else `added`. It takes
 * no tag from `getAccConfirmation`, because that needs `opened`, which adding markets doesn't set.
 */
export const added = resultPage({
  title: text.Hdr_Added,
  entry: onlyIf(securities.hasAdded, add),
  ...ending,
});

export const notAdded = errorSheet({ title: text.Hdr_NotAdded, message: text.Txt_NotAdded });

/**
 * He has an account, no market is left to add, no payer is lacking, and no tax form is due.
 */
export const allMarkets = unavailablePage({ title: text.Hdr_AllMarkets });

/**
 * No market can be offered, and at least one owner lacks a payer. A tax form that is due goes
 * first: then he sees the documents instead.
 */
export const noPayer = unavailablePage({ title: text.Hdr_NoPayer, message: text.Txt_NoPayer });

/**
 * Starts the addition again and not the opening, since whoever sees this has come to add markets.
 */
export const additionUnavailable = unavailablePage({ title: text.Hdr_AddUnavailable, start: add });
