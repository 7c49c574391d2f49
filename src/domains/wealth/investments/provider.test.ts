/*
 * Checks the names offered for choosing a relationship: the account's name where it is unique,
 * name and number where two share it, the number alone where there is no name.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { categories } from '#core/stores/customer-profile';
import { startEngine } from '#lumora/testing/show-page';
import { InvestmentsFdm } from './provider';

/**
 * Both numbers derive from the relationship, so each account forms a group of its own and can be
 * recognised in the result.
 */
const account = (cloakedRelNo: string, accountName?: string) => ({
  cloakedAccountNo: `I-${cloakedRelNo}`,
  accountNumber: `•••• ${cloakedRelNo}`,
  cloakedRelNo,
  accountName,
  productType: 'INVESTMENT',
});

it('tells the investments of several relationships apart', async () => {
  await startEngine();
  const objAccountInfoTab = [
    account('1', 'Savings'),
    account('2', 'Savings'),
    account('3', 'Ours'),
    account('4'),
  ];
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: [{ catagoryCode: categories.investments, objAccountInfoTab }],
  });
  // The provider's fields call inject while it is constructed, which fails outside an injection
  // context.
  const choices = await firstValueFrom(TestBed.runInInjectionContext(() => new InvestmentsFdm()).choices());
  expect(choices.map(({ name }) => name)).toEqual(['Savings •••• 1', 'Savings •••• 2', 'Ours', '•••• 4']);
});
