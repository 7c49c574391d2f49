/*
 * Binds the manageNPSS texts once and takes a section for each export, so that importers needn't
 * touch the JSON.
 */
import { textsIn } from '#lumora/builders';
import content from './texts/manageNPSS.en.json';

const pages = textsIn('manageNPSS', content);

export const text = pages('NPSS');
export const manageText = pages('NPSS_ManageDetails_120');
export const accountText = pages('NPSS_SOF_210');
export const defaultText = pages('NPSS_SOF_Default_220');
export const doneText = pages('NPSS_Confirmation_700');
