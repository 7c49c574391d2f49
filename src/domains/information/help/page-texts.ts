/*
 * Gives each block of the text files that the help pages use a name of its own, so that the
 * blocks' keys are written in one place.
 */
import { textsIn } from '#lumora/builders';
import help from './texts/help.en.json';
import postlogin from './texts/postlogin.en.json';
import ukhelp from './texts/ukhelp.en.json';

const textOf = textsIn('postlogin', postlogin);

export const text = textOf('HelpSupportMenu_Lumora_100');
export const menuText = textOf('HelpSupportMenu_100');
export const linksText = textOf('HelpSupportMenu_Lumora_200');
export const actionsText = textOf('HelpQuickActions');
export const spokenText = textOf('common-a11y-attributes');
export const ukText = textsIn('ukhelp', ukhelp)('UKhelp_Page100');

/** The questions, which the screens show, too. */
export const faqText = textsIn('help', help)('FAQ');
