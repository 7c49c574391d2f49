/**
 * The features that sell insurance. Each is offered once a domain brings its link, in the markets that have it. By
 * `contentId` the bank says what of it can be sent to a friend.
 */
export const covers = [
  { link: 'LUMORA_HEALTHPLAN', contentId: 'HEALTHPLAN', icon: 'c-health', kind: 'Health' },
  { link: 'LUMORA_HEALTHPROTECTION', contentId: 'HEALTHPROTECTION', icon: 'c-heart', kind: 'Health' },
  { link: 'LUMORA_HEALTHQUOTE', contentId: 'HEALTHQUOTE', icon: 'c-calculator', kind: 'Health' },
  { link: 'LUMORA_INCOMEGUARD', contentId: 'INCOMEGUARD', icon: 'c-work', kind: 'Income' },
  { link: 'LUMORA_INSURANCEBUNDLE', contentId: 'BUNDLE', icon: 'c-people', kind: 'Family' },
  { link: 'LUMORA_LIFESTYLE', contentId: 'LIFESTYLE', icon: 'c-celebration', kind: 'Leisure' },
  { link: 'LUMORA_HOMEINSURANCE', contentId: 'HOME_CONTENTS', icon: 'c-home', kind: 'Home' },
  { link: 'TRAVELCOVER', contentId: 'TRAVEL', icon: 'c-travel', kind: 'Travel' },
] as const;

export type Cover = (typeof covers)[number];

/** What can be insured, in the order of the landing. */
export const kinds = {
  Health: 'c-health',
  Family: 'c-people',
  Income: 'c-work',
  Home: 'c-home',
  Travel: 'c-travel',
  Leisure: 'c-celebration',
  Cards: 'c-card',
} as const;

export type Kind = keyof typeof kinds;
export const allKinds = Object.keys(kinds) as readonly Kind[];

/** What the customer has insured, and what he needs. Offered like the others. */
export const ownPages = [
  { link: 'LUMORA_POLICIES', icon: 'c-insurance' },
  { link: 'LUMORA_PROTECTIONNEEDS', icon: 'c-checklist' },
  { link: 'LUMORA_FACTFIND', icon: 'c-document-form' },
] as const;

/** Where somebody answers at once. */
export const contact = 'CHATTERMS';

export const allLinks: readonly string[] = [...[...covers, ...ownPages].map(({ link }) => link), contact];
