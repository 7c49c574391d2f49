/** The pages on which customers enrol for a partner's insurance. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Block } from '#core/domains/page';
import {
  accordion,
  block,
  button,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  faqPage,
  fixed,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  type Methods,
  onlyIf,
  open,
  pickerSheet,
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
} from '#lumora/builders';
import type { Step } from '#lumora/builders/needs';
import type { Caption, Method } from '#lumora/builders/provider';
import type { Source } from '#lumora/builders/sources';
import type { EnrolmentProvider } from './enrolment-provider';
import { coverText as shared, enrolmentText as text } from './texts';

/**
 * A name left out leaves its page or button without a tag of its own. Each tag is a method and not
 * a ready value, so it can depend on what is known by then.
 */
type Tags<Name extends string> = Readonly<Partial<Record<Name, Method<() => SiteCatalystData>>>>;

/**
 * What one insurance adds to the common pages. Whatever is optional here falls back to the shared
 * wording, or to nothing at all.
 */
interface Own {
  readonly introduction: Caption;
  /**
   * Shown in the headline of the landing page only. The page for those who are not eligible
   * doesn't fall back to it.
   */
  readonly icon: string;
  /** See `faqPage`. */
  readonly hasAnswerPages?: boolean;
  readonly views?: Tags<'questions' | 'payment' | 'review' | 'insured'>;
  /**
   * `toReview` goes with the button that calls `enrol`, `confirm` with the one that sends the
   * order.
   */
  readonly clicks?: Tags<'toReview' | 'confirm'>;
  /** What the bank words for this insurance alone. */
  readonly words?: Readonly<Partial<Record<'disclaimers' | 'toPayment' | 'confirm', Caption>>>;
  /**
   * All three or none: whoever sets a title must also give the icon and the button. Without them
   * the page has the shared title, no icon and a button that closes.
   */
  readonly notEligible?: Readonly<Record<'title' | 'icon' | 'done', Caption>>;
  /** What else there is to know while he pays, and once he is insured: see `folded`. */
  readonly blocks?: Readonly<Partial<Record<'payment' | 'insured', readonly Block[]>>>;
}

/**
 * The spelling of both fields is repeated as strings in the maps of `folded`, so a field can only
 * be renamed together with its string there.
 */
interface Folded {
  readonly catagoryDesc: string;
  /** May hold markup. */
  readonly FixedTopAccordiontext: string;
}

/** A title, and below it a text that shows once it is tapped. */
export function folded(entry: Folded, when?: Method<() => boolean>): Block {
  // The accordion reads a list, so the one entry is wrapped in one. `expanded` is part of the
  // row's type, but `folded` itself gives it no value.
  const from: Source<readonly (Folded & { expanded?: boolean })[]> = fixed([entry]);
  return accordion({ from, when }, ({ head, body }) => [
    head('v2-label-icon-group', {
      map: { textValue: 'catagoryDesc' },
      set: { textValueVariation: 'base-strong' },
    }),
    body('v2-label-icon-group', { map: { desc: 'FixedTopAccordiontext' }, cssClass: 'lumora-pt-0' }),
  ]);
}

/** As the names of its pages begin. */
type EnrolmentRoad = 'insurancebundle' | 'lifestyle' | 'homeinsurance';

/** They are "lvq-pg-<road>-<name>", with the names that `domain.ts` gives them. */
export function enrolmentPages(
  cover: Methods<Omit<EnrolmentProvider, 'prepare'>>,
  road: EnrolmentRoad,
  { introduction, icon, hasAnswerPages, views = {}, clicks = {}, words = {}, notEligible, blocks = {} }: Own,
) {
  // The way back for whoever has lost his place. The key `start` is the one that `startAgain`
  // returns, and its product code goes along, so that the landing page can load the same product
  // again. The guards below use it, as do the page for an unavailable offer and an `unknown`
  // outcome of the confirmation.
  const start = call(cover.startAgain, { start: open(`lvq-pg-${road}-100`) });
  // Both `enrol` and the final confirmation can end here. The shorthand in their calls makes this
  // constant's name the key of the outcome, so a new name here would change the key too.
  const refused = open(`lvq-pg-${road}-refused`);
  // The weakest of the guards, for pages that need no more than a loaded offer. Their texts are
  // read from it through `need`, so it has to be there first. Later pages ask for more:
  // eligibility, the declaration, the agreement, a reviewed wish and at last a finished order.
  const isOpen = onlyIf(cover.hasOffer, start);

  // Without a tag for this click the step comes back unchanged, so callers needn't ask whether the
  // insurance has one. `Needs` carries the step's own requirements through to the page.
  const clicked = <Needs>(click: keyof typeof clicks, then: Step<Needs>): Step<Needs> => {
    const tag = clicks[click];
    return tag ? tagged(tag, then) : then;
  };
  // `cover.picture` is handed over and not called, like everything else of `cover` here: no offer
  // is loaded yet when the pages are put together.
  const picture = block('v2-image-label-group', { from: into('imgSrc', cover.picture) });
  // Shared by the landing page and the disclaimers, so he can still read the terms just before he
  // agrees. It is hidden where the offer has none.
  const terms = way(text.Lnk_Terms, tell(cover.openTerms), { icon: 'c-document', when: cover.hasTerms });
  // The keys are what `declareNone` returns: `disclaimers` if the offer has any, otherwise
  // `payment`. The drawer needs them as well, because `checkEligibility` calls `declareNone`
  // itself when there is nothing to declare. With no declarations and no disclaimers he goes from
  // the drawer straight to payment, whose guard lets him in: he has agreed to 0 of 0. With two
  // disclaimers and one ticked, 1 is not 2, and the button to payment stays disabled.
  const further = {
    disclaimers: open(`lvq-pg-${road}-disclaimers`),
    payment: open(`lvq-pg-${road}-payment`),
  };

  // The keys inside each `call` are the outcomes that the provider's methods return, so both sides
  // change together. A closed step-up makes `enrol` give no outcome, and he remains on the payment
  // page. Another payer, a changed tick or a new declaration drops the reviewed wish, after which
  // `canConfirm` fails and the review can't be entered until `enrol` has run again. It fails too
  // once the order has a reply, so going back doesn't lead to a second confirmation. The landing
  // page has no such guard, since its entry is what loads the offer.
  return {
    landing: menuPage({
      titleFrom: cover.productName,
      entry: call(cover.getOffer, {
        shown: enter,
        unavailable: open(`lvq-pg-${road}-unavailable`),
        questionnaire: toLink('LUMORA_PROTECTIONNEEDS'),
      }),
      onBack: leave,
      rows: [
        headline(icon, introduction),
        subline(cover.price),
        heading(text.Lbl_Covers, { when: cover.hasCovers }),
        section({}, [details(cover.covers)]),
        heading(shared.Lbl_Exclusions, { when: cover.hasExclusions }),
        section({}, [details(cover.exclusions)]),
        section({}, [
          way(text.Hdr_Questions, open(`lvq-pg-${road}-questions`), {
            icon: 'c-question',
            when: cover.hasQuestions,
          }),
          terms,
          way(text.Lnk_Needs, tell(cover.openNeeds), { icon: 'c-checklist', when: cover.hasNeeds }),
          way(text.Lnk_Talk, tell(cover.getInTouch), { icon: 'c-phone' }),
        ]),
        button(text.Btn_Decline, tell(cover.decline, { then: leave }), {
          look: 'link',
          when: cover.isFromCampaign,
        }),
      ],
      footer: [shared.Btn_GetStarted, open(`lvq-pg-${road}-drawer`)],
    }),

    unavailable: unavailablePage({ title: shared.Hdr_Unavailable, start }),

    questions: faqPage({
      title: text.Hdr_Questions,
      tag: views.questions,
      entry: isOpen,
      questions: cover.questions,
      hasAnswerPages,
    }),

    drawer: confirmSheet({
      title: text.Hdr_Drawer,
      entry: isOpen,
      blocks: [
        picture,
        details(
          fixed([
            { title: text.Lbl_Step1, note: text.Txt_Step1 },
            { title: text.Lbl_Step2, note: text.Txt_Step2 },
            { title: text.Lbl_Step3, note: text.Txt_Step3 },
          ]),
        ),
      ],
      confirm: [
        shared.Btn_Continue,
        call(cover.checkEligibility, {
          ...further,
          open: stay,
          notEligible: open(`lvq-pg-${road}-not-eligible`),
          declaration: open(`lvq-pg-${road}-declaration`),
        }),
      ],
      cancel: [text.Btn_NotNow, tell(cover.putOff, { then: close() })],
    }),

    notEligible: resultPage({
      kind: 'nothing',
      title: notEligible?.title ?? text.Hdr_NotEligible,
      icon: notEligible?.icon,
      entry: isOpen,
      message: cover.hindrance,
      blocks: [
        way(shared.Lnk_Policies, toScreen('LUMORA_POLICIES'), { icon: 'c-insurance', when: cover.hasCover }),
      ],
      done: [notEligible?.done ?? shared.Btn_Close, leave],
      also: [text.Lnk_Talk, tell(cover.getInTouch)],
    }),

    declaration: formPage({
      title: text.Hdr_Declaration,
      entry: onlyIf(cover.canEnrol, start),
      intro: shared.Txt_Declaration,
      fields: [section({}, [details(cover.declarations)])],
      // Neither answer is the one that the customer should give.
      submit: [shared.Btn_Healthy, call(cover.declareNone, further), { look: 'secondary' }],
      cancel: [shared.Btn_Condition, tell(cover.declareSome)],
    }),

    disclaimers: formPage({
      title: text.Hdr_Disclaimers,
      entry: onlyIf(cover.hasDeclared, start),
      intro: words.disclaimers ?? text.Txt_Disclaimers,
      fields: [
        block('v2-content-template-001', {
          from: cover.disclaimers,
          on: { checkboxChanged: tell(cover.onDisclaimerCheckboxClick, { kv: true }) },
        }),
        terms,
      ],
      submit: [words.toPayment ?? shared.Btn_Continue, further.payment, { enabled: cover.hasAgreed }],
    }),

    payment: formPage({
      title: text.Hdr_Payment,
      tag: views.payment,
      entry: onlyIf(cover.hasAgreed, start),
      fields: [
        heading(text.Lbl_Contact, { when: cover.hasContact }),
        section({}, [details(cover.contact)]),
        heading(text.Lbl_Payment),
        section({}, [details(cover.premium)]),
        choice(text.Lbl_Payer, cover.payerField, open(`lvq-pg-${road}-payers`)),
      ],
      blocks: blocks.payment,
      submit: [
        shared.Btn_ToReview,
        clicked('toReview', call(cover.enrol, { REVIEW_N_SUBMIT: open(`lvq-pg-${road}-review`), refused })),
        { enabled: cover.hasPayer },
      ],
    }),

    payers: pickerSheet({
      title: text.Lbl_Payer,
      entry: onlyIf(cover.hasAgreed, start),
      options: cover.payerOptions,
      onPick: tell(cover.choosePayer, { then: close() }),
    }),

    review: reviewPage({
      title: text.Hdr_Review,
      tag: views.review,
      entry: onlyIf(cover.canConfirm, start),
      details: cover.summary,
      note: text.Txt_FirstPremium,
      confirm: [
        words.confirm ?? text.Btn_Confirm,
        clicked(
          'confirm',
          call(cover.onSubmitReviewAndConfirm, {
            ON_SUBMIT_SUCCESS: open(`lvq-pg-${road}-insured`),
            refused,
            unknown: start,
          }),
        ),
      ],
    }),

    refused: errorSheet({ title: shared.Hdr_Refused }),

    insured: resultPage({
      title: shared.Hdr_TakenOut,
      tag: views.insured,
      entry: onlyIf(cover.isInsured, start),
      message: shared.Txt_TakenOut,
      details: cover.receipt,
      blocks: blocks.insured,
      done: [shared.Btn_Done, leave],
      also: [shared.Lnk_Policies, toScreen('LUMORA_POLICIES')],
    }),
  };
}
