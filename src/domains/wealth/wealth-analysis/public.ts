/** What the bank suggests to a customer shows on other screens, too. */
export { OfferBanner } from './parts/offer-banner';
