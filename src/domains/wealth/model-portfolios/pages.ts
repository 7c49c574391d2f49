import {
  block,
  button,
  call,
  chips,
  enter,
  errorSheet,
  menuPage,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { obstacleText, portfolioText as text, relationshipText, resultText } from './page-texts';

const portfolio = provider('MutualFundPortfolio');
const start = open('lvq-pg-mutualfundportfolio-200');

export const relationships = menuPage({
  title: relationshipText.Hdr_Page,
  entry: call(portfolio.findRelationships, {
    found: enter,
    error: open('lvq-pg-mutualfundportfolio-unavailable'),
  }),
  intro: relationshipText.Txt_Choose,
  rows: [
    ways(
      portfolio.relationshipRows,
      call(portfolio.checkRiskProfileFlow, {
        found: open('lvq-pg-mutualfundportfolio-300'),
        LinkOutRiskProfile: toScreen('KRQINVESTMENTPROFILE', portfolio.chosenRelationship),
        LinkOutKE: toScreen('PRODUCTKNOWLEDGE'),
        noOrders: open('lvq-pg-mutualfundportfolio-noorders'),
        refused: open('lvq-pg-mutualfundportfolio-unsuited'),
        error: open('lvq-pg-mutualfundportfolio-failed'),
      }),
    ),
  ],
});

export const unavailable = unavailablePage({ title: relationshipText.Hdr_Page, start });

export const failed = errorSheet({
  title: relationshipText.Hdr_Page,
  message: relationshipText.Err_Recommendation,
});

export const noOrders = errorSheet({
  title: obstacleText.Txt_NoOrders_Title,
  also: [obstacleText.Btn_Contact, toScreen('GETINTOUCH')],
});

export const unsuited = errorSheet({
  title: resultText.Txt_RecommendationFailed_Title,
  blocks: [way(resultText.Btn_ReviewIRP, toScreen('KRQINVESTMENTPROFILE', portfolio.chosenRelationship))],
  also: [obstacleText.Btn_MoneyMarket, toScreen('COFFREL')],
});

const goOn = toScreen('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO');

export const recommendation = page({
  title: text.Hdr_Recommended,
  entry: onlyIf(portfolio.hasPortfolio, start),
  blocks: [
    chips(text.Lbl_Tabs, portfolio.portfolios, tell(portfolio.onSelectPortfolio)),
    block('v2-label-doughnut-chart', { from: portfolio.doughnut }),
    paragraph(portfolio.returns),
    ways(portfolio.fundRows, tell(portfolio.openFund)),
    way(text.Btn_Modify, tell(portfolio.changePortfolio, { then: goOn }), { icon: 'c-settings' }),
  ],
  footer: [button(text.Btn_Start, tell(portfolio.setRecommendResponseAndFlagToR47, { then: goOn }))],
});
