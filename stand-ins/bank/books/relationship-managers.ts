/** Who looks after the customers whose wealth the bank looks after. */
import type { Customer } from './customers';

const managers = [
  { id: 'RM0417', name: 'Ellis Warrick', phone: '5550417', mobile: '5559417', office: '0417' },
] as const;

const segments: readonly string[] = ['ZORV_KRQ', 'VELGRAVE', 'PELLANDER'];

const office = { branchCode: '021', deptCode: '08' };

export const managerOf = ({ segment }: Customer) => (segments.includes(segment) ? managers[0] : undefined);

/** Private clients call. */
export const canChatWithManager = (customer: Customer): boolean =>
  managerOf(customer) !== undefined && customer.segment !== 'PELLANDER';

/** Where a customer's profile says that he belongs. */
export function officeOf(customer: Customer) {
  const manager = managerOf(customer);
  return manager && { customerAccountOffice: manager.office, ...office };
}
