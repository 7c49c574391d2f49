/** What analytics hear of these pages. */
import type { DebitCardState } from '#domains/cards/shared/card-state';
import { click, cta, dataLayer, pageView, siteOf, withCountryCode } from '#lumora/builders';
import { a11ySubTitleText } from '#lumora/providers/a11y';

/**
 * Calls pass this in shorthand, so its name is also the key in the report; renaming it here would
 * rename the key.
 */
const cta_clicks = 'Click';
/**
 * The provider of the shops' tokens compares a card's type with this very text to choose the
 * terms, so a new wording must reach both.
 */
export const debitCard = 'Debit Card';

/**
 * What counts is whether there is an object, not what it holds: {} already gives 'Credit Card',
 * and abroadClick relies on that.
 */
export const cardType = (creditCard: object | undefined) => (creditCard ? 'Credit Card' : debitCard);

interface ShownCard {
  readonly title: string;
  readonly creditCard?: object;
}

/**
 * A debit card's action goes through withCountryCode and is repeated as pageName. A credit card
 * reports the bare path and has no pageName at all.
 */
export function numberClick({ title, creditCard }: ShownCard) {
  const services = `MobileApp|Lumora|Cards|${title}|Services`;
  const action = creditCard ? services : withCountryCode(services);
  return cta(action, ['Show', 'Link', 'Middle'], {
    site_name: cardType(creditCard),
    cta_clicks,
    action,
    ...(!creditCard && { pageName: action }),
  });
}

export const creditCardView = ({ title }: ShownCard) =>
  dataLayer('post-login:lumora:credit cards dashboard:manage cards', {
    pageCategory: 'post-login service page',
    product: { productFamily: 'cards', productSubCategory: title.toLowerCase() },
  });

/** On the page of a debit card, by the words of the row. */
export const debitCardClick = (label: string) =>
  dataLayer('post-login:lumora:profile and settings:manage cards:debit card details', {
    pageCategory: 'profile and settings',
    event: ['interaction', 'click', label],
    product: {
      productFamily: 'Profile & Settings',
      productType: '',
      productSubCategory: `Manage Cards - ${label}`,
    },
  });

/**
 * For 'Cards' the path is 'MobileApp|Lumora|Manage Cards and Accounts|Cards', before
 * withCountryCode has its turn.
 */
const amongCards = (page: string) => withCountryCode(`MobileApp|Lumora|Manage Cards and Accounts|${page}`);

/** Lost cards and new ones are counted to the list of all cards. */
const cardsClick = (label: string, action = 'Cards') =>
  click(amongCards('Cards'), label, { action: amongCards(action) });

/**
 * Serves as the end of the label and as the page in the action, so the two can't drift apart.
 */
const lost = 'Report Lost Damage Stolen Card';
/**
 * This click and the next two are built once, when the module loads. Only this one names an action
 * of its own; the others fall back to 'Cards'.
 */
export const lostClick = cardsClick(`Manage Cards and Accounts:${lost}`, lost);
export const replaceClick = cardsClick('Manage Cards and Accounts:Replace Card');
export const issuePlasticClick = cardsClick('Issue Plastic');

interface LockableCard {
  readonly state: DebitCardState;
  readonly isAtmCard?: boolean;
}

/**
 * The state is the one before the tap, so the label names the opposite: 'LOCK' on an ATM card
 * gives 'Unlock ATM Card'. Any state other than 'LOCK' gives 'Lock'.
 */
export const lockClick = ({ state, isAtmCard }: LockableCard) =>
  click(
    withCountryCode('MobileApp|Lumora|Profile & Settings|Manage Cards & Accounts|Card Settings'),
    `${state === 'LOCK' ? 'Unlock' : 'Lock'} ${isAtmCard ? 'ATM' : 'Debit'} Card`,
  );

/**
 * Here the caller says which change is meant, and the card's state is not read. A card without
 * isAtmCard counts as a debit card.
 */
export const lockView = (change: 'lock' | 'unlock', { isAtmCard }: LockableCard) =>
  dataLayer(`post-login:lumora:profile and settings:manage cards:${change} card`, {
    pageCategory: 'profile and settings',
    product: {
      productFamily: 'Profile & Settings',
      productType: isAtmCard ? 'atm card' : 'debit card',
      productSubCategory: 'Manage Cards',
    },
  });

/** A card's name may hold markup, which reports don't take. */
const inContainer = (cardName: string) => `MobileApp|R47|Cards|${a11ySubTitleText(cardName)}`;

/**
 * The same path serves as the action and as pageName. shopClick below sends its path without
 * withCountryCode.
 */
export function moreShopsClick({ title, creditCard }: ShownCard) {
  const pageName = withCountryCode(inContainer(title));
  const site_name = cardType(creditCard);
  return cta(pageName, ['View More', 'Link', 'Footer'], { pageName, site_name, cta_clicks });
}

/**
 * Takes the type as ready text, because the page of shops is handed the card's name and type and
 * no creditCard object.
 */
export const shopClick = (shop: string, card: Readonly<Record<'cardName' | 'cardType', string>>) =>
  cta(inContainer(card.cardName), [shop, 'Button', 'Middle'], { site_name: card.cardType, cta_clicks });

/** The names differ in how they write "to", and reports know both. */
export const walletClick = ({ title }: ShownCard) =>
  cta(`MobileApp|Lumora|Cards|${title}|Services`, ['Add to Apple Wallet', 'Button', 'Middle'], {
    site_name: 'Banking',
    cta_clicks: 'click',
    page_inter: 'Add To Apple Wallet|Button|Middle',
    action: 'Add To Apple Wallet',
  });

/** Pages that are counted to the dashboard, whose name differs by type of customer. */
const onDashboard = (dashboardName: string, page: string) => `MobileApp|Lumora|${dashboardName}|${page}`;

const newCard = 'New Card Details';

/**
 * The empty page name leaves the path given to siteOf ending in a bar. site_name stands after the
 * spread, so it wins over a field of that name from siteOf.
 */
export const newCardView = (dashboardName: string, { title, creditCard }: ShownCard) =>
  pageView(onDashboard(dashboardName, newCard), {
    ...siteOf(onDashboard(dashboardName, '')),
    site_name: cardType(creditCard),
    pagecat: 'wesl account services',
    flow_name: `${cardType(creditCard)} Activation`,
    flow_step_num: newCard,
    product_name: title,
    product_category: 'Cards',
    drawer_direction: 'Bottom',
  });

/**
 * Works in two steps: the name, type and position of the click are fixed when the module loads,
 * the dashboard and the card come with the tap. A new link on this page needs just one more line
 * below.
 */
const onNewCard =
  (...click: readonly [name: string, type: 'Button' | 'Link', position: 'Footer']) =>
  (dashboardName: string, { creditCard }: ShownCard) => {
    const action = withCountryCode(onDashboard(dashboardName, newCard));
    return cta(action, click, { pageName: action, site_name: cardType(creditCard), cta_clicks, action });
  };

export const newCardClick = onNewCard('Activate to view card details', 'Button', 'Footer');
export const termsClick = onNewCard('Terms and Conditions', 'Link', 'Footer');

/** Of a debit card's sheet. */
export function privacyClick(dashboardName: string) {
  // Unlike onNewCard, this leaves out withCountryCode and reports the page under eVarPageName
  // instead of pageName.
  const action = onDashboard(dashboardName, newCard);
  return cta(action, ['Zorv Data Privacy Terms', 'Link', 'Footer'], {
    eVarPageName: action,
    site_name: debitCard,
    cta_clicks,
    action,
  });
}

/** On the sheet that activates a credit card. */
export function activationClick(dashboardName: string, button: 'Activate' | 'Skip for now') {
  // The bar inside the page name adds one more level to the path: dashboard, then 'Activation',
  // then the sheet.
  const action = onDashboard(dashboardName, 'Activation|Activate Physical Credit Card');
  return cta(action, [button, 'Button', 'Footer'], {
    eVarPageName: action,
    site_name: 'Credit Card',
    cta_clicks,
    action,
  });
}

/**
 * The third entry is given just for a link; without it the click is reported as a button.
 */
const abroadClicks: Readonly<
  Record<'lock' | 'lockByDate' | 'allow' | 'update', readonly [page: string, name: string, type?: 'Link']>
> = {
  lock: ['Manage Your Card', 'Disable Overseas Usage'],
  lockByDate: ['Manage Your Card|Lock Overseas', 'Set Schedule'],
  allow: ['Manage Your Card', 'Enable Overseas Usage'],
  update: ['Manage Your Card', 'Update Locked Time', 'Link'],
};

/**
 * For 'lock' the type falls back to 'Button', giving 'Disable Overseas Usage', 'Button', 'Footer';
 * 'update' brings its own 'Link'.
 */
export function abroadClick(dashboardName: string, what: keyof typeof abroadClicks) {
  const [page, name, type = 'Button'] = abroadClicks[what];
  const action = onDashboard(dashboardName, page);
  // The bank's reports count the days of a lock to credit cards.
  const site_name = cardType(what === 'lockByDate' ? {} : undefined);
  return cta(action, [name, type, 'Footer'], { site_name, cta_clicks, action });
}
