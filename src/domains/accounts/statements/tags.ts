import type { Tag } from '#core/analytics/analytics-engine';
import type { StatementRelationship } from './relationship';

const page = 'Profile & Settings|Accessing eStatements|eStatements';

/** What the statements are of, in the words of the bank's analytics. */
function productOf({ stmtType, relationShipHeader }: StatementRelationship) {
  const [product_type, product_category, product_sub_category] = {
    BS: ['CASA Checking', 'Retail', relationShipHeader],
    CS: ['CASA Checking', 'Retail', relationShipHeader],
    CC: ['Credit Card', 'Cards', relationShipHeader],
    VS: ['Credit Card', 'Cards', relationShipHeader],
    OV: ['Unsecured Lending', 'Lending', 'Orlavine'],
  }[stmtType];
  return { product_type, product_category, product_sub_category };
}

const action = (evarPageName: string, relationship: StatementRelationship, inter: string): [Tag, string] => [
  { evarPageName, ...productOf(relationship), page_inter: `${inter} Link|Middle` },
  `${inter} Link|Clicked`,
];

export const tags = {
  /** Only where closed cards are offered. */
  closedCardLoad: {
    pageEvent: `MobileApp|${page}`,
    pageName: `MobileApp|${page}`,
    pagecat: 'wesl account services',
    flow_name: 'View eStatements',
  } satisfies Tag,
  selectedStatement: (relationship: StatementRelationship) =>
    action(page, relationship, `Selected Statement:${relationship.stmtType}`),
  doDownloadPDF: (relationship: StatementRelationship, month: string) =>
    action(`${page}|monthSelected`, relationship, `Selected Month:${month}`),
};
