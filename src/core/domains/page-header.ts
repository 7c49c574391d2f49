import type { ProviderFunction } from './meta-event';

/** The head of a page or sheet. The event that opens the page may say otherwise, field by field. */
export interface Header {
  readonly headerText?: string;
  /** Answers a text or `{ titleText, a11yHeader }`. Every value changes the header, and nothing else. */
  readonly 'header-text-method'?: ProviderFunction;
  /** Leads back; without it the header closes. */
  readonly showBackArrow?: boolean;
  readonly hideBSHeader?: boolean;
  readonly headerVariation?: string;
  readonly headerIconColor?: string;
  readonly subTitleText?: string;
  readonly subTitleText2?: string;
  readonly longTitleText?: string;
  readonly bannerImage?: string;
  readonly imgBannerSrc?: string;

  /** How far the customer has come, as dots ... */
  readonly noofDots?: number;
  readonly dotProgress?: number;
  readonly progressSizeVariation?: string;
  /** ... or as a bar. */
  readonly progressPercent?: number;
  readonly prgbarVariation?: string;
}
