import type { Tag } from '#core/analytics/analytics-engine';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { CustomerProfile } from '#core/stores/customer-profile';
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

/** The pages of one statement, by the dashboard from which the customer comes to them. */
export function statementPages(profile: CustomerProfile | undefined) {
  const dashboard = `MobileApp|Lumora|${profile?.isCardOnlyAcc ? 'Card Only' : 'QJV'} Dashboard`;
  return { dashboard, details: `${dashboard}|Statement details` };
}

export function statementView(
  profile: CustomerProfile | undefined,
  kind: 'Card Statement' | 'Banking Statement',
  relationship?: StatementRelationship,
): SiteCatalystData {
  const { dashboard, details } = statementPages(profile);
  return {
    overwriteData: {
      pageName: details,
      site_section1: 'MobileApp|',
      site_section2: 'MobileApp|Lumora|',
      site_section3: dashboard,
      pagecat: 'wesl content page',
      dynamic_content_appr: `Statement Details: ${kind}`,
      page_type: 'bottom drawer',
      ...(relationship && productOf(relationship)),
    },
  };
}
