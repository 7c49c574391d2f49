import {
  accordion,
  block,
  button,
  call,
  chips,
  details,
  enter,
  errorSheet,
  fixed,
  heading,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  section,
  stay,
  tabs,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { taps } from './page-tags';
import {
  introText,
  obstacleText,
  openedText,
  portfolioText as text,
  recapText,
  relationshipText,
  resultText,
  tradeText,
} from './page-texts';

const portfolio = provider('MutualFundPortfolio');
const start = open('lvq-pg-mutualfundportfolio-200');

export const relationships = menuPage({
  title: relationshipText.Hdr_Page,
  entry: call(portfolio.findRelationships, {
    found: enter,
    error: open('lvq-pg-mutualfundportfolio-unavailable'),
  }),
  intro: portfolio.choiceText,
  rows: [
    ways(
      portfolio.relationshipRows,
      call(portfolio.checkRiskProfileFlow, {
        found: open('lvq-pg-mutualfundportfolio-300'),
        LinkOutRiskProfile: toScreen('KRQINVESTMENTPROFILE', portfolio.chosenRelationship),
        LinkOutKE: toScreen('PRODUCTKNOWLEDGE'),
        LinkOutCKA: toScreen('CKA'),
        noOrders: open('lvq-pg-mutualfundportfolio-noorders'),
        refused: open('lvq-pg-mutualfundportfolio-unsuited'),
        error: open('lvq-pg-mutualfundportfolio-failed'),
      }),
    ),
    heading(introText.Hdr_Documents),
    section({}, [
      ways(portfolio.getMutualFundPortfolioPDF, tagged(taps.document, tell(portfolio.openDocument))),
    ]),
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
  blocks: [
    way(
      resultText.Btn_ReviewIRP,
      tagged(taps.riskProfile, toScreen('KRQINVESTMENTPROFILE', portfolio.chosenRelationship)),
    ),
  ],
  also: [obstacleText.Btn_MoneyMarket, toScreen('COFFREL')],
});

const goOn = toScreen('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO');

export const recommendation = page({
  titleFrom: portfolio.getMutualFundPortfolio300HeaderText,
  entry: onlyIf(portfolio.hasPortfolio, start),
  blocks: [
    chips(
      text.Lbl_Tabs,
      portfolio.portfolios,
      call(portfolio.onSelectPortfolio, {
        chosen: stay,
        getRecommendationListFailed: open('lvq-pg-mutualfundportfolio-300-failed'),
      }),
    ),
    block('v2-label-doughnut-chart', { from: portfolio.doughnut }),
    paragraph(portfolio.returns),
    tabs({
      from: fixed([
        { title: tradeText.Txt_Portfolio_Funds, item: { layoutId: 'lvq-pg-mutualfundportfolio-300-funds' } },
        {
          title: tradeText.Txt_Portfolio_Exposure,
          item: { layoutId: 'lvq-pg-mutualfundportfolio-300-exposure' },
        },
        {
          title: tradeText.Txt_Portfolio_Documents,
          item: { layoutId: 'lvq-pg-mutualfundportfolio-300-documents' },
        },
      ]),
    }),
    heading(text.Btn_Modify),
    section({}, [ways(portfolio.getModifySelectionText, tell(portfolio.changePortfolio, { then: goOn }))]),
    way(
      text.Btn_Search,
      tagged(taps.singleFunds, tell(portfolio.keepPortfolio, { then: toScreen('KRQMUTUALFUNDSEARCH') })),
      { icon: 'c-search' },
    ),
  ],
  footer: [
    button(
      text.Btn_Start,
      call(portfolio.settlementAccountCurrencyCodeCheck, {
        meetCurrencyCodeSuccess: open('lvq-pg-mutualfundportfolio-600'),
        meetCurrencyCodeFailed: open('lvq-pg-mutualfundportfolio-noaccount'),
      }),
    ),
  ],
});

export const notChosen = errorSheet({ title: text.Err_Alternative });

const hasPortfolio = onlyIf(portfolio.hasPortfolio, start);

export const funds = page({
  entry: hasPortfolio,
  blocks: [ways(portfolio.fundRows, tell(portfolio.openFund))],
});

export const exposure = page({
  entry: hasPortfolio,
  blocks: [block('v2-label-doughnut-chart', { from: portfolio.exposure })],
});

export const documents = page({
  entry: hasPortfolio,
  blocks: [ways(portfolio.documents, tell(portfolio.openDocument))],
});

/** What he has chosen, with all that there is to read of it. */
export const recap = page({
  title: recapText.Hdr_Recap,
  entry: hasPortfolio,
  blocks: [
    section({}, [details(portfolio.getPreprocessFundList)]),
    heading(portfolio.getMutualFundAccountOpening220HeaderText, { when: portfolio.lacksAccount }),
    note(openedText.Txt_OpensOne, { when: portfolio.lacksAccount }),
    ways(portfolio.getMutualFundAccountOpening200ImpInfoText, tell(portfolio.openDocument), {
      when: portfolio.lacksAccount,
    }),
    section({}, [
      accordion({ from: portfolio.getPreconfirmDocument }, ({ head }) => [head('v2-label-icon-group', {})]),
      ways(
        portfolio.getUserEmailMessage,
        call(portfolio.sendDocumentToMail, {
          sent: stay,
          refused: open('lvq-pg-mutualfundportfolio-600-notsent'),
          unknown: stay,
        }),
      ),
    ]),
  ],
  footer: [button(recapText.Btn_Amounts, tell(portfolio.setRecommendResponseAndFlagToR47, { then: goOn }))],
});

/** Below their heading. */
export const recapDocuments = page({
  entry: hasPortfolio,
  blocks: [ways(portfolio.getFundPreconfirmFunList, tell(portfolio.openDocument))],
});

export const notSent = errorSheet({ title: recapText.Hdr_NotSent });

export const noLocalAccount = errorSheet({
  title: tradeText.Hdr_NoLocalAccount,
  message: portfolio.getMutualFundSettlementAccountSelector300HeaderText,
});
