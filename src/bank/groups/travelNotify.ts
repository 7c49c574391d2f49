import { amount, flag, id, maybe, text } from '../fields';
import type { FormRows } from '../rows';

const place = {
  code: id,
  name: text,
  /** The bank's cards don't work there. */
  isRestricted: flag,
};

const notices = {
  notices: [
    {
      noticeId: id,
      card: { cardName: text, cardMaskedNo: text },
      travellers: [text],
      places: [place],
      startDate: text,
      /** "Open Ended", or a day. */
      endDate: text,
      budget: amount,
    },
  ],
};

/** Only the first entry counts: groups of cards that the same people hold. */
const travelNotifyList = [
  {
    cardList: [
      {
        travelCardList: [{ cardNo: id, cardName: text, cardMaskedNo: text }],
        travelNameList: [{ name: text }],
      },
    ],
  },
] as const;

/** Where and until when cards travel, in the legacy pages: four flow pages for one road. */
export const travelNotify = {
  'travelNotify/ktro_common_noForm': {
    /** The journeys of which the bank knows. */
    '': { reply: notices },
    /** Tells the bank of another. */
    confirm: {
      fields: {
        raceFlag: text,
        CardNum: text,
        CardName: text,
        /** Names, and codes of places, with a ";" between them. */
        travellers: text,
        places: text,
        startDate: text,
        endDate: text,
        budget: maybe(amount),
      },
      reply: notices,
      refuses: ['TRAVEL_DATES_CONFLICT'],
    },
    /** Takes a notice back. */
    delete: { fields: { noticeId: text }, reply: notices },
  },
  /** The cards that can travel. */
  'addCardTravelNotify/ktro_common_noForm': {
    '': {
      reply: {
        travelNotifyList,
        /** Goes back to the bank with the notice. */
        raceFlag: text,
      },
    },
  },
  /** Who can travel with this card. */
  'nameTravelNotify/ktro_common_noForm': {
    getNameTravelNotify: { fields: { CardNum: text, CardName: text }, reply: { travelNotifyList } },
  },
  'travelSelectCountry/ktro_common_noForm': {
    /** Where a card can travel: abroad and, in some markets, at home. */
    '': { reply: { countries: [place], states: [place] } },
  },
} as const satisfies FormRows;
