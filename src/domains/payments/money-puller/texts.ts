/*
 * Sorts the wording into sections for the pages and makes the two ways out from it. `text` has to
 * stand before `back` and `closes`, which read its aria section as soon as the module loads.
 */
import { textsIn, wayOut } from '#lumora/builders';
import content from './texts/money-puller.en.json';

const textsOf = textsIn('money-puller', content);

export const text = {
  intro: textsOf('MoneyPullerIntro_100'),
  list: textsOf('MoneyPuller_100'),
  bank: textsOf('MoneyPuller_120'),
  amount: textsOf('MoneyPuller_200'),
  recap: textsOf('MoneyPuller_600'),
  result: textsOf('MoneyPuller_700'),
  manage: textsOf('MoneyPullerManage_600'),
  aria: textsOf('MoneyPuller_Aria'),
  error: textsOf('contentErrorCodes'),
};

export const back = wayOut(text.aria.Btn_MoneyPuller_Back);
export const closes = wayOut(text.aria.Btn_MoneyPuller_Close);
