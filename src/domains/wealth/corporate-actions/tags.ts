/** What the bank's analytics hear of corporate actions. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import { dataLayer } from '#lumora/builders';
import type { EntitlementDetails, EntitlementDocument, SecurityType } from './records';

/**
 * The keys are what callers pass; the values end the page name that is reported. Changing a value
 * changes what the analytics receive, while callers stay as they are.
 */
const names = {
  select: 'select corporate action',
  landing: 'corporate action',
  details: 'corporate action:details',
  modify: 'corporate action:modify',
  remarks: 'corporate action:modify:remarks',
  success: 'corporate action:confirmed',
} as const;

interface Seen {
  readonly type?: SecurityType;
  readonly tab: 'Pending' | 'Replied';
  readonly entitlement?: Pick<EntitlementDetails, 'isinCode'>;
  readonly user: { readonly customerType?: string; readonly cCSID?: string };
}

type Page = Parameters<typeof dataLayer>[1];

/**
 * For 'modify' the page name ends in `lumora:corporate action:modify`. `{{country}}` has no dollar
 * sign, so it goes to `dataLayer` as it stands and isn't filled in here. The tab 'Pending' becomes
 * the flow step 'pending'.
 */
const tag = (
  page: keyof typeof names,
  { type, tab, entitlement, user }: Seen,
  event?: Page['event'],
): SiteCatalystData =>
  dataLayer(
    `{{country}}:post-login:lumora:${names[page]}`,
    {
      pageCategory: 'post-login other pages',
      product: {
        productFamily: 'investment',
        productType: type?.toLowerCase(),
        productSubCategory: entitlement?.isinCode,
      },
      user,
      event,
    },
    { application: { journeyName: 'corporate action', flowStep: tab.toLowerCase() } },
  );

export const shown = (page: keyof typeof names, seen: Seen): SiteCatalystData => tag(page, seen);

/**
 * Opening a document is reported as a click on the details page, so the page is fixed and the
 * event carries the document's name in small letters.
 */
export const documentOpened = ({ documentName }: EntitlementDocument, seen: Seen): SiteCatalystData =>
  tag('details', seen, ['interaction', 'click', `documents viewed:${documentName.toLowerCase()}`]);
