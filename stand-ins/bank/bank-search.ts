import type { FormStep, Visitor } from './answer';
import { findBanks } from './books/banks';

/** For flows in which customers name a bank, under the event "bankSearch". */
export const searchBanks: FormStep<Visitor> = ({ fields }) => ({
  transID: 'banksFound',
  banks: findBanks(fields['bankName'], fields['globalBankCode']).map(({ name, code }) => ({
    bankName: name,
    bankCode: code,
  })),
});
