/** Where the pages of a profile lead one another. */
import { leave, open, provider, tell, way } from '#lumora/builders';
import { text } from './texts';

export const beginning = open('lvq-pg-irpfna-relationships');

/** By how a section is asked. */
export const asking = {
  chat: open('lvq-pg-irpkne-chat'),
  amounts: open('lvq-pg-irpkne-amounts'),
  question: open('lvq-pg-irpkne-question'),
};

/** To whatever is asked next. */
export const onward = { ...asking, summary: open('lvq-pg-irpkne-summary') };

/** To where the customer has come from. */
export const home = { profile: open('lvq-pg-irpfna-profile'), several: beginning, one: leave };

/** What he agrees to with a profile. */
export const terms = way(text.Txt_irpkne_tnc_pdf_text, tell(provider('IrpFna').openTerms), {
  icon: 'c-document',
});
