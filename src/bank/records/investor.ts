import { amount, flag, loose, maybe, number, text, word } from '../fields';

/** The risk profile that holds. */
export const existingRiskProfile = {
  /** From 1, the most careful, to 6. */
  riskRating: loose,
  riskRatingDescription: text,
  profileDate: text,
  expiryDate: text,
  /** How often it is updated today and this month, with the update that may follow. */
  daySessionProfileCount: number,
  daySessionProfileCountLimit: number,
  daySessionProfileFrequency: number,
  daySessionProfileFrequencyLimit: number,
};

/** What an investor has told of himself. */
export const investorDetails = {
  /** By the app's code of a country: he lives or pays taxes there. */
  customerDetail: maybe({ '*': loose }),
  personalDetails: maybe({
    education: maybe(text),
    educationText: maybe(text),
    employmentStatus: maybe(text),
    employer: maybe(text),
    position: maybe(text),
    /** In which he has worked there. */
    years: maybe(text),
    business: maybe(text),
    businessEntity: maybe(text),
    businessText: maybe(text),
    /** Of his business, in a year. */
    turnover: maybe(amount),
    /** What he did before, and where. */
    occupation: maybe(text),
    previousBusiness: maybe(text),
    /** What he does, where no status names it. */
    workText: maybe(text),
  }),
  /** Both in his own words. */
  mainSourceOfIncome: maybe(text),
  otherSourceOfIncomeDescription: maybe(text),
  /** In the market's money. */
  financialDetails: maybe({
    grossAnnualIncome: maybe(amount),
    annualExpenses: maybe(amount),
    cashShortTerm: maybe(amount),
    otherSavings: maybe(amount),
    personalLoans: maybe(amount),
    mortgageLoans: maybe(amount),
    investments: maybe(amount),
    creditCards: maybe(amount),
    loansOnFinancialAssets: maybe(amount),
    realEstate: maybe(amount),
    otherLoans: maybe(amount),
  }),
  /** How much he has traded online in a year. */
  volumeOnline: maybe(text),
};

/** What he knows of a kind of product. */
export const productKnowledge = {
  productCategory: text,
  knowledgeFlag: flag,
  sourceOfKnowledge: maybe(text),
  /** Where he knows it from in his own words. */
  otherSourceOfKnowledge: maybe(text),
  noOfTransaction: maybe(text),
};

/** What the bank still needs of who has opened an account: the US tax form, his tax residence, his proof of identity. */
export const pendingDocuments = [word('W8BEN', 'CRS', 'PASSPORT')];
