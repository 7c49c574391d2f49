/*
 * Binds each step of the flow to its section of one JSON file, so that pages and providers import
 * texts by purpose instead of by section number. Two of the exports, back and closes, are
 * ready-made headers rather than texts.
 */
import { textsIn, wayOut } from '#lumora/builders';
import content from '../texts/postlogin.en.json';

const postlogin = textsIn('postlogin', content);

export const text = postlogin('TollwayPages');
/**
 * The second argument goes deeper into the section, here to the labels meant for screen readers.
 * It stays private because only the two headers below use it.
 */
const spokenText = postlogin('Tollway', 'lvq_TollwayIntro_105.a11y_attributes');
/**
 * Pages take this header and sheets the next one. They differ only in the label spoken.
 */
export const back = wayOut(spokenText.Lbl_A11Y_Back_Button);
export const closes = wayOut(spokenText.Lbl_A11Y_Close_Button);
export const disclaimerText = postlogin('Tollway', 'lvq_TollwaySetup_600');
export const startText = postlogin('TollwaySetup_050');
export const payeeText = postlogin('TollwaySetup_055');
export const helpText = postlogin('TollwaySetup_060');
export const recipientText = postlogin('TollwaySetup_200');
export const groupText = postlogin('TollwaySetup_205');
export const bankText = postlogin('TollwaySetup_210');
export const purposeText = postlogin('TollwaySetup_220');
export const amountText = postlogin('TollwaySetup_300');
export const cardText = postlogin('TollwaySetup_400');
export const daysText = postlogin('TollwaySetup_500');
export const instalmentsText = postlogin('TollwaySetup_505');
export const reviewText = postlogin('TollwaySetup_600');
export const ratesText = postlogin('TollwaySetup_610');
export const resultText = postlogin('TollwaySetup_700');
export const refusedText = postlogin('TollwaySetup_920');

export const listText = postlogin('TollwayManage_100');
export const instructionText = postlogin('TollwayManage_110');
export const sheetText = postlogin('TollwayManage_600');
export const cancelledText = postlogin('TollwayManage_700');
export const notCancelledText = postlogin('TollwayManage_900');
