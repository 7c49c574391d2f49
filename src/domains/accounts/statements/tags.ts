import type { Tag } from '#core/analytics/analytics-engine';
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { LumoraRules } from '#core/stores/global-config';
import { lookUp } from '#base/words';
import type { StatementRelationship } from './relationship';

declare module '#core/stores/global-config' {
  interface LumoraRules {
    /** "orlavineAccount": the product is a credit line, whatever its statements are called. */
    loansProducts?: {
      readonly config?: readonly { readonly productType: string; readonly apiResponseWrapper?: string }[];
    };
  }
}

/** Statements count as a credit line's where the market's rules say that their product is one. */
export function asProduct(
  relationship: StatementRelationship,
  productType: string | undefined,
  { loansProducts }: LumoraRules,
): StatementRelationship {
  const product = loansProducts?.config?.find((one) => one.productType === productType);
  return product?.apiResponseWrapper === 'orlavineAccount'
    ? { ...relationship, stmtType: 'OV' }
    : relationship;
}

const page = 'Profile & Settings|Accessing eStatements|eStatements';
export const monthsPage = `${page}|monthSelected`;

/** Cards that are credit lines, by the codes of their products. */
const creditLines = ['15', '320'];

const kindOf = ({ stmtType, productCode = '' }: StatementRelationship) =>
  stmtType === 'CC' && creditLines.includes(productCode) ? 'creditLine' : stmtType;

/** What the statements are of, in the words of the bank's analytics. */
function productOf(relationship: StatementRelationship) {
  const { relationShipHeader } = relationship;
  const products = {
    CC: ['Credit Card', 'Cards', relationShipHeader],
    VS: ['Credit Card', 'Cards', relationShipHeader],
    creditLine: ['Unsecured Lending', 'Lending', relationShipHeader],
    OV: ['Unsecured Lending', 'Lending', 'Orlavine'],
  };
  const other = ['CASA Checking', 'Retail', relationShipHeader];
  const [product_type, product_category, product_sub_category] = lookUp(
    products,
    kindOf(relationship),
    other,
  );
  return { product_type, product_category, product_sub_category };
}

const sites = { CC: 'Credit Card', VS: 'Credit Card', creditLine: 'Orlavine Card', OV: 'Orlavine Card' };

/** What the statements are of, and on which site, as design-system pages tell analytics. */
export const siteOf = (relationship: StatementRelationship) => ({
  site_name: lookUp(sites, kindOf(relationship), 'Banking'),
  ...productOf(relationship),
});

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
    action(page, relationship, `Selected Statement:${relationship.stmtType ?? ''}`),
  doDownloadPDF: (relationship: StatementRelationship, month: string) =>
    action(monthsPage, relationship, `Selected Month:${month}`),
};

/** @param dashboardName the customer's, by `CommonService`. */
export function statementView(
  dashboardName: string,
  kind: 'Card Statement' | 'Banking Statement',
  relationship?: StatementRelationship,
): SiteCatalystData {
  const dashboard = `MobileApp|Lumora|${dashboardName}`;
  return {
    overwriteData: {
      pageName: `${dashboard}|Statement details`,
      site_section1: 'MobileApp|',
      site_section2: 'MobileApp|Lumora|',
      site_section3: dashboard,
      pagecat: 'wesl content page',
      dynamic_content_appr: `Statement Details: ${kind}`,
      page_type: 'bottom drawer',
      ...(relationship && siteOf(relationship)),
    },
  };
}
