/*
 * Declares the pages and sheets around the deposit centre as data for the builders. What they show
 * and what a tap does comes from the steps in centre: a step given to call answers with an
 * outcome, and the page maps each outcome to where to go. The sheets depend on something having
 * been prepared in centre first, and lead back to the start where it hasn't been. Tags are wrapped
 * around the taps, apart from the steps themselves.
 */
import {
  asSheet,
  block,
  call,
  choice,
  close,
  confirmSheet,
  enter,
  faqPage,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  resultPage,
  section,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import {
  centre,
  landing as start,
  noAccount as toNoAccount,
  start as toSetUp,
  toHolding,
  unavailable as toUnavailable,
} from './steps';
import { landingTaps, relationshipsShown, relationshipTaps } from './tags';
import { infoText, relationshipText, centreText as text } from './texts';

/**
 * The outcome 'site' opens the sheet that asks before leaving, not the site itself.
 */
const links = ways(
  centre.getInfocenterDetail,
  tagged(
    centre.getBellquayUsefullLinkActionTag,
    call(centre.chooseLink, { questions: open('lvq-pg-ebq-faq'), site: open('lvq-pg-ebq-useful-link') }),
  ),
);

/**
 * The entry step decides between showing this page, the one for customers without an account and
 * the one for errors. Tapping the relationship calls beginPicking before the sheet opens, because
 * the sheet's own entry checks isPicking. The heading for deposits maturing soon and its rows
 * share one condition, so the heading never stands over nothing.
 */
export const landing = menuPage({
  title: text.Hdr_eBQ,
  entry: call(centre.arrive, { found: enter, noAccount: toNoAccount, error: toUnavailable }),
  rows: [
    headline('c-exchange', text.Hdr_Intro, text.Txt_Intro),
    choice(
      text.Lbl_For,
      centre.relationshipView,
      tagged(landingTaps.relationship, tell(centre.beginPicking, { then: open('lvq-pg-ebq-relationship') })),
      { when: centre.hasSeveral },
    ),
    section({}, [
      ways(
        centre.getBellquayDetail,
        tagged(
          centre.getBellquayItemClickSiteCatalyst,
          call(centre.chooseItem, {
            SetupanewBellquay: toSetUp,
            History: open('lvq-pg-ebq-holdings'),
            InformationCentre: open('lvq-pg-ebq-info'),
          }),
        ),
      ),
    ]),
    heading(text.Hdr_MaturingSoon, { when: centre.hasSoon }),
    ways(centre.soonRows, tell(centre.getHoldingsForDetailPage, { then: toHolding }), {
      when: centre.hasSoon,
    }),
    heading(text.Hdr_eBQ_usefullinks),
    section({}, [links]),
  ],
  onBack: leave,
});

/**
 * start is the landing step under another name, since landing is already the name of a page in
 * these exports.
 */
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The second button prepares its link in centre before it opens the sheet, which would otherwise
 * turn back to the start.
 */
export const noAccount = resultPage({
  kind: 'nothing',
  standsIn: true,
  title: text.Hdr_eBQ_NoBellquay,
  message: text.Txt_eBQ_Desc_NoBellquay,
  done: [text.Bttn_eBQ_GoBack, leave],
  also: [
    text.Bttn_eBQ_Gotowebsite,
    tell(centre.chooseNoAccountLink, { then: open('lvq-pg-ebq-useful-link') }),
  ],
});

/**
 * Opened without beginPicking, for instance directly by its address, it leads to the start.
 * Switching to all and tapping an option only change the picking; selectRelationship runs on the
 * button alone, which needs something picked. Cancelling closes the sheet without calling it.
 */
export const relationship = asSheet(
  formPage({
    title: relationshipText.Hdr_Relationship,
    tag: relationshipsShown,
    entry: onlyIf(centre.isPicking, start),
    intro: relationshipText.Txt_eBQ_Text1,
    fields: [
      block('v2-label-icon-group', {
        from: centre.getSelectRelationshipEBQContent,
        set: { title: relationshipText.Txt_eBQ_SelectAllRelationship, isSwitch: true, variation: 'divider' },
        on: { switchToggle: tell(centre.switchToAll) },
      }),
      block('v2-option-picker', {
        from: into('options', centre.relationshipOptions),
        on: { itemClicked: tell(centre.pickRelationship) },
      }),
    ],
    submit: [
      relationshipText.Bttn_eBQ_Select,
      tagged(relationshipTaps.select, tell(centre.selectRelationship, { then: close() })),
      { enabled: centre.hasPicked },
    ],
    cancel: [relationshipText.Bttn_eBQ_Cancel, tagged(relationshipTaps.cancel, close())],
  }),
);

/** Before the customer leaves for the browser. */
export const usefulLink = confirmSheet({
  title: text.Hdr_eBQ_Txt,
  entry: onlyIf(centre.hasLink, start),
  blocks: [
    block('v2-label-icon-group', {
      set: {
        imageIcon: text.Img_eBQ_InfoIcon,
        imageColor: 'tap',
        textValue: text.Txt_useful_link_alert_msg,
      },
    }),
  ],
  confirm: [text.Bttn_eBQ_Continue, tell(centre.ebqNavigateToExternalLink, { then: close() })],
  cancel: [text.Bttn_eBQ_GoBack, close()],
});

/**
 * Title and rows are read from centre, with initWESLInfoCenter as the entry step. The outcome
 * names must match what that step answers, LUMORA_EBQ_ERROR included. The rows have a choosing
 * step of their own, chooseCentreLink, but lead to the same two places as the links on the landing
 * page.
 */
export const information = menuPage({
  titleFrom: centre.getInfocenterHeaderText,
  entry: call(centre.initWESLInfoCenter, {
    shown: enter,
    LUMORA_EBQ_ERROR: open('lvq-pg-ebq-info-unavailable'),
  }),
  intro: infoText.Txt_Intro,
  rows: [
    section({}, [
      ways(
        centre.getInfocenterItems,
        call(centre.chooseCentreLink, {
          questions: open('lvq-pg-ebq-faq'),
          site: open('lvq-pg-ebq-useful-link'),
        }),
      ),
    ]),
  ],
});

/**
 * Given no start, unlike the page for the whole centre above.
 */
export const informationUnavailable = unavailablePage({ title: infoText.Hdr_Unavailable });

/**
 * Both the title and the questions come from centre, so this page holds no texts of its own.
 */
export const questions = faqPage({
  titleFrom: centre.getFAQHeader,
  questions: centre.questions,
});
