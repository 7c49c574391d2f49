/** The features that sell insurance. Each is offered once a domain brings its link, in the markets that have it. */
export const covers = [
  { link: 'LUMORA_HEALTHPLAN', icon: 'c-health', kind: 'Health' },
  { link: 'LUMORA_HEALTHPROTECTION', icon: 'c-heart', kind: 'Health' },
  { link: 'LUMORA_HEALTHQUOTE', icon: 'c-calculator', kind: 'Health' },
  { link: 'LUMORA_INCOMEGUARD', icon: 'c-work', kind: 'Income' },
  { link: 'LUMORA_INSURANCEBUNDLE', icon: 'c-people', kind: 'Family' },
  { link: 'LUMORA_LIFESTYLE', icon: 'c-celebration', kind: 'Leisure' },
  { link: 'LUMORA_HOMEINSURANCE', icon: 'c-home', kind: 'Home' },
  { link: 'TRAVELCOVER', icon: 'c-travel', kind: 'Travel' },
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
