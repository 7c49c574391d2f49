import {
  accordion,
  button,
  call,
  details,
  errorSheet,
  heading,
  note,
  onlyIf,
  open,
  page,
  provider,
  section,
  stay,
  tell,
  toScreen,
  ways,
} from '#lumora/builders';
import { openedText, recapText, tradeText } from './page-texts';

const portfolio = provider('MutualFundPortfolio');
const recommended = provider('RecommendedPortfolio');
const chosen = provider('PortfolioRecap');
const start = open('lvq-pg-mutualfundportfolio-200');
const hasPortfolio = onlyIf(recommended.hasPortfolio, start);
const goOn = toScreen('KRQ-MUTUAL-FUND-PORTFOLIO-INTRO');

/** What he has chosen, with all that there is to read of it. */
export const recap = page({
  title: recapText.Hdr_Recap,
  entry: hasPortfolio,
  blocks: [
    section({}, [details(chosen.getPreprocessFundList)]),
    heading(chosen.getMutualFundAccountOpening220HeaderText, { when: chosen.lacksAccount }),
    note(openedText.Txt_OpensOne, { when: chosen.lacksAccount }),
    ways(chosen.getMutualFundAccountOpening200ImpInfoText, tell(portfolio.openDocument), {
      when: chosen.lacksAccount,
    }),
    section({}, [
      accordion({ from: chosen.getPreconfirmDocument }, ({ head }) => [head('v2-label-icon-group', {})]),
      ways(
        chosen.getUserEmailMessage,
        call(chosen.sendDocumentToMail, {
          sent: stay,
          refused: open('lvq-pg-mutualfundportfolio-600-notsent'),
          unknown: stay,
        }),
      ),
    ]),
  ],
  footer: [button(recapText.Btn_Amounts, tell(chosen.setRecommendResponseAndFlagToR47, { then: goOn }))],
});

/** Below their heading. */
export const recapDocuments = page({
  entry: hasPortfolio,
  blocks: [ways(chosen.getFundPreconfirmFunList, tell(portfolio.openDocument))],
});

export const notSent = errorSheet({ title: recapText.Hdr_NotSent });

export const noLocalAccount = errorSheet({
  title: tradeText.Hdr_NoLocalAccount,
  message: chosen.getMutualFundSettlementAccountSelector300HeaderText,
});
