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

/** Nothing for a face without a name of its own. */
export const faceOf = (faces: CardFaces, cardFace = ''): CardFace | undefined =>
  faces[`cardface_${cardFace}`];
