import { amount, id, loose, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What the bank sends statements for: an account or card, or several together. */
const relationship = {
  id,
  /**
   * "BS": the accounts that the customer holds alone, or with the same people. "CS": all that he has. "CC": a credit
   * card. "VS": all of his cards. "OV": a credit line.
   */
  stmtType: word('BS', 'CS', 'CC', 'VS', 'OV'),
  /** Of a card: "15" and "320" are credit lines. */
  productCode: text,
  relationShipHeader: text,
  relationShipName: text,
  /** The header as screen readers should say it. */
  RelationshipNumA11Y: text,
  isClosed: loose,
};

const statement = {
  statementId: id,
  statementDate: text,
  /** "PDF_NOT_AVL_ON_DEMAND": the document can't be had. */
  statementOnDemandStatus: text,
};

export const eStatements = {
  /** All that the customer gets statements for. */
  'eStatements/relationships': { reply: { relationships: [relationship] } },

  /** The statements that there are: of a relationship, or of an account or card. A parent names his child. */
  'eStatements/dates': { body: { id: text }, reply: { relationship, statements: [statement] } },

  /** What an account's latest statement comes to. */
  'eStatements/current': {
    body: { id: text },
    reply: {
      relationship,
      /** Missing: the first one is still to come. */
      current: { ...statement, currencyCode: text, openingBalance: amount, closingBalance: amount },
    },
  },

  /** Whether the customer reads the statements of his cards in the app only. */
  'eStatements/enrolment': { reply: { isStatementEnabled: loose } },

  /** A statement's document, in Base64. */
  'eStatements/statement': { body: { statementId: text }, reply: { pdfBinary: text } },
} as const satisfies ServiceRows;
