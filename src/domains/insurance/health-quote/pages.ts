/*
 * Lays out the pages where a customer reads of the partner's health insurance, asks for a
 * quotation and sees it. The pages keep nothing themselves: they point to members of the
 * `HealthQuote` provider, which holds the content and the quotation from one page to the next. The
 * landing page and the quote sheet each call the provider on entry, so either can be the first
 * page of a visit. The sheet's button calls `getQuotation`, and the key of its outcome picks the
 * next page: the quotation, the refusal, or the landing page when the outcome is unknown.
 */
import {
  block,
  call,
  enter,
  heading,
  into,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  resultPage,
  section,
  sheet,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { partnerPages } from '../shared/partner-pages';
import { partnerText } from '../shared/texts';
import { documentsText, text } from './texts';

const health = provider('HealthQuote');
const start = open('lvq-pg-vantreo-100');
/**
 * Used below only as the `then` of `chooseSection`: the provider has to know the section before
 * the page that shows it opens.
 */
const openSection = open('lvq-pg-vantreo-section');
const openQuotation = open('lvq-pg-vantreo-quotation');

/**
 * Besides whole pages this brings pieces for the pages below: the plan's rows for the landing page
 * and the smoker's choice for the quote sheet.
 */
export const shared = partnerPages(
  health,
  'vantreo',
  documentsText.title,
  health.getSummaryDocumentsSiteCatalyst,
);

/**
 * One layout serves whatever the partner sends: the `when` conditions and the lists given to
 * `ways` ask the provider what there is. The last quotation stands first, so a customer who comes
 * back finds it before the plan.
 */
export const landing = menuPage({
  titleFrom: health.name,
  entry: call(health.getVantreo, { shown: enter, error: open('lvq-pg-vantreo-unavailable') }),
  intro: health.words,
  rows: [
    ways(health.lastQuotation, openQuotation, { when: health.hasQuotation }),
    ...shared.plan,
    section({}, [
      ways(health.benefits, tell(health.chooseSection, { then: openSection })),
      ways(
        health.example,
        tagged(health.getIllustrativeSiteCatalyst, tell(health.chooseSection, { then: openSection })),
      ),
    ]),
    heading(partnerText.Hdr_More, { when: health.hasMore }),
    section({}, [
      ways(health.sections, tell(health.chooseSection, { then: openSection })),
      way(documentsText.title, open('lvq-pg-vantreo-documents'), { when: health.hasDocuments }),
      way(partnerText.Hdr_Questions, open('lvq-pg-vantreo-questions'), { when: health.hasQuestions }),
      way(partnerText.Hdr_Privacy, tagged(health.getPiDataSiteCatalyst, tell(health.openPrivacy)), {
        when: health.hasPrivacy,
      }),
    ]),
    way(partnerText.Btn_Talk, tell(health.openTalk), { icon: 'c-phone' }),
  ],
  footer: [partnerText.Btn_Quote, tagged(health.getButtonvantreoSiteCatalyst, open('lvq-pg-vantreo-quote'))],
});

/** From the product's page, and from an offer of the dashboard. */
export const quote = sheet({
  titleFrom: health.quoteTitle,
  tag: health.getPersonalisedQuoteSiteCatalyst,
  entry: call(health.getDrawerContent, { shown: enter, error: open('lvq-pg-vantreo-unavailable') }),
  blocks: [
    paragraph(health.quoteWords),
    // The quotation goes by it.
    shared.smoker,
    way(text.Lnk_BankPrivacy, tell(health.openPrivacy), { icon: 'c-document', when: health.hasBankPaper }),
    way(text.Lnk_InsurerPrivacy, tell(health.openInsurerPrivacy), {
      icon: 'c-document',
      when: health.hasInsurerPaper,
    }),
  ],
  footer: [
    block('v2-button', {
      from: into('text', health.quoteButton),
      set: { buttonVariation: 'primary-block' },
      on: {
        buttonClicked: call(health.getQuotation, {
          quoted: openQuotation,
          refused: open('lvq-pg-vantreo-refused'),
          unknown: start,
        }),
      },
    }),
  ],
});

/**
 * Needs a quotation in the provider, for `health.quotation` gives no lines without one. The check
 * on entry has the landing page as its way out.
 */
export const quotation = resultPage({
  title: text.Hdr_Quotation,
  entry: onlyIf(health.hasQuotation, start),
  message: text.Txt_Quotation,
  details: health.quotation,
  // Who comes from the dashboard has not seen the product's page yet.
  done: [text.Btn_Done, replace('lvq-pg-vantreo-100')],
  also: [partnerText.Btn_Talk, tell(health.openTalk)],
});
