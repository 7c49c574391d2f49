import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);
export const topicText = texts('DocUpload_100');
/** "TxtAccountMap" with a topic's id is "CASA" where that is about deposit accounts. */
export const mappingText = texts('DocViewTopicAccountMapping');
export const filesText = texts('DocUploadFiles');
export const proofText = texts('STOTrailingDocument');
