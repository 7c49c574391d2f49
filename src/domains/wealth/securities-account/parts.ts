/** What the pages share on which an account is opened, and those on which markets are added to one. */
import { block, heading, into, open, provider, section, tell, ways } from '#lumora/builders';

const securities = provider('SecuritiesAccountOpening');

/** Who invests. */
export const investorChoice = (question: string, placing?: Parameters<typeof heading>[1]) => [
  heading(question, placing),
  block('v2-option-picker', {
    ...placing,
    from: into('options', securities.investorOptions),
    on: { itemClicked: tell(securities.chooseInvestor) },
  }),
];

/** On which markets. */
export const marketChoice = (question: string) => [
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
