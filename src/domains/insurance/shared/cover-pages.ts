/** The pages on which health insurance is taken out, for the provider of either kind. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import {
  accordion,
  asSheet,
  back,
  block,
  call,
  chips,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  field,
  fixed,
  formPage,
  headline,
  heading,
  into,
  leave,
  menuPage,
  type Methods,
  onlyIf,
  open,
  page,
  pickerSheet,
  replace,
  resultPage,
  reviewPage,
  section,
  stay,
  subline,
  tagged,
  tell,
  toLink,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import type { PageStep } from '#lumora/builders/page';
import type { Hearing } from '#lumora/builders/parts';
import type { Caption, Method } from '#lumora/builders/provider';
import type { Selection } from '#lumora/primitives/core/selection';
import type { CoverProvider, CoverRoad } from './cover-provider';
import { coverText as text } from './texts';

type Cover = Methods<Omit<CoverProvider, 'prepare'>>;
type Tag = SiteCatalystData | Method<() => SiteCatalystData>;

/**
 * These name places, not actions: the product summary opens from landing, plan and review, and the
 * three can be counted apart. getStarted is the reverse, one name for the button on both landing
 * and quote.
 */
type Click =
  | 'getStarted'
  | 'benefits'
  | 'benefitsRead'
  | 'documents'
  | 'summaryOnLanding'
  | 'healthy'
  | 'condition'
  | 'summaryOnPlan'
  | 'toPayment'
  | 'toReview'
  | 'summaryOnReview'
  | 'toTerms'
  | 'submit'
  | 'ask';

/** Titles, links and buttons that the bank words for each product by itself. */
type OwnWord = 'getStarted' | 'benefits' | 'summary' | 'review';

/** Those that it words for one of them alone. */
type Word =
  | 'benefitsRead'
  | 'documents'
  | 'summaryOnReview'
  | 'toDeclaration'
  | 'declaration'
  | 'plan'
  | 'toPayment'
  | 'toReview'
  | 'toTerms'
  | 'terms'
  | 'submit'
  | 'advice'
  | 'chat'
  | 'ask';

/**
 * What a road must bring along. The four captions of OwnWord are required because shared has no
 * fallback for them. clicks is required too, but may be an empty object.
 */
interface Own {
  readonly introduction: Caption;
  readonly words: Readonly<Record<OwnWord, Caption> & Partial<Record<Word, Caption>>>;
  readonly icon: string;
  /**
   * The payment page uses this and not cover.chooseFrequency, so a road that wants the provider's
   * frequency to change has to hand in something that calls it.
   */
  readonly chooseFrequency: Hearing<Selection>;
  /**
   * Both or neither: a road that brings views must have a tag for landing and for quote. Without
   * views the two pages get undefined as their tag.
   */
  readonly views?: Readonly<Record<'landing' | 'quote', Method<() => SiteCatalystData>>>;
  readonly clicks: Readonly<Partial<Record<Click, Tag>>>;
}

/**
 * The satisfies clause checks the keys against Word without widening the type, so the compiler
 * still knows that these captions exist once they are spread into words. summaryOnReview is the
 * one Word without an entry; productSummary copes with its absence.
 */
const shared = {
  benefitsRead: text.Btn_Done,
  documents: text.Hdr_Documents,
  toDeclaration: text.Btn_Continue,
  declaration: text.Hdr_Declaration,
  plan: text.Hdr_Plan,
  toPayment: text.Btn_ToPayment,
  toReview: text.Btn_ToReview,
  toTerms: text.Btn_ToTerms,
  terms: text.Hdr_Terms,
  submit: text.Btn_Submit,
  advice: text.Lnk_Advice,
  chat: text.Hdr_Chat,
  ask: text.Btn_Send,
} satisfies Partial<Record<Word, Caption>>;

/** They are "lvq-pg-<road>-<name>", with the names that `domain.ts` gives them. */
export function coverPages(cover: Cover, road: CoverRoad, own: Own) {
  // startAgain answers with the key 'start' and the product code as arguments, so the road begins
  // again with the same product. The entry checks below send people here when the state that a
  // page needs is missing.
  const start = call(cover.startAgain, { start: open(`lvq-pg-${road}-100`) });
  const refused = open(`lvq-pg-${road}-refused`);
  const hardStop = open(`lvq-pg-${road}-stopped`);
  const declaration = open(`lvq-pg-${road}-declaration`);
  // For pages that need the loaded content and nothing more. Methods such as benefits and
  // documents read it with need, so this check has to come first.
  const isOpen = onlyIf(cover.hasContent, start);
  // The keys are the outcomes of getInsurance. landing uses them as they are; quote adds noPlan,
  // which enterQuote can return on top. A new outcome in the provider needs its way here.
  const beginning = {
    shown: enter,
    notOnSale: open(`lvq-pg-${road}-not-on-sale`),
    unavailable: open(`lvq-pg-${road}-unavailable`),
  };

  // Without a tag on this road the step comes back as it was, so a page can wrap a step without
  // asking whether it is counted.
  const clicked = (click: Click, then: PageStep): PageStep => {
    const tag = own.clicks[click];
    return tag ? tagged(tag, then) : then;
  };
  // The provider picks the way: without plans to the hard stop, with the getStartedDrawer rule to
  // the sheet of what lies ahead, otherwise straight to the quiz. That sheet leads on to the quiz
  // as well.
  const getStarted = clicked(
    'getStarted',
    call(cover.errorHandlingLandingPage, {
      hardStop,
      notHardStop: open(`lvq-pg-${road}-quiz`),
      notHardStopPh: open(`lvq-pg-${road}-ahead`),
    }),
  );
  // The road's own words are spread last and win. A key that is present but undefined would win
  // too and leave no caption, so a word that a road doesn't have must be left out.
  const words = { ...shared, ...own.words };
  // The default caption applies when the argument is undefined. review relies on this: it passes
  // own.words.summaryOnReview, and a road without that word gets words.summary. The row hangs on
  // hasDocuments because openProductSummary opens the first document of the list.
  const productSummary = (click: Click, caption = words.summary) =>
    way(caption, clicked(click, tell(cover.openProductSummary)), {
      icon: 'c-document',
      when: cover.hasDocuments,
    });
  const advice = way(words.advice, tell(cover.getAdvice), { icon: 'c-phone' });
  // One table for both answers of the declaration page: declareHealthy ends in plan or hardStop,
  // declareCondition in advice, and either of them in refused. advice opens no page of this road
  // but calls explainCondition.
  const declared = {
    plan: open(`lvq-pg-${road}-plan`),
    advice: tell(cover.explainCondition),
    hardStop,
    refused,
  };

  // Each item of the list is made by entry in the provider: titleContent becomes the text of the
  // head, and accordionBody_layoutName names the page that is shown inside.
  const entries = (from: Cover['getViewSummaryInfo']) =>
    accordion({ from }, ({ head }) => [
      head('v2-label-icon-group', {
        map: { textValue: 'titleContent' },
        set: { textValueVariation: 'base-strong' },
      }),
    ]);
  // Has neither title nor entry check, as it is shown inside the accordions of the payment page. A
  // tap brings the card or account itself to choosePayer as payload.
  const payers = (from: Cover['cards']) =>
    page({
      blocks: [
        block('v2-option-picker', {
          from: into('options', from),
          on: { itemClicked: tell(cover.choosePayer) },
        }),
      ],
    });

  // The entry checks follow the order of the road: declaration needs the answers; plan, plans and
  // payment need hasPlan; review and terms need a review whose order has no reply yet; insured
  // needs a finished order. Whoever fails one of them goes to start. An insurer without questions
  // skips the quiz, since whatToAsk answers 'nothing'. With a single question the answer itself
  // leads on, and the submit button isn't shown. cards, accounts and summary are bodies of
  // accordions and have no check of their own.
  return {
    landing: menuPage({
      titleFrom: cover.productName,
      tag: own.views?.landing,
      entry: call(cover.getInsurance, beginning),
      onBack: leave,
      rows: [
        headline(own.icon, own.introduction),
        subline(cover.fromText),
        section({}, [
          way(words.benefits, clicked('benefits', open(`lvq-pg-${road}-benefits`)), {
            icon: 'c-shield',
            when: cover.hasFacts,
          }),
          productSummary('summaryOnLanding'),
          way(words.documents, clicked('documents', open(`lvq-pg-${road}-documents`)), {
            icon: 'c-statement',
            when: cover.hasDocuments,
          }),
          way(text.Lnk_Quote, open(`lvq-pg-${road}-quote`), {
            icon: 'c-calculator',
            when: cover.canHavePlan,
          }),
        ]),
        section({}, [advice, way(words.chat, open(`lvq-pg-${road}-chat`), { icon: 'c-chat' })]),
      ],
      footer: [words.getStarted, getStarted],
    }),

    benefits: menuPage({
      title: words.benefits,
      entry: isOpen,
      rows: [
        heading(text.Lbl_Benefits, { when: cover.hasBenefits }),
        section({}, [details(cover.benefits)]),
        heading(text.Lbl_Exclusions, { when: cover.hasExclusions }),
        section({}, [details(cover.exclusions)]),
      ],
      footer: [words.benefitsRead, clicked('benefitsRead', back)],
    }),

    documents: asSheet(
      menuPage({
        title: words.documents,
        entry: isOpen,
        rows: [ways(cover.documents, tell(cover.openDocument))],
      }),
    ),

    quote: asSheet(
      menuPage({
        title: text.Hdr_Quote,
        tag: own.views?.quote,
        entry: call(cover.enterQuote, { ...beginning, noPlan: hardStop }),
        intro: cover.quoteText,
        rows: [details(cover.quote)],
        footer: [words.getStarted, getStarted],
      }),
    ),

    ahead: confirmSheet({
      title: text.Hdr_Ahead,
      entry: onlyIf(cover.canHavePlan, start),
      details: fixed([
        { title: text.Lbl_Ahead1, note: text.Txt_Ahead1 },
        { title: text.Lbl_Ahead2, note: text.Txt_Ahead2 },
        { title: text.Lbl_Ahead3, note: text.Txt_Ahead3 },
      ]),
      confirm: [text.Btn_Continue, open(`lvq-pg-${road}-quiz`)],
    }),

    quiz: formPage({
      title: text.Hdr_Quiz,
      entry: call(cover.whatToAsk, { questions: enter, nothing: declaration, noPlan: start }),
      fields: [
        block('v2-chips', {
          from: cover.questions,
          set: { isChoiceChip: true, variation: 'large-grey-fullwidth' },
          on: { selectionUpdated: call(cover.answer, { stay, answered: declaration }, { kv: true }) },
        }),
      ],
      submit: [
        words.toDeclaration,
        declaration,
        { enabled: cover.hasAnswered, when: cover.hasSeveralQuestions },
      ],
    }),

    declaration: formPage({
      title: words.declaration,
      entry: onlyIf(cover.hasAnswered, start),
      intro: text.Txt_Declaration,
      fields: [section({}, [details(cover.conditions)])],
      // Neither answer is the one that the customer should give.
      submit: [
        text.Btn_Healthy,
        clicked('healthy', call(cover.declareHealthy, declared)),
        { look: 'secondary' },
      ],
      cancel: [text.Btn_Condition, clicked('condition', call(cover.declareCondition, declared))],
    }),

    plan: formPage({
      title: words.plan,
      entry: onlyIf(cover.hasPlan, start),
      fields: [
        choice(text.Lbl_Plan, cover.planField, open(`lvq-pg-${road}-plans`)),
        section({}, [details(cover.planDetails)]),
        productSummary('summaryOnPlan'),
      ],
      submit: [words.toPayment, clicked('toPayment', open(`lvq-pg-${road}-payment`))],
    }),

    plans: pickerSheet({
      title: text.Hdr_Plans,
      entry: onlyIf(cover.hasPlan, start),
      options: cover.planOptions,
      onPick: tell(cover.choosePlan, { then: close() }),
    }),

    payment: formPage({
      title: text.Hdr_Payment,
      entry: onlyIf(cover.hasPlan, start),
      fields: [
        heading(text.Lbl_Frequency),
        chips(text.Lbl_Frequency, cover.frequencyChips, own.chooseFrequency),
        section({}, [details(cover.paymentLines)]),
        entries(cover.getViewSummaryInfo),
        entries(cover.getBankAccountsSummaryInfo),
      ],
      submit: [
        words.toReview,
        clicked('toReview', call(cover.reviewCover, { review: open(`lvq-pg-${road}-review`), refused })),
        { enabled: cover.canReview },
      ],
    }),

    cards: payers(cover.cards),
    accounts: payers(cover.accounts),

    review: reviewPage({
      title: words.review,
      entry: onlyIf(cover.hasReview, start),
      details: cover.summary,
      blocks: [productSummary('summaryOnReview', own.words.summaryOnReview)],
      note: text.Txt_FirstPremium,
      confirm: [words.toTerms, clicked('toTerms', open(`lvq-pg-${road}-terms`))],
    }),

    terms: confirmSheet({
      title: words.terms,
      entry: onlyIf(cover.hasReview, start),
      intro: text.Txt_Terms,
      blocks: [ways(cover.documents, tell(cover.openDocument))],
      confirm: [
        words.submit,
        clicked(
          'submit',
          call(cover.takeOut, {
            insured: open(`lvq-pg-${road}-insured`),
            refused: replace(`lvq-pg-${road}-refused`),
            unknown: start,
          }),
        ),
      ],
    }),

    insured: resultPage({
      title: text.Hdr_TakenOut,
      entry: onlyIf(cover.isInsured, start),
      message: text.Txt_TakenOut,
      details: cover.receipt,
      blocks: [entries(cover.getReviewSummaryInfo)],
      done: [text.Btn_Done, leave],
      also: [text.Lnk_Policies, toScreen('LUMORA_POLICIES')],
    }),

    summary: page({ blocks: [details(cover.summary)] }),

    refused: errorSheet({ title: text.Hdr_Refused }),

    stopped: resultPage({
      kind: 'nothing',
      title: text.Hdr_Stopped,
      entry: isOpen,
      message: cover.stoppedText,
      blocks: [
        way(text.Lnk_Policies, toScreen('LUMORA_POLICIES'), { icon: 'c-insurance', when: cover.hasCover }),
      ],
      done: [text.Btn_Close, leave],
      also: [words.advice, tell(cover.getAdvice)],
    }),

    notOnSale: unavailablePage({
      title: text.Hdr_NotOnSale,
      message: text.Txt_NotOnSale,
      also: [text.Lnk_Discover, toLink('LUMORA_INSURANCE')],
    }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start }),

    chat: formPage({
      title: words.chat,
      entry: isOpen,
      intro: text.Txt_Chat,
      fields: [field(text.Lbl_Message, cover.messageField, tell(cover.writeMessage))],
      submit: [
        words.ask,
        clicked(
          'ask',
          call(cover.ask, {
            heard: open(`lvq-pg-${road}-asked`),
            refused: open(`lvq-pg-${road}-not-sent`),
            unknown: start,
          }),
        ),
        { enabled: cover.hasMessage },
      ],
    }),

    asked: resultPage({
      title: text.Hdr_Asked,
      entry: onlyIf(cover.isAsked, start),
      message: text.Txt_Asked,
      done: [text.Btn_Done, start],
    }),

    notSent: errorSheet({ title: text.Hdr_NotSent }),
  };
}
