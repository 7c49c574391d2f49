import { text } from '../fields';
import type { ServiceRows } from '../rows';

const banner = {
  /** A word or two above the others. */
  title: text,
  desc: text,
  buttonText: text,
  /** By which the app opens it. */
  deepLinkKey: text,
  /** How the title looks: "lumora-tag-" and the name of its colour. */
  textVariationCss: text,
};

/** What the bank suggests to a customer, for one place in the app. */
export const dataOffer = {
  /** What the banner of this place says today. */
  'dataOffer/getBanners': {
    query: { bannerId: text },
    /** Empty where the bank has nothing to suggest. Where it has several, they are a list. */
    reply: { ...banner, banners: [banner] },
  },
} as const satisfies ServiceRows;
