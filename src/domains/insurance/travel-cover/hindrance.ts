/** What keeps a customer from buying at all, by the bank's code, with the texts that tell him. */
import { catchError, map, type Observable, of } from 'rxjs';
import { CallFailure } from '#core/calls/failure';
import type { Texts } from './texts';

type TextKey = keyof Texts['da900'];

const goBack = 'Txt_TravelIns_GoBack';
export const hindrances = {
  accountsWithInsufficientFunds: {
    title: 'Txt_TravelConf_TopUp',
    text: 'Txt_TravelConf_LowAccntBal',
    button: 'Btn_TravelConf_GoBack',
  },
  customerNotEligible: {
    title: 'Txt_travelIns_NotEligible',
    text: 'Txt_travelIns_NotEligibleReason',
    button: goBack,
  },
  mobileNumberMissing: {
    title: 'Txt_travelIns_Number',
    text: 'Txt_travelIns_NumberUpdate',
    button: goBack,
  },
  addressMissing: { title: 'Txt_travelIns_Address', text: 'Txt_travelIns_AddUpdate', button: goBack },
  nricFinMissing: { title: 'Txt_travelIns_NRICFIN', text: 'Txt_travelIns_NRICUpdate', button: goBack },
} as const satisfies Readonly<Record<string, Readonly<Record<'title' | 'text' | 'button', TextKey>>>>;

export type Hindrance = keyof typeof hindrances;

const isHindrance = (code: string): code is Hindrance => Object.hasOwn(hindrances, code);

/** What was asked for, or why the customer can't have it. Any other failure stays one. */
export interface Answer<Value> {
  readonly found?: Value;
  readonly hindrance?: Hindrance;
}

export const orHindrance = <Value>(question: Observable<Value>): Observable<Answer<Value>> =>
  question.pipe(
    map((found) => ({ found })),
    catchError((failure: unknown) => {
      const code = failure instanceof CallFailure ? failure.customCode : '';
      if (!isHindrance(code)) throw failure;
      return of({ hindrance: code });
    }),
  );
