/*
 * Binds the three providers by name and prepares the steps that the page files use in their rows,
 * entry guards and error pages.
 */
import { call, open, provider, stay } from '#lumora/builders';

export const flash = provider('Flash');
export const number = provider('CardNumber');
export const introduction = provider('NewCard');
export const start = open('lvq-pg-cardcontrols-card');

export const activate = call(introduction.activate, { creditCard: open('lvq-pg-cardcontrols-activate') });

export const showAgreement = call(flash.openIndCredAgreement, {
  shown: stay,
  refused: open('lvq-pg-cardcontrols-no-agreement'),
});
