/*
 * Lays out the help pages and sheets as data. The providers decide and answer with a key, and the
 * maps here turn that key into a way to go. What was chosen on one page is kept by a provider for
 * the next, so a page that depends on a choice checks it on entry and otherwise falls back to the
 * landing page.
 */
import {
  block,
  call,
  close,
  confirmSheet,
  enter,
  faqPage,
  heading,
  into,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  pickerSheet,
  provider,
  section,
  tagged,
  tell,
  toLegacy,
  toLink,
  toNative,
  toScreen,
  way,
  ways,
} from '#lumora/builders';
import { chatClick, landingView, noCardChatClick, otherOptionClick, rateClick, rateView } from './page-tags';
import { spokenText, text } from './page-texts';

const help = provider('HelpAndSupport');
const questions = provider('Help');
const contact = provider('HelpContact');
const start = open('lvq-pg-help-landing');

const getInTouch = toScreen('GETINTOUCH');
/**
 * On the phone `openChat` answers `chat`, which leads to the terms. In a browser with a legacy
 * chat it hands over by itself and yields `undefined`, so no way is listed for that.
 */
const chat = call(contact.openChat, { chat: toScreen('CHATTERMS') });

/**
 * The subgroup must be set before its page opens, because that page checks on entry whether one is
 * chosen.
 */
const readQuestions = call(help.setSelectedSubGroupIdFromTriage, {
  questions: open('lvq-pg-help-subgroup'),
});

/**
 * Shared by the quick actions and the options sheet, so a choice leads to the same place from
 * either. A further sheet is opened directly; for the rest `openTriageDeeplink` is asked, and its
 * answer picks the target.
 */
const kinds = {
  Options: open('lvq-pg-help-options'),
  CardListing: open('lvq-pg-help-cards'),
  default: call(help.openTriageDeeplink, {
    Native_ATM: toNative('ATMLocator'),
    RESETPIN: toLegacy('ResetAtmPin'),
    TCLI: toLegacy('TCLI'),
    ATM: toLegacy('locationUtilities'),
    REWARDS: toLegacy('DravoRewards'),
    INVESTMENTS: toScreen('WEALTHDASHBOARD'),
    FAQ: toScreen('FAQ'),
    topic: readQuestions,
  }),
};

/**
 * Both blocks of quick actions use this, so that the first and the further ones are reported and
 * routed alike.
 */
const quickActions = tagged(help.triageOptionClickSiteCatalyst, call(help.chooseTriage, kinds));

/**
 * Some rows depend on `HelpContactFdm`: rating shows only on the phone, chat on the phone or where
 * a legacy chat exists, and FSCS only where the market's rule is exactly `true`.
 */
export const landing = page({
  titleFrom: help.getHelpHeaderText,
  tag: landingView,
  blocks: [
    section({}, [
      heading(text.Hdr_QuickActions, { when: help.hasQuickActions }),
      block('v2-abt-005', {
        from: into('itemsData', help.firstOptions),
        on: { actionClicked: quickActions },
      }),
      block('v2-abt-005', {
        from: into('itemsData', help.furtherOptions),
        on: { actionClicked: quickActions },
      }),
    ]),
    section({}, [
      heading(text.Hdr_Questions),
      way(text.Lbl_SearchFAQ, toScreen('FAQ'), { icon: 'c-search' }),
      ways(questions.groups, tell(questions.chooseGroup, { then: open('lvq-pg-help-group') })),
    ]),
    section({}, [
      heading(text.Hdr_OtherOptions),
      way(text.Lbl_GetInTouch, getInTouch, { icon: 'c-phone' }),
      way(text.Lbl_Chat, tagged(chatClick, chat), { icon: 'c-chat', when: contact.canChat }),
      way(
        text.Lbl_ShareFeedback,
        tagged(otherOptionClick(text.Lbl_ShareFeedback), tell(contact.shareFeedback)),
        { icon: 'c-edit' },
      ),
      way(text.Lbl_RateOurApp, open('lvq-pg-help-rate'), { icon: 'c-star', when: contact.canRate }),
      way(text.Lbl_Fscs, tagged(otherOptionClick('FSCS Banner'), tell(contact.readOfFscs)), {
        icon: 'c-shield',
        when: contact.isFscsProtected,
      }),
    ]),
  ],
});

/**
 * `as const` keeps label and action a pair in fixed order; a plain array would lose which is
 * which.
 */
const readMore = [text.Btn_Questions, readQuestions] as const;

export const options = pickerSheet({
  titleFrom: help.getTriagingOptionHeader,
  entry: onlyIf(help.hasTriage, start),
  options: help.options,
  onPick: call(help.chooseOption, kinds),
  cancel: readMore,
});

/**
 * The cards are looked up on entry, before the sheet shows: `found` lets it open, `none` leads to
 * the landing page. After a pick, only `settings` hands the chosen card on to its screen.
 */
export const cards = pickerSheet({
  titleFrom: help.cardsHeader,
  tag: help.getCardListPageSiteCatalyst,
  entry: call(help.findCards, { found: enter, none: start }),
  options: help.cardRows,
  onPick: tagged(
    help.cardListClickSiteCatalyst,
    call(help.chooseCard, {
      settings: toScreen('CARDSETTINGS', help.chosenCard),
      dashboard: toScreen('DASHBOARD'),
      transactions: toScreen('CARDTXN'),
      raise: toScreen('goPcli100'),
    }),
  ),
  noResult: text.Txt_NoCard,
  footer: [text.Lbl_Chat, tagged(noCardChatClick, chat), { when: help.canAskInstead }],
  cancel: readMore,
});

/**
 * Both buttons end by closing the sheet, but `Rate now` first asks the phone for its rating. The
 * landing page offers this sheet only on the phone.
 */
export const rate = confirmSheet({
  title: text.Lbl_RateOurApp,
  tag: rateView,
  entry: enter,
  blocks: [paragraph(text.Txt_Rate)],
  confirm: [text.Btn_RateNow, tagged(rateClick('Rate now'), tell(contact.rateNow, { then: close() }))],
  cancel: [text.Btn_NoThanks, tagged(rateClick('No Thanks'), close())],
});

/**
 * Relies on `chooseGroup`, which the landing page calls before it opens this one. The subgroup is
 * chosen in the same way before the next page.
 */
export const group = menuPage({
  titleFrom: questions.getGroupHeaderText,
  entry: onlyIf(questions.hasGroup, start),
  rows: [
    section({}, [
      ways(questions.subGroups, tell(questions.chooseSubGroup, { then: open('lvq-pg-help-subgroup') })),
    ]),
  ],
});

/**
 * Reached from a group or straight from a quick action or sheet. `beginAnswers` checks the choice
 * in either case and answers `none` if there is nothing to show.
 */
export const subGroup = faqPage({
  titleFrom: questions.getSubGroupHeaderText,
  action: { icon: 'c-chat', label: spokenText.Lbl_A11Y_Chat_Button, onTap: chat },
  entry: call(questions.beginAnswers, { chosen: enter, none: start }),
  questions: questions.questions,
  blocks: [
    way(text.Lbl_LockCard, toLink('LUMORA_CARDLOCK'), { icon: 'c-lock', when: questions.isAboutLostCards }),
    way(text.Lbl_Dispute, toScreen('DISPUTEFAQ'), { icon: 'c-question', when: questions.canDispute }),
  ],
  footer: [text.Lbl_GetInTouch, getInTouch, { look: 'secondary' }],
});
