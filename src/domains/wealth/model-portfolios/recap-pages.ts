/*
 * Describes the recap of a chosen portfolio as data: the builders take texts, provider methods and
 * the outcomes they lead to. Both pages have `hasPortfolio` as their entry condition. What
 * concerns opening an account hangs on `lacksAccount` in each of its three blocks, so they come
 * and go together. The footer button hands the choice over before it goes on.
 */
import {
  accordion,
  button,
  call,
  details,
  errorSheet,
  heading,
  note,
  open,
  page,
  section,
  stay,
  tell,
  ways,
} from '#lumora/builders';
import { goOn, hasPortfolio, portfolio, recap } from './page-steps';
import { openedText, recapText, tradeText } from './page-texts';

/** What he has chosen, with all that there is to read of it. */
export const chosenPortfolio = page({
  title: recapText.Hdr_Recap,
  entry: hasPortfolio,
  blocks: [
    section({}, [details(recap.getPreprocessFundList)]),
    heading(recap.getMutualFundAccountOpening220HeaderText, { when: recap.lacksAccount }),
    note(openedText.Txt_OpensOne, { when: recap.lacksAccount }),
    ways(recap.getMutualFundAccountOpening200ImpInfoText, tell(portfolio.openDocument), {
      when: recap.lacksAccount,
    }),
    section({}, [
      accordion({ from: recap.getPreconfirmDocument }, ({ head }) => [head('v2-label-icon-group', {})]),
      ways(
        recap.getUserEmailMessage,
        call(recap.sendDocumentToMail, {
          sent: stay,
          refused: open('lvq-pg-mutualfundportfolio-600-notsent'),
          unknown: stay,
        }),
      ),
    ]),
  ],
  footer: [button(recapText.Btn_Amounts, tell(recap.setRecommendResponseAndFlagToR47, { then: goOn }))],
});

/** Below their heading. */
export const recapDocuments = page({
  entry: hasPortfolio,
  blocks: [ways(recap.getFundPreconfirmFunList, tell(portfolio.openDocument))],
});

/**
 * Has a title alone; no reason is set here.
 */
export const notSent = errorSheet({ title: recapText.Hdr_NotSent });

/**
 * The message is a method, since its text is filled in with the currency and the account's name.
 */
export const noLocalAccount = errorSheet({
  title: tradeText.Hdr_NoLocalAccount,
  message: recap.getMutualFundSettlementAccountSelector300HeaderText,
});
