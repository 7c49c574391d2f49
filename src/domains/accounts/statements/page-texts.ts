import { textsIn } from '#lumora/builders';
import content from './texts/e-statements.en.json';

const texts = textsIn('e-statements', content);
export const accountsText = texts('estatement-100');
export const fileText = texts('estatement-700');
export const currentText = texts('retailStmt100');
export const listText = texts('psStatement');
export const pdfText = texts('stmt400');
