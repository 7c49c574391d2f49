import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { infoText } from './texts';

/** Its payload is an address. */
interface Place {
  readonly title: string;
  readonly imageIcon: string;
  readonly payload: string;
}

/** `image`: in place of its sign, where the market has a picture. */
interface ListItem {
  readonly value: string;
  readonly icon?: string;
  readonly image?: string;
  readonly payload: string;
}

/** To what an entry leads: a page, or a document. */
type InfoPage = 'accountInfo' | 'tradeStatus' | 'faq' | 'glossary' | 'videos' | 'promotions' | 'notices';
type InfoEntry = InfoPage | 'FeesAndCharges' | 'ServiceTermination';

/** What customers can read about dealing in shares. All of it stands in the content. */
export class StockInfoFdm extends LumoraProviderBase {
  private readonly text = this.texts(infoText);

  private get entries(): readonly ListItem[] {
    return this.text['lvq-pg-infoCenter-item-list'];
  }

  getInfocenterDetail = () =>
    this.entries
      .filter(({ payload }) => payload !== 'promotions' || this.hasCurrentOffers() || this.hasOtherOffers())
      .map(({ value: title, icon: imageIcon, image: imageSrc, payload }) => ({
        title,
        imageIcon,
        imageSrc,
        payload: payload as InfoEntry,
      }));

  chooseEntry({ payload }: Tap<InfoEntry>) {
    if (payload !== 'FeesAndCharges' && payload !== 'ServiceTermination') return payload;
    const entry = this.entries.find((one) => one.payload === payload);
    this.openPdf({ docTitle: entry?.value ?? '', docUrl: this.text[`Lbl_InfoCenter_${payload}_Link`] });
    return undefined;
  }

  getPromotionsCurrentLink = (): readonly Place[] => this.text.InfoCenter_Promotions_CurrentLink;
  getPromotionsOtherLink = (): readonly Place[] => this.text.InfoCenter_Promotions_OtherLink;
  hasCurrentOffers = () => this.getPromotionsCurrentLink().length > 0;
  hasOtherOffers = () => this.getPromotionsOtherLink().length > 0;
  getHowtoVideosTxt = (): readonly Place[] => this.text.HowToVideosContent;

  openLink({ payload: address }: Tap<string>): void {
    this.commonService.openInBrowser(address);
  }

  questions = () =>
    this.text.Questions.map(({ header: question, FAQcontent: answer }) => ({ question, answer }));

  glossary = () =>
    this.text.Glossary.flatMap(({ GlossaryContent }) =>
      GlossaryContent.map(({ title: question, value: answer }) => ({ question, answer })),
    );

  getImportantNotice = () =>
    this.text.ImportantNoticeContent.map(({ title: textValue, value: desc }) => ({ textValue, desc }));
}
