/*
 * Takes the words of health protection from one JSON file and hands them on in two shapes: the
 * whole of `sylvetContent` as `text`, and a few picked words under plainer names, as `product` and
 * `words`, for the analytics tags to build on.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/sylvet.en.json';

const texts = textsIn('sylvet', content);

export const text = texts('sylvetContent');

/**
 * The keys on the left must be spelt as the JSON spells them; the renaming keeps that spelling out
 * of the tags.
 */
const { headertext: product, getstartText: getStarted } = texts('sylvetContent', 'landing');
const { header: review, pdfLink: summaryOnReview } = texts('sylvetContent', 'reviewSubmit');

export { product };

export const words = {
  getStarted,
  benefits: texts('sylvetContent', 'benefitexlution').benefitexlutionTitle,
  documents: texts('sylvetContent', 'ProdDocuments').header,
  declaration: texts('sylvetContent', 'healthDeclaration').header,
  summary: texts('sylvetContent', 'change_plan').product_summary,
  review,
  summaryOnReview,
};
