/** The accounts that customers have at other banks. */
import { remember } from '../sessions';
import { type Bank, banks } from './banks';
import { type Customer, isNewcomer } from './customers';

export interface Drawee {
  readonly id: string;
  readonly name: string;
  readonly number: string;
  readonly bank: Bank;
}

interface Kept {
  readonly all: Drawee[];
  preferred?: Drawee;
}

export const drawees = remember((customer: Customer): Kept => {
  if (isNewcomer(customer)) return { all: [] };
  const { books } = customer;
  const salary = { id: books.newId(), name: 'Salary', number: '40817500318', bank: banks.fernhill };
  const travel = { id: books.newId(), name: 'Travel fund', number: '42301100874', bank: banks.tidewater };
  return { all: [salary, travel], preferred: salary };
});
