import {
  back,
  block,
  call,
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
      ways(
        info.getInfocenterDetail,
        call(info.chooseEntry, {
          accountInfo: toScreen('EBRKACCOUNTINFO'),
          tradeStatus: open('LVQ_STOCKSERVICES_TRADESTATUS'),
          faq: open('lvq-pg-infoCenter-faq'),
          glossary: open('lvq-pg-infoCenter-glossary'),
          videos: open('lvq-pg-infoCenter-videos'),
          promotions: open('lvq-pg-infoCenter-promotions'),
          notices: open('lvq-pg-infoCenter-notices'),
        }),
      ),
    ]),
  ],
  onBack: tagged(infoCenterLeft, back),
});

export const promotions = menuPage({
  title: text.Hdr_InfoCenter_Promotions,
  rows: [
    heading(text.Txt_InfoCenter_Promotions_Current_Title, { when: info.hasCurrentOffers }),
    ways(info.getPromotionsCurrentLink, tell(info.openLink)),
    heading(text.Txt_InfoCenter_Promotions_Other_Title, { when: info.hasOtherOffers }),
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
