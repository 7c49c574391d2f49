/*
 * Builds what analytics hear of the health quote: a view for the documents, and clicks on the
 * product's page. The provider passes in the product's name, and the shared partner tags give each
 * event its shape.
 */
import { partnerClick, partView, linkClick, productPage } from '../shared/partner-tags';

/** Of the documents. */
export const summaryView = (product: string) => partView(product, 'Promotion');

const toQuote = 'Get your preliminary quotation|Button|Footer';

/**
 * The same text goes out three times: as the thing clicked, as `page_inter` and as `action`.
 */
export const quoteClick = (product: string) =>
  partnerClick(productPage(product), [toQuote, 'Button', 'Footer'], { page_inter: toQuote, action: toQuote });

export const exampleClick = (product: string, name: string) =>
  partnerClick(productPage(product), [name, 'Button', 'Middle']);

export const privacyClick = (product: string) => linkClick(productPage(product), 'PIData');
