/*
 * Turns four English JSON files into the accessors by which their texts are read. A file goes
 * through textsIn under its name, and the result is called with a top-level key and, for a part of
 * it, a second argument.
 */
import { textsIn } from '#lumora/builders';
import footerHeader from './texts/footerHeader.en.json';
import irpfna from './texts/irpfna.en.json';
import irpkne from './texts/irpkne.en.json';
import sgfna from './texts/sgfna.en.json';

const own = textsIn('irpkne', irpkne);

/**
 * Derived from the JSON itself, so a key renamed there shows up as a type error wherever it is
 * used.
 */
export type QuestionnaireTexts = (typeof irpkne)['irpkne'];

export const text = own('irpkne');
export const labelText = own('irpkne', 'irpSubSq.irpSubSq_Lables');
export const buttonText = own('irpkne', 'irpSubSq.irpSubSq_Buttons');
export const failureText = own('irpkne', 'GenericErrorContent');
export const knowledgeText = own('irpkne', 'KneTnCProfilingContent');
export const insufficientText = own('irpkne', 'KneInsufficientInfoDrawer');
export const confirmText = own('irpkne', 'irp_confirm');
export const knowledgeTitles = own('irpkne', 'kneTitles');

/** Of the profile together with his needs. */
const needs = textsIn('irpfna', irpfna);
export const needsText = needs('irpfna');
export const needsErrorText = needs('irpfna', 'errmsg');
/** Of the questions on his needs, as the settings have them, too. */
export const chatText = textsIn('sgfna', sgfna)('sgfnaContent');
export type ChatTexts = (typeof sgfna)['sgfnaContent'];
export const headerText = textsIn('footerHeader', footerHeader)('IrpKneMainHeader');
