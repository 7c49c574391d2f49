import {
  call,
  confirmSheet,
  enter,
  heading,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  section,
  tagged,
  tell,
  way,
  ways,
} from '#lumora/builders';
import { partnerPages } from '../shared/partner-pages';
import { partnerText } from '../shared/texts';
import { text } from './texts';

const health = provider('HealthQuote');
const start = open('lvq-pg-vantreo-100');
const openSection = open('lvq-pg-vantreo-section');
const openQuotation = open('lvq-pg-vantreo-quotation');

export const shared = partnerPages(health, 'vantreo', health.getSummaryDocumentsSiteCatalyst);

export const landing = menuPage({
  titleFrom: health.name,
  entry: call(health.getVantreo, { shown: enter, error: open('lvq-pg-vantreo-unavailable') }),
  intro: health.words,
  rows: [
    ways(health.lastQuotation, openQuotation, { when: health.hasQuotation }),
    ...shared.plan,
    section({}, [
      ways(health.benefits, tell(health.chooseSection, { then: openSection })),
      way(
        text.Btn_Illustration,
        tagged(health.getIllustrativeSiteCatalyst, tell(health.chooseIllustration, { then: openSection })),
        { icon: 'c-calculator' },
      ),
    ]),
    heading(partnerText.Hdr_More),
    section({}, [
      ways(health.sections, tell(health.chooseSection, { then: openSection })),
      way(partnerText.Hdr_Documents, open('lvq-pg-vantreo-documents')),
      way(partnerText.Hdr_Questions, open('lvq-pg-vantreo-questions')),
      way(text.Lnk_PersonalData, tagged(health.getPiDataSiteCatalyst, tell(health.openPrivacy))),
    ]),
    way(partnerText.Btn_Talk, tell(health.openTalk), { icon: 'c-phone' }),
  ],
  footer: [partnerText.Btn_Quote, tagged(health.getButtonvantreoSiteCatalyst, open('lvq-pg-vantreo-quote'))],
});

export const quote = confirmSheet({
  title: text.Hdr_Quote,
  tag: health.getPersonalisedQuoteSiteCatalyst,
  entry: onlyIf(health.isOpen, start),
  intro: text.Txt_Quote,
  blocks: [
    way(text.Lnk_BankPrivacy, tell(health.openPrivacy), { icon: 'c-document' }),
    way(text.Lnk_InsurerPrivacy, tell(health.openInsurerPrivacy), { icon: 'c-document' }),
  ],
  confirm: [
    text.Btn_Proceed,
    call(health.getQuotation, {
      quoted: openQuotation,
      refused: open('lvq-pg-vantreo-refused'),
      unknown: start,
    }),
  ],
});

export const quotation = resultPage({
  title: text.Hdr_Quotation,
  entry: onlyIf(health.hasQuotation, start),
  message: text.Txt_Quotation,
  details: health.quotation,
  done: [text.Btn_Done, start],
  also: [partnerText.Btn_Talk, tell(health.openTalk)],
});
