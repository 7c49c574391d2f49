/** What the pages share on which an account is opened, and those on which markets are added to one. */
import { block, heading, into, open, provider, section, tell, ways } from '#lumora/builders';
import { text } from './texts';

const securities = provider('SecuritiesAccountOpening');

/** Who invests, where there is a choice, and on which markets. */
export const marketChoice = (question: string) => [
  heading(text.Lbl_Investor, { when: securities.isOneOfSeveral }),
  block('v2-option-picker', {
    from: into('options', securities.investorOptions),
    when: securities.isOneOfSeveral,
    on: { itemClicked: tell(securities.chooseInvestor) },
  }),
  heading(question, { when: securities.hasInvestor }),
  block('v2-option-picker', {
    from: into('options', securities.marketOptions),
    when: securities.hasInvestor,
    on: { itemClicked: tell(securities.toggleMarket) },
  }),
];

/** For each market the account that pays there, to be changed. */
export const payerRows = section({}, [
  ways(securities.payerRows, tell(securities.choosePayerFor, { then: open('lvq-pg-secacc-payers') })),
]);
