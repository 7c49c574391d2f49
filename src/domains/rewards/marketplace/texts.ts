import { textsIn } from '#lumora/builders';
import mock from './texts/marketplace.en.json';
import content from './texts/postlogin.en.json';

export const text = textsIn('postlogin', content)('marketplace');
const ofMarketplace = textsIn('marketplace', mock);
export const mockText = ofMarketplace('marketplaceMock');
/** Of the question before the customer leaves for the concierge. */
export const conciergeText = ofMarketplace('marketplaceArtifact', 'marketplaceData.sovrainConcierge');
