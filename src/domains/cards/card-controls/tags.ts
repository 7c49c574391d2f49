/** What analytics hear of these pages. */
import type { CustomerType } from '#core/market/customer-type';
import type { DebitCardState } from '#domains/cards/shared/card-state';
import { click, cta, dataLayer, pageView, withCountryCode } from '#lumora/builders';

const cta_clicks = 'Click';
export const debitCard = 'Debit Card';

export const cardType = (creditCard: object | undefined) => (creditCard ? 'Credit Card' : debitCard);

export function numberClick({ title, creditCard }: { readonly title: string; readonly creditCard?: object }) {
  const services = `MobileApp|Lumora|Cards|${title}|Services`;
  const action = creditCard ? services : withCountryCode(services);
  return cta(action, ['Show', 'Link', 'Middle'], { site_name: cardType(creditCard), cta_clicks, action });
}

interface LockableCard {
  readonly state: DebitCardState;
  readonly isAtmCard?: boolean;
}

export const lockClick = ({ state, isAtmCard }: LockableCard) =>
  click(
    withCountryCode('MobileApp|Lumora|Profile & Settings|Manage Cards & Accounts|Card Settings'),
    `${state === 'LOCK' ? 'Unlock' : 'Lock'} ${isAtmCard ? 'ATM' : 'Debit'} Card`,
  );

export const lockView = (change: 'lock' | 'unlock', { isAtmCard }: LockableCard) =>
  dataLayer(`post-login:lumora:profile and settings:manage cards:${change} card`, {
    pageCategory: 'profile and settings',
    product: {
      productFamily: 'Profile & Settings',
      productType: isAtmCard ? 'atm card' : 'debit card',
      productSubCategory: 'Manage Cards',
    },
  });

export const shopClick = (shop: string, card: Readonly<Record<'cardName' | 'cardType', string>>) =>
  cta(`MobileApp|R47|Cards|${card.cardName}`, [shop, 'Button', 'Middle'], {
    site_name: card.cardType,
    cta_clicks,
  });

/** Pages that are counted to the dashboard, which differs by type of customer. */
const onDashboard = (customerType: CustomerType = 'QJV', page: string) =>
  `MobileApp|Lumora|${customerType} Dashboard|${page}`;

const newCard = 'New Card Details';

interface NewCard {
  readonly title: string;
  readonly creditCard?: object;
}

export const newCardView = (customerType: CustomerType | undefined, { title, creditCard }: NewCard) =>
  pageView(onDashboard(customerType, newCard), {
    site_name: cardType(creditCard),
    pagecat: 'wesl account services',
    flow_name: `${cardType(creditCard)} Activation`,
    flow_step_num: newCard,
    product_name: title,
    product_category: 'Cards',
    drawer_direction: 'Bottom',
  });

const onNewCard =
  (...click: readonly [name: string, type: 'Button' | 'Link', position: 'Footer']) =>
  (customerType: CustomerType | undefined, { creditCard }: NewCard) => {
    const action = withCountryCode(onDashboard(customerType, newCard));
    return cta(action, click, { site_name: cardType(creditCard), cta_clicks, action });
  };

export const newCardClick = onNewCard('Activate to view card details', 'Button', 'Footer');
export const termsClick = onNewCard('Terms and Conditions', 'Link', 'Footer');

/** On the sheet that activates a credit card. */
export function activationClick(customerType: CustomerType | undefined, button: 'Activate' | 'Skip for now') {
  const action = onDashboard(customerType, 'Activation|Activate Physical Credit Card');
  return cta(action, [button, 'Button', 'Footer'], { site_name: 'Credit Card', cta_clicks, action });
}

const abroadClicks: Readonly<
  Record<'lock' | 'lockByDate' | 'allow' | 'update', readonly [page: string, name: string, type?: 'Link']>
> = {
  lock: ['Manage Your Card', 'Disable Overseas Usage'],
  lockByDate: ['Manage Your Card|Lock Overseas', 'Set Schedule'],
  allow: ['Manage Your Card', 'Enable Overseas Usage'],
  update: ['Manage Your Card', 'Update Locked Time', 'Link'],
};

export function abroadClick(customerType: CustomerType | undefined, what: keyof typeof abroadClicks) {
  const [page, name, type = 'Button'] = abroadClicks[what];
  const action = onDashboard(customerType, page);
  // The bank's reports count the days of a lock to credit cards.
  const site_name = cardType(what === 'lockByDate' ? {} : undefined);
  return cta(action, [name, type, 'Footer'], { site_name, cta_clicks, action });
}
