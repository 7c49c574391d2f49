/*
 * Lays out the customer's way through the income guard: the landing page, the page of the plan,
 * and a sheet to confirm before he leaves for the partner's site. The `IncomeGuard` provider holds
 * the content for all three. The landing page loads it, the plan's page only checks that it is
 * there, and the sheet enters through `enterQuote`. A customer who already has a policy can read
 * everything, but the footer buttons that lead on are kept from him.
 */
import {
  call,
  close,
  confirmSheet,
  enter,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  replace,
  section,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { partnerPages } from '../shared/partner-pages';
import { partnerText } from '../shared/texts';
import { landingView, sectionChosen, startClick } from './tags';
import { documentsText, landingText, planText, talkText, text } from './texts';

const guard = provider('IncomeGuard');
const start = open('lvq-pg-halcyra-100');
/**
 * The plan's page loads nothing itself. Who gets there without content is sent to the landing
 * page, which does load it.
 */
const isOpen = onlyIf(guard.isOpen, start);
/**
 * Both menus use this, each with its own tag around it. The section is chosen first, and its page
 * opens after that.
 */
const readSection = tell(guard.chooseSection, { then: open('lvq-pg-halcyra-section') });

/**
 * No view for the documents is passed, as the health quote does; here the landing page tags the
 * row that leads to them.
 */
export const shared = partnerPages(guard, 'halcyra', documentsText.title);

/**
 * The note on the customer's own policy and the footer button exclude each other: with a policy
 * number he sees the note, without one the button.
 */
export const landing = menuPage({
  titleFrom: guard.name,
  tag: landingView,
  entry: call(guard.getIncomeGuard, { shown: enter, error: open('lvq-pg-halcyra-unavailable') }),
  intro: guard.words,
  rows: [
    note(guard.ownPolicy),
    section({}, [
      ways(guard.sections, tagged(guard.getHalcyraSectionSiteCatalyst, readSection)),
      way(documentsText.title, tagged(sectionChosen('Product Documents'), open('lvq-pg-halcyra-documents')), {
        when: guard.hasDocuments,
      }),
    ]),
    way(partnerText.Btn_Talk, tell(guard.openTalk), { icon: 'c-phone' }),
  ],
  footer: [text.Btn_GetStarted, tagged(startClick, open('lvq-pg-halcyra-plan')), { when: guard.hasNoPolicy }],
});

/**
 * The heading needs no condition, because the row to the partner's page under it has none either:
 * at least that one is there.
 */
export const plan = menuPage({
  titleFrom: guard.name,
  entry: isOpen,
  rows: [
    ...shared.plan,
    section({}, [ways(guard.benefits, tagged(guard.getCoverageSiteCatalyst, readSection))]),
    heading(partnerText.Hdr_More),
    section({}, [
      way(planText.WhyVHISHead, tagged(guard.getVhisSiteCatalyst, tell(guard.openExternalLinkChild))),
      way(partnerText.Hdr_Questions, open('lvq-pg-halcyra-questions'), { when: guard.hasQuestions }),
      way(planText.Txt_consent_link, tagged(guard.getRemarkSiteCatalyst, tell(guard.openPrivacy)), {
        when: guard.hasPrivacy,
      }),
    ]),
    way(talkText.Txt_Button, tagged(guard.getPrimeSchemeSpeakSiteCatalyst, tell(guard.openTalk)), {
      icon: 'c-phone',
    }),
  ],
  footer: [
    partnerText.Btn_Quote,
    tagged(guard.getButtonSiteCatalyst, open('lvq-pg-halcyra-quote')),
    { when: guard.hasNoPolicy },
  ],
});

/**
 * The last step inside the app. On success the sheet closes, as the customer is then in the
 * browser; on a refusal the refused page takes the sheet's place.
 */
export const quote = confirmSheet({
  title: text.Hdr_Quote,
  tag: guard.getPersonalisedQuoteSiteCatalyst,
  entry: call(guard.enterQuote, { shown: enter, error: open('lvq-pg-halcyra-unavailable') }),
  intro: text.Txt_Quote,
  note: text.Txt_Leaving,
  confirm: [
    landingText.Txt_Btn_Personalised_quote,
    tagged(
      guard.getPersonalisedQuoteClickSiteCatalyst,
      call(guard.getExternalURLForAndroid, {
        opened: close(),
        refused: replace('lvq-pg-halcyra-refused'),
      }),
    ),
  ],
});
