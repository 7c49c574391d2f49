import type { FormCall, Visitor } from './answer';
import { findBanks } from './books/banks';

/** For flows in which customers name a bank, under the event "bankSearch". Some know in which country it has to be. */
export const searchBanks = ({ fields }: Pick<FormCall<Visitor>, 'fields'>, isAbroad?: boolean): object => ({
  transID: 'banksFound',
  banks: findBanks(fields['bankName'], fields['globalBankCode'], isAbroad).map(({ name, code }) => ({
    bankName: name,
    bankCode: code,
  })),
});
