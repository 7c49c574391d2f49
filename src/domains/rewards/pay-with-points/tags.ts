import type { Tag } from '#core/analytics/analytics-engine';

/** The tag, and the label that it is known by. */
function click(
  evarPageName: string,
  site_name: string,
  [cta_name, cta_type, cta_position]: readonly [name: string, type: string, position: string],
): [Tag, string] {
  const page_inter = [cta_name, cta_type, cta_position].join('|');
  const tag = { evarPageName, site_name, cta_name, cta_type, cta_position, cta_clicks: 'click', page_inter };
  return [tag, evarPageName];
}

/** Two blanks follow the country. */
export const cardChosen = (countryCode: string) =>
  click(
    `${countryCode}  MobileApp|Lumora|QJV Dashboard|Zorv Pay With Points|Redeem With Pay With Points`,
    'Banking',
    ['Redeem With Pay With Points:Select Card', 'Button', 'Footer'],
  );

/** On the shops where points pay by themselves: what is done there, or the shop's name with it. */
export const recurringClick = (customerType: string, card: string, what: string) =>
  click(`MobileApp|Lumora|${customerType} Dashboard|Currencies Dashboard|Rewards:${card}`, 'Offer', [
    `Rewards:${card}:${what}`,
    'Link',
    'Middle',
  ]);

/** Where customers pay for travelling: by the market, and by what it calls the page. */
export const travelPage = (title: string) => `{{country}} MobileApp|Lumora|${title}`;
