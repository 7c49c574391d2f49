/** Some customers are children: a parent sees what they have, and settles what their cards can do. */
import { today, yearOf } from '#base/days';
import type { Call, Setting } from '../answer';
import { Refusal } from '../refusal';
import type { Customer } from './customers';
import { everybody } from './people';

/** What a parent asks and settles for a child's card or account as for his own: parts of the answers' names. */
const openToParents = [
  'debitCards/dailyLimits',
  'debitCards/updateDailyLimit',
  'cardnotpresent/updateFunctions',
  'debit_cardactivation/ktro_crda_landingPage',
  'debit_cardactivation/ktro_crda_actOrdeactCard',
  'cards/lockDebitCard',
  'cards/unlockDebitCard',
  'eStatements/',
];

export const childrenOf = (parent: Customer, { customers }: Setting): readonly Customer[] =>
  customers.filter(({ childhood }) => childhood?.parent === parent.userId);

/** The child whose things a parent's call names, if the call may. */
export const childIn = (setting: Setting, parent: Customer, name: string, sent: string) =>
  openToParents.some((part) => name.includes(part))
    ? childrenOf(parent, setting).find(({ books }) => !books.namesForeignId(sent))
    : undefined;

/** This year at the latest. */
export const isGrownUp = ({ bornOn }: Customer): boolean => yearOf(today()) - yearOf(bornOn) >= 18;

/** Refuses whoever can only look: the child while the card is under control, else the parent. */
export function checkControl({ session, customer }: Call): void {
  const isParent = session.visit.customer !== customer;
  if (!customer.childhood || customer.childhood.isUnderControl === isParent) return;
  throw isParent
    ? new Refusal('CONTROL_OFF', 'Parental control is off: only your child can change this.')
    : new Refusal('CONTROL_ON', 'Parental control is on: only your parent can change this.');
}

/** What the profile says of it. */
export function describeTies(customer: Customer) {
  const { userId, childhood } = customer;
  if (childhood)
    return {
      parentChildAssociationIndicator: isGrownUp(customer) ? 'T' : 'C',
      parentChildToggleFlag: childhood.isUnderControl,
    };
  const isParent = everybody.some(([, { parent }]) => parent === userId);
  return { parentChildAssociationIndicator: isParent ? 'P' : '' };
}
