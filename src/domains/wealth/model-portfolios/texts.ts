import { combineLatest, map } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import texts from './texts/mutualfundportfolio.en.json';

const content = texts.MutualFundPortfolio;

export type Texts = typeof content;

/** The texts of one screen, for a component that is being made. */
export const loadTexts = screenTextsOf('mutualfundportfolio', 'MutualFundPortfolio', content);

/** Of the portfolio itself. Digital wealth and the standard way have pages of their own, which share some keys. */
export const loadPortfolioTexts = (isKrq: boolean) =>
  combineLatest([
    loadTexts('eMFPortfolioTrade_220_krq'),
    loadTexts('eMutualFundPortfolio300'),
    loadTexts('eMFP_trade_300'),
  ]).pipe(
    map(([krq, kinds, standard]) =>
      isKrq ? { ...standard, ...krq, ...kinds } : { ...krq, ...kinds, ...standard },
    ),
  );

/** Why no portfolio suits a customer, and what he can do about it. */
export const loadSuitabilityTexts = (isKrq: boolean) =>
  combineLatest([
    loadTexts('suitability'),
    loadTexts('eMFP_trade_170'),
    loadTexts('eMFPortfolioTrade_170_krq'),
    loadTexts('eMFP_trade_400'),
    loadTexts('eMFPortfolioTradeIRP1Handling_25'),
    loadTexts('eMFPortfolioRecommendation_100_krq'),
  ]).pipe(
    map(([own, standard, krq, drawer, profile, unsuited]) => ({
      ...own,
      ...(isKrq ? { ...standard, ...krq } : { ...krq, ...standard }),
      ...drawer,
      ...profile,
      ...unsuited,
    })),
  );

const namesOfObstacles = {
  NO_ORDERS: { title: 'Txt_NoOrders_Title', text: 'Txt_NoOrders_Text', review: 'Btn_Contact' },
  NO_RISK_PROFILE: { title: 'Txt_NoProfile_Title', text: 'Txt_NoProfile_Text', review: 'Btn_CompleteIRP' },
} as const;

/** How the texts call what stands against a portfolio. */
export const namesOfResults = {
  krq: {
    ...namesOfObstacles,
    'K&ECheckFailed': { title: 'Txt_KECheck_Title', text: 'Txt_KECheck_Text', review: 'Btn_ReviewKE' },
    P2PCheckFailed: { title: 'Txt_P2PCheck_Title', text: 'Txt_P2PCheck_Text', review: 'Btn_ReviewIRP' },
    TenorCheckFailed: { title: 'Txt_TenorCheck_Title', text: 'Txt_TenorCheck_Text', review: 'Btn_ReviewIRP' },
  },
  standard: {
    ...namesOfObstacles,
    'K&ECheckFailed': {
      title: 'Txt_RecommendationFailed_Title',
      text: 'Txt_KEFailed_Text',
      review: 'Btn_ReviewKE',
    },
    P2PCheckFailed: {
      title: 'Txt_RecommendationFailed_Title',
      text: 'Txt_P2PFailed_Text',
      review: 'Btn_ReviewIRP',
    },
    TenorCheckFailed: {
      title: 'Txt_RecommendationFailed_Title',
      text: 'Txt_TenorFailed_Text',
      review: 'Btn_ReviewIRP',
    },
  },
} as const;

/** How they call the kinds of portfolios. */
export const namesOfKinds = {
  own: 'Txt_mfPortfolio_New',
  income: 'Txt_PortfolioType_Income',
  growth: 'Txt_PortfolioType_Growth',
  both: 'Txt_PortfolioType_IncomeGrowth',
} as const;
