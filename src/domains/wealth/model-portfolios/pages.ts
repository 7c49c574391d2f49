/*
 * Declares the page on which the customer picks a relationship, and the page and sheets for the
 * cases in which he can't go on. Choosing a row runs checkRiskProfileFlow, and the name of its
 * outcome decides what follows: the next page, another screen, or a page that tells him why not.
 */
import {
  call,
  enter,
  errorSheet,
  heading,
  menuPage,
  open,
  section,
  tagged,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { portfolio, start } from './page-steps';
import { taps } from './page-tags';
import { introText, obstacleText, relationshipText, resultText } from './page-texts';

/**
 * The keys under each call are the outcomes it can end in, so they have to keep the provider's
 * spelling, capitals included.
 */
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

/**
 * The button leads to the same screen, with the same chosen relationship, as the outcome
 * LinkOutRiskProfile above, but it also carries a tag.
 */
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
