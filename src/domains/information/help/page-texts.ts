import { textsIn } from '#lumora/builders';
import type help from './texts/help.en.json';
import type postlogin from './texts/postlogin.en.json';
import type ukhelp from './texts/ukhelp.en.json';

const textOf = textsIn<typeof postlogin>('postlogin');

export const text = textOf('HelpSupportMenu_Lumora_100');
export const linksText = textOf('HelpSupportMenu_Lumora_200');
export const actionsText = textOf('HelpQuickActions');
export const ukText = textsIn<typeof ukhelp>('ukhelp')('UKhelp_Page100');

/** The questions, which the screens show, too. */
export const faqText = textsIn<typeof help>('help')('FAQ');
