/*
 * Declares the newer pages for reporting lost cards and ordering new ones. They hold no state of
 * their own: lists, flags and actions come from the `Reportlost` provider, and each `call` maps
 * the outcome of an action to the next page. Reporting runs from the list through the confirm
 * sheet to a result, which can lead on to ordering. Ordering runs from the list through address
 * and review to its own results. Pages that depend on earlier steps check this on entry and
 * otherwise go back to the start of their road.
 */
import {
  answer,
  back,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  emptyList,
  enter,
  errorSheet,
  formPage,
  heading,
  headline,
  leave,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  resultPage,
  richText,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  toLink,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { pageTags as tags } from './page-tags';
import {
  addressText,
  choiceText,
  deniedText,
  orderedText,
  replaceText,
  reportText,
  unableText,
} from './page-texts';

const lost = provider('Reportlost');
/**
 * These two starts are also where `onlyIf` sends a customer who arrives without the cards,
 * delivery or results that a page needs.
 */
const lostStart = open('lvq-pg-lostcards-cards');
const newStart = open('lvq-pg-newcards-cards');
const row = 'v2-label-icon-group';

/**
 * The cards are fetched on entry, and only `listed` shows this page. The choice opens on top of it
 * and comes back through `handOver`, so the chosen cards shown here are those held by the
 * provider.
 */
export const lostCards = page({
  title: reportText.Hdr_Page,
  entry: call(lost.getCardsToReport, {
    listed: enter,
    unable: open('lvq-pg-lostcards-unable'),
    error: open('lvq-pg-lostcards-unavailable'),
  }),
  blocks: [
    paragraph(reportText.Txt_Page),
    heading(lost.getCardListSubHeaderTxt, { when: lost.hasChosen }),
    details(lost.chosenCards),
    way(reportText.Btn_Choose, tagged(tags.choose, open('lvq-pg-lostcards-choice')), { icon: 'c-plus' }),
    note(lost.limit),
  ],
  footer: [
    button(reportText.btnDone, tagged(tags.proceed, open('lvq-pg-lostcards-confirm')), {
      enabled: lost.canProceed,
    }),
  ],
});

/**
 * Unlike the report list, the button goes through `handOver` before the address page opens, and no
 * confirm sheet comes between.
 */
export const newCards = page({
  title: replaceText.Hdr_Page,
  entry: call(lost.getCardsToReplace, {
    listed: enter,
    unable: open('lvq-pg-newcards-unable'),
    error: open('lvq-pg-newcards-unavailable'),
  }),
  blocks: [
    paragraph(replaceText.Txt_Page),
    heading(lost.getCardList400SubHeaderTxt, { when: lost.hasChosen }),
    details(lost.chosenCards),
    way(reportText.Btn_Choose, open('lvq-pg-newcards-choice'), { icon: 'c-plus' }),
    note(lost.limit),
  ],
  footer: [
    button(reportText.btnDone, call(lost.handOver, { chosen: open('lvq-pg-newcards-address') }), {
      enabled: lost.canProceed,
    }),
  ],
});

/**
 * Credit, supplementary and debit cards each get their own section but report ticks to the same
 * handler, so one choice and one limit span all three.
 */
const boxes = (from: typeof lost.creditCards) =>
  section({}, [block(row, { from, on: { checkboxChanged: tell(lost.updateCheckbox200) } })]);

/** Another feature may have led straight to the choice: then the list doesn't lie behind it. */
const choicePage = (title: typeof choiceText.Hdr_Replace, start: typeof lostStart) =>
  formPage({
    title,
    entry: onlyIf(lost.hasCards, start),
    onBack: call(lost.turnBack, { back, leave }),
    fields: [
      emptyList(choiceText.Txt_None, { when: lost.hasNoCards }),
      boxes(lost.creditCards),
      boxes(lost.supplementaryCards),
      boxes(lost.debitCards),
      richText(lost.callLine, { when: lost.needsCall }),
    ],
    note: lost.limit,
    submit: [choiceText.Btn_Next, call(lost.handOver, { chosen: start }), { enabled: lost.canProceed }],
  });

/**
 * The two choices differ only in title and in the list they return to. That list is both the way
 * out when there are no cards and the target once the choice is handed over.
 */
export const lostChoice = choicePage(choiceText.Txt_addreportlost_Header, lostStart);
export const newChoice = choicePage(choiceText.Hdr_Replace, newStart);

export const lostUnavailable = unavailablePage({
  title: deniedText.errTitle,
  blocks: [richText(lost.callLine)],
  start: call(lost.handOver, { chosen: lostStart }),
  leave,
});
/**
 * Also used when an order is denied or helps no card. As a constant read while the module loads,
 * it has to stand above the pages that use it.
 */
const listAgain = call(lost.handOver, { chosen: newStart });

export const newUnavailable = unavailablePage({
  title: deniedText.errTitle,
  start: listAgain,
});

const contact = [unableText.Btn_Contact, toScreen('HELP')] as const;

export const notReported = resultPage({
  kind: 'failure',
  title: unableText.Hdr_NotReported,
  blocks: [richText(lost.callLine)],
  done: [unableText.Btn_Back, tagged(tags.notReported, leave)],
  also: contact,
});

export const notReplaced = resultPage({
  kind: 'failure',
  title: unableText.Hdr_NotReplaced,
  done: [unableText.Btn_Back, tagged(tags.notReplaced, leave)],
  also: contact,
});

/**
 * The outcomes replace this sheet, so going back doesn't lead to a confirmation already given.
 * `unknown` is kept apart from `denied`: the cards may have been blocked after all, so the
 * customer is taken to the choice instead of being told of a refusal.
 */
export const confirm = confirmSheet({
  title: reportText.Hdr_Confirm,
  entry: onlyIf(lost.hasChosen, lostStart),
  details: lost.chosenCards,
  note: reportText.Txt_Confirm,
  confirm: [
    reportText.Btn_Confirm,
    call(lost.reportLost, {
      done: replace('lvq-pg-lostcards-reported'),
      partly: replace('lvq-pg-lostcards-partly'),
      none: replace('lvq-pg-lostcards-denied'),
      refused: replace('lvq-pg-lostcards-denied'),
      unknown: toLink('LUMORA_LOSTCARDS_CHOICE'),
    }),
    { look: 'negative' },
  ],
});

/** Where a card that is blocked can only come back in another network. */
export const consent = confirmSheet({
  title: reportText.Hdr_Consent,
  entry: onlyIf(lost.hasChosen, lostStart),
  intro: reportText.Txt_Consent,
  details: lost.chosenCards,
  confirm: [reportText.Btn_Consent, answer],
});

/** Some markets also let the customer give up. */
const giveUp = [deniedText.btnCancel, leave] as const;

/**
 * Closing is enough here, because this sheet took the place of the confirm sheet and the list
 * still lies beneath it.
 */
export const denied = errorSheet({
  title: deniedText.errTitle,
  message: deniedText.errMsg,
  blocks: [richText(lost.callLine)],
  done: [deniedText.btnConfirm, tagged(tags.denied, close())],
  also: giveUp,
});

/** The bank takes no review twice: from the list, the customer can get another one, or leave it. */
export const notOrdered = errorSheet({
  title: deniedText.errTitle,
  message: deniedText.errMsg,
  done: [deniedText.btnConfirm, tagged(tags.denied, listAgain)],
  also: giveUp,
});

/** A card that can still be used comes first. */
const reportedSheet = (
  title: typeof replaceText.Hdr_Reported,
  ...top: readonly ReturnType<typeof headline>[]
) =>
  sheet({
    title,
    header: { hideBSHeader: true },
    entry: onlyIf(lost.hasResults, lostStart),
    onBack: leave,
    blocks: [...top, details(lost.cardsNotDone), details(lost.doneCards)],
    footer: [
      button(
        replaceText.Btn_Order,
        tagged(tags.order, call(lost.handOver, { chosen: replace('lvq-pg-newcards-address') })),
      ),
      button(replaceText.Btn_Done, leave, { look: 'secondary' }),
    ],
  });

/**
 * Both report results require results on entry and offer to order new cards next, with `handOver`
 * carrying the cards over to the address page.
 */
export const reported = reportedSheet(
  replaceText.Hdr_Reported,
  headline('c-shield', replaceText.Hdr_Reported, replaceText.Txt_Reported),
);
/**
 * Sets the headline block's fields directly, since this one needs a negative tone, and adds the
 * line about calling for the cards that weren't blocked.
 */
export const partlyReported = reportedSheet(
  replaceText.Hdr_PartlyReported,
  block('v2-headline', {
    set: {
      icon: 'c-warning',
      tone: 'negative',
      title: replaceText.Hdr_PartlyReported,
      text: replaceText.Txt_PartlyReported,
    },
  }),
  richText(lost.callLine),
);

/**
 * Address and fees are fetched on entry, before the review can be opened. Only `known` shows the
 * page; `none` returns to the list, and `left` stays where the customer was.
 */
export const address = page({
  title: addressText.Hdr_Address,
  entry: call(lost.goTo400Screen, {
    known: enter,
    none: newStart,
    unable: open('lvq-pg-newcards-unable'),
    left: stay,
    error: open('lvq-pg-newcards-unavailable'),
  }),
  blocks: [
    paragraph(addressText.Txt_Address),
    details(lost.addresses),
    way(addressText.Btn_WrongAddress, toScreen('CONTACTDETAILS'), { icon: 'c-edit' }),
  ],
  footer: [button(addressText.Btn_Next, open('lvq-pg-newcards-review'))],
});

/**
 * Needs the delivery that the address page fetched, as the order is made from exactly that. An
 * `unknown` outcome leads to the choice and not to the denial, because the order may have gone
 * through.
 */
export const review = reviewPage({
  title: replaceText.Hdr_Review,
  entry: onlyIf(lost.hasDelivery, newStart),
  details: lost.fees,
  blocks: [paragraph(lost.getReplaceInfo)],
  note: lost.whatToExpect,
  confirm: [
    replaceText.Btn_Confirm,
    tagged(
      tags.replaceNow,
      call(lost.replaceCards, {
        done: open('lvq-pg-newcards-ordered'),
        partly: open('lvq-pg-newcards-partly'),
        // The list says why.
        none: listAgain,
        refused: open('lvq-pg-newcards-denied'),
        unknown: toLink('LUMORA_NEWCARDS_CHOICE'),
      }),
    ),
  ],
});

/**
 * Shared by full and partial success. Cards that were ordered come first and the others below
 * them, the reverse of the report sheets.
 */
const orderedPage = (title: typeof orderedText.Hdr_500Succes) =>
  resultPage({
    title,
    entry: onlyIf(lost.hasResults, newStart),
    message: lost.getSuccess500Header,
    details: lost.doneCards,
    blocks: [details(lost.cardsNotDone)],
    done: [orderedText.Btn_500Succes, tagged(tags.ordered, leave)],
  });

export const ordered = orderedPage(orderedText.Hdr_500Succes);
export const partlyOrdered = orderedPage(orderedText.Hdr_Partly);
