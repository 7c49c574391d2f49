/** Where the pages of a profile lead one another. */
import { leave, open, provider, tell, way } from '#lumora/builders';
import { knowledgeText } from './texts';

export const beginning = open('lvq-pg-irpfna-relationships');

/** By how a section is asked. */
export const asking = {
  chat: open('lvq-pg-irpkne-chat'),
  amounts: open('lvq-pg-irpkne-amounts'),
  question: open('lvq-pg-irpkne-question'),
};

/** To whatever is asked next. */
export const onward = { ...asking, summary: open('lvq-pg-irpkne-summary') };

export const needs = open('lvq-pg-irpfna-needs');

/** To where the customer has come from. */
export const home = { profile: open('lvq-pg-irpfna-profile'), several: beginning, one: leave };

/** What he agrees to with a profile. */
export const terms = way(knowledgeText.Txt_irpkne_tnc_pdf_text, tell(provider('IrpFna').openTerms), {
  icon: 'c-document',
});
