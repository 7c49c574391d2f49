import { textsIn } from '#lumora/builders';
import postlogin from './texts/postlogin.en.json';
import content from './texts/profilesettings.en.json';

const textOf = textsIn('profilesettings', content);

export const text = textOf('ProfileSettings_100');
export const searchText = textOf('ProfileSearch_100');
export const spokenText = textsIn('postlogin', postlogin)('common-a11y-attributes');
/** Titles of the menu's groups, by their ids. */
export const groupText = textOf('profileSettingsSubMenus');
/** What each entry is called, and by which words it is found. */
export const entryText = textOf('entries');
