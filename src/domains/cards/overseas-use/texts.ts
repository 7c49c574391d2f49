/*
 * Picks the words for the overseas pages and their providers out of one content file, each set by
 * the names of its section and page, which must match that file.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/postlogin.en.json';

const texts = textsIn('postlogin', content);

export const overviewText = texts('Card_Activation', 'CardActvnOverseas_Page100');
export const calendarText = texts('Card_Activation', 'CardActvnOverseas_Page300');
export const limitText = texts('Card_Activation', 'CardActvnOverseas_Page800');
export const expiredText = texts('Card_Activation', 'CardActvnOverseas_Page900');
export const childText = texts('Overseas_Settings', 'OverseasSettings_Child');
export const parentText = texts('Overseas_Settings', 'OverseasSettings_Parent');
