import { map, type Observable } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

interface CardFace {
  /** The card's name. */
  readonly text: string;
  /** Of its image. */
  readonly id: string;
}

/** What the market's digital debit cards look like: the page "flashDcDigitalCard" of the texts. */
export interface CardFaces {
  readonly [face: `cardface_${string}`]: CardFace | undefined;
  /** The name of a card whose face has none. */
  readonly Txt_CArdsDashboard_CArdName: string;
  /** Those that customers find among their cards, where the market lists them. */
  readonly cardfaceArray?: readonly { readonly id: string }[];
}

const load = textsOf('postlogin', content);

/** For a component or service that is being made. */
export const loadCardFaces = (): Observable<CardFaces> => load('flashDcDigitalCard');

/** The logo codes of credit cards that are white. For a component that is being made. */
export const loadWhiteLogos = (): Observable<readonly string[]> =>
  load('Settings100').pipe(map(({ WhiteCardLogoList }) => WhiteCardLogoList));

/** Nothing for a face without a name of its own. */
export const faceOf = (faces: CardFaces, cardFace = ''): CardFace | undefined =>
  faces[`cardface_${cardFace}`];
