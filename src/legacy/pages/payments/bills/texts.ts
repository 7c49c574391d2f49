import { KT } from '#legacy/record/record';
import { textsOf } from '#legacy/toolkit/texts';
import english from './texts.json';

/** The record has names of its own for some. */
const { Landing, content } = KT.getGnmBarCodeContent();

export const texts = textsOf('bills', {
  ...english,
  payBills: Landing?.OBP_TitleName || english.payBills,
  to: Landing?.OBP_To_Tile_Name || english.to,
  noBill: content?.OBP_no_bills_to_pay || english.noBill,
});
