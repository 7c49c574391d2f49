/*
 * Declares the pages on which a customer looks over the recommended portfolio, swaps it for a less
 * risky one, or moves on to change or buy it. The pages hold no state: texts, charts and rows come
 * from the recommended provider, and taps go back to it. Each page() has hasPortfolio as its
 * entry, since its content is read from the chosen portfolio.
 */
import {
  block,
  button,
  call,
  chips,
  errorSheet,
  fixed,
  heading,
  open,
  page,
  paragraph,
  section,
  stay,
  tabs,
  tagged,
  tell,
  toScreen,
  way,
  ways,
} from '#lumora/builders';
import { goOn, hasPortfolio, portfolio, recap, recommended } from './page-steps';
import { taps } from './page-tags';
import { portfolioText as text, tradeText } from './page-texts';

/**
 * The keys in the outcome maps have to match the strings that the called method returns:
 * onSelectPortfolio gives "chosen", which stays here, or "getRecommendationListFailed", which
 * opens the sheet. In the footer, the currency check of the settlement account picks the next
 * layout in the same way.
 */
export const recommendation = page({
  titleFrom: recommended.getMutualFundPortfolio300HeaderText,
  entry: hasPortfolio,
  blocks: [
    chips(
      text.Lbl_Tabs,
      recommended.portfolios,
      call(recommended.onSelectPortfolio, {
        chosen: stay,
        getRecommendationListFailed: open('lvq-pg-mutualfundportfolio-300-failed'),
      }),
    ),
    block('v2-label-doughnut-chart', { from: recommended.doughnut }),
    paragraph(recommended.returns),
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
    section({}, [
      ways(recommended.getModifySelectionText, tell(recommended.changePortfolio, { then: goOn })),
    ]),
    way(
      text.Btn_Search,
      tagged(taps.singleFunds, tell(recommended.keepPortfolio, { then: toScreen('KRQMUTUALFUNDSEARCH') })),
      { icon: 'c-search' },
    ),
  ],
  footer: [
    button(
      text.Btn_Start,
      call(recap.settlementAccountCurrencyCodeCheck, {
        meetCurrencyCodeSuccess: open('lvq-pg-mutualfundportfolio-600'),
        meetCurrencyCodeFailed: open('lvq-pg-mutualfundportfolio-noaccount'),
      }),
    ),
  ],
});

export const notChosen = errorSheet({ title: text.Err_Alternative });

/**
 * Each row carries its whole fund as payload, from which openFund takes the fundCode.
 */
export const funds = page({
  entry: hasPortfolio,
  blocks: [ways(recommended.fundRows, tell(recommended.openFund))],
});

export const exposure = page({
  entry: hasPortfolio,
  blocks: [block('v2-label-doughnut-chart', { from: recommended.exposure })],
});

export const documents = page({
  entry: hasPortfolio,
  blocks: [ways(recommended.documents, tell(portfolio.openDocument))],
});
