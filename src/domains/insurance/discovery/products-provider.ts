/*
 * Turns the chosen product and section into titles, rows, conditions and tags for the product
 * pages. It loads nothing itself: InsuranceDiscovery stores the product in the visit, and
 * chooseSection the section. The product getter needs a product to be there, so hasProduct or
 * hasSection has to be asked before the texts and rows are read.
 */
import { inject } from '@angular/core';
import { FeatureLinks } from '#business/feature-links';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { talk } from '../shared/talk';
import type { Section } from '../shared/section';
import { onProduct, talkWanted, views } from './tags';
import { text } from './texts';
import { DiscoveryVisit } from './visit';

/** A partner's product that isn't taken out here: what it covers and what not, and whom to ask. */
export class InsuranceProductsFdm extends LumoraProviderBase {
  private readonly features = inject(FeatureLinks);
  private readonly visit = inject(DiscoveryVisit);
  private readonly text = this.texts(text);

  /** He may be back from a chat about it. */
  hasProduct = () => {
    // openContact keeps the visit before the chat opens. resume has to come before has, or the
    // check would look at a visit that isn't brought back yet.
    this.visit.resume();
    return this.visit.has('product');
  };

  hasSection = () => this.visit.has('product', 'section');

  name = () => this.product.offerTitle;
  words = () => this.product.offerText;

  /**
   * The whole section is the payload, so chooseSection can store it without a search, and the tag
   * can use its name where the row shows its title.
   */
  sections = () => this.product.sections.map((section) => ({ title: section.title, payload: section }));

  chooseSection({ payload: section }: Tap<Section>): void {
    this.visit.set({ section });
  }

  sectionName = () => this.visit.need('section').title;
  sectionLines = () => this.visit.need('section').lines.map((textValue) => ({ textValue }));
  hasQuestions = () => this.product.questions.length > 0;
  questions = () => this.product.questions;

  /** The bank can word it for each product by itself. */
  talkButton = (): string => this.product.buttonText ?? this.text.Hdr_Talk;

  openTalk(): Promise<void> {
    const { contentId, offerTitle: productName } = this.product;
    return this.features.open(talk, { contentId, productName });
  }

  /**
   * A product without an entry in shareLinks gets no share button; share looks into the same map
   * by the same contentId.
   */
  canShare = () => this.visit.need('content').shareLinks.has(this.product.contentId);
  getShareLinkout = (): void => this.visit.share(this.product.contentId);

  getDisVantPageSiteCatalyst = () => views.product(this.product);
  getDisVantcallbackSiteCatalyst = () => talkWanted(this.product, this.talkButton());
  getDisVantBenefitSiteCatalyst = ({ name }: Section) => onProduct(this.product, name, 'Link');
  getDisVantNonStpFAQSiteCatalyst = () => onProduct(this.product, 'Frequently asked questions', 'Link');
  getDisVantNonStpChatSpclSiteCatalyst = () => onProduct(this.product, 'Chat with Specialist', 'Button');
  getDisVantNonStpSharewithFriendSiteCatalyst = () => onProduct(this.product, 'Share with friend', 'Button');

  private get product() {
    return this.visit.need('product');
  }
}
