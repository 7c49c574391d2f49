import {
  back,
  block,
  faqPage,
  heading,
  menuPage,
  open,
  page,
  provider,
  section,
  tagged,
  tell,
  toScreen,
  way,
  ways,
} from '#lumora/builders';
import { infoCenterLeft, shown } from './tags';
import { infoText as text } from './texts';

const info = provider('StockInfo');

export const infoCenter = menuPage({
  title: text.Hdr_InfoCenter,
  tag: shown.infoCenter,
  rows: [
    section({}, [
      way(text.Btn_AccountInfo, toScreen('EBRKACCOUNTINFO'), { icon: 'c-statement' }),
      way(text.Btn_TradeStatus, open('LVQ_STOCKSERVICES_TRADESTATUS'), { icon: 'c-history' }),
      way(text.Hdr_InfoCenter_FAQ, open('lvq-pg-infoCenter-faq'), { icon: 'c-question' }),
      way(text.Hdr_InfoCenter_Glossary, open('lvq-pg-infoCenter-glossary'), { icon: 'c-idea' }),
      way(text.Hdr_InfoCenter_HowToVideos, open('lvq-pg-infoCenter-videos'), { icon: 'c-play' }),
      way(text.Hdr_InfoCenter_Promotions, open('lvq-pg-infoCenter-promotions'), { icon: 'c-offer' }),
      way(text.Hdr_InfoCenter_ImportantNotice, open('lvq-pg-infoCenter-notices'), { icon: 'c-warning' }),
    ]),
  ],
  onBack: tagged(infoCenterLeft, back),
});

export const promotions = menuPage({
  title: text.Hdr_InfoCenter_Promotions,
  rows: [
    heading(text.Txt_InfoCenter_Promotions_Current_Title),
    ways(info.getPromotionsCurrentLink, tell(info.openLink)),
    heading(text.Txt_InfoCenter_Promotions_Other_Title),
    ways(info.getPromotionsOtherLink, tell(info.openLink)),
  ],
});

export const videos = menuPage({
  title: text.Hdr_InfoCenter_HowToVideos,
  tag: shown.videos,
  rows: [ways(info.getHowtoVideosTxt, tell(info.openLink))],
});

export const faq = faqPage({
  title: text.Hdr_InfoCenter_FAQ,
  tag: shown.faq,
  questions: info.questions,
});

export const glossary = faqPage({ title: text.Hdr_InfoCenter_Glossary, questions: info.glossary });

export const notices = page({
  title: text.Hdr_InfoCenter_ImportantNotice,
  tag: shown.notices,
  blocks: [
    block('v2-label-icon-group', {
      from: info.getImportantNotice,
      set: { textValueVariation: 'base-strong' },
    }),
  ],
});
