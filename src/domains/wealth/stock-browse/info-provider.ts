import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { infoText } from './texts';

interface Place {
  readonly title: string;
  readonly url: string;
}

/** To what an entry leads. */
type InfoEntry = 'accountInfo' | 'tradeStatus' | 'faq' | 'glossary' | 'videos' | 'promotions' | 'notices';

/** What customers can read about dealing in shares. All of it stands in the content. */
export class StockInfoFdm extends LumoraProviderBase {
  private readonly text = this.texts(infoText);

  getInfocenterDetail = () =>
    this.text['lvq-pg-infoCenter-item-list'].map(({ value: title, icon: imageIcon, payload }) => ({
      ...{ title, imageIcon },
      payload: payload as InfoEntry,
    }));

  chooseEntry = ({ payload }: Tap<InfoEntry>) => payload;

  private linesOf = (imageIcon: string, places: readonly Place[]) =>
    places.map((place) => ({ title: place.title, imageIcon, payload: place }));

  getPromotionsCurrentLink = () => this.linesOf('c-offer', this.text.InfoCenter_Promotions_CurrentLink);
  getPromotionsOtherLink = () => this.linesOf('c-external', this.text.InfoCenter_Promotions_OtherLink);
  getHowtoVideosTxt = () => this.linesOf('c-play', this.text.HowToVideosContent);

  openLink({ payload: { url } }: Tap<Place>): void {
    this.commonService.openInBrowser(url);
  }

  questions = () => this.text.Questions;

  glossary = () => this.text.Glossary.map(({ term, meaning }) => ({ question: term, answer: meaning }));

  getImportantNotice = () =>
    this.text.ImportantNoticeContent.map(({ title: textValue, value: desc }) => ({ textValue, desc }));
}
