/*
 * Shows a partner's product on three pages: the product itself, one of its sections, and its
 * questions. They hold no state, but read through InsuranceProducts the product and section that
 * earlier taps stored in the visit, while the chat comes from InsuranceDiscovery. Their entries
 * lead to the landing where that choice is missing.
 */
import {
  block,
  faqPage,
  into,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  section as card,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const discovery = provider('InsuranceDiscovery');
const products = provider('InsuranceProducts');
const start = open('lvq-pg-insurance-landing');
/**
 * hasProduct also resumes a visit that was kept for the chat, so this check has to run before the
 * product's texts are read.
 */
const isChosen = onlyIf(products.hasProduct, start);

/**
 * chooseSection stores the section before its page opens, as that page's entry asks for both
 * product and section; the other way round it would lead to the landing.
 */
export const product = page({
  titleFrom: products.name,
  tag: products.getDisVantPageSiteCatalyst,
  entry: isChosen,
  blocks: [
    paragraph(products.words),
    card({}, [
      ways(
        products.sections,
        tagged(
          products.getDisVantBenefitSiteCatalyst,
          tell(products.chooseSection, { then: open('lvq-pg-insurance-section') }),
        ),
      ),
      way(
        text.Hdr_Questions,
        tagged(products.getDisVantNonStpFAQSiteCatalyst, open('lvq-pg-insurance-questions')),
        { when: products.hasQuestions },
      ),
    ]),
    way(text.Btn_Chat, tagged(products.getDisVantNonStpChatSpclSiteCatalyst, tell(discovery.openContact)), {
      icon: 'c-chat',
      when: discovery.hasContact,
    }),
    way(
      text.Btn_Share,
      tagged(products.getDisVantNonStpSharewithFriendSiteCatalyst, tell(products.getShareLinkout)),
      { icon: 'c-share', when: products.canShare },
    ),
    note(text.Txt_NotHere),
  ],
  footer: [
    block('v2-button', {
      from: into('text', products.talkButton),
      set: { buttonVariation: 'primary-block' },
      on: { buttonClicked: tagged(products.getDisVantcallbackSiteCatalyst, tell(products.openTalk)) },
    }),
  ],
});

export const section = menuPage({
  titleFrom: products.sectionName,
  entry: onlyIf(products.hasSection, start),
  rows: [
    card({}, [
      block('v2-label-icon-group', {
        from: products.sectionLines,
        set: { variation: 'divider', textValueVariation: 'base' },
      }),
    ]),
  ],
});

export const questions = faqPage({
  title: text.Hdr_Questions,
  entry: isChosen,
  questions: products.questions,
});
