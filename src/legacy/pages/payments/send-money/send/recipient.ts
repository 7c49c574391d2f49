/** Who gets the money, and by which of his addresses or accounts. */
import { fillIn, maskContactEmail } from '#base/text';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { showOptions } from '#legacy/runtime/pickers/options';
import { setPicked } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { addedTo } from '../../shared/added';
import { editContact } from '../contacts/form';
import { targetLabel } from '../facts';
import { type Contact, type Contacts, contactsIn, fullName, type Target } from '../road';
import { texts } from '../texts';
import { checkPhoneRequired, clearAmountField } from './amount';
import { draft, ids, setUpStep } from './draft';
import { standardMessage, takeMessage } from './message';

export function chooseContact(): void {
  // Each option carries its contact along, so that take gets the whole entry and needn't look it
  // up again.
  const known = contactsIn(draft().setUp.contactList).map((contact) => ({
    value: contact.contactId,
    label: fullName(contact),
    note: maskContactEmail(contact.addresses[0] ?? '', KT.globalMasking()?.maskingChar),
    contact,
  }));
  // Its contact is undefined, and by that take knows that the form for a new one is to open. The
  // form comes back through takeNewContact.
  const another = { value: '', label: texts.newContact, note: texts.newContactNote, contact: undefined };
  showOptions({
    title: texts.chooseContact,
    options: [...known, another],
    chosen: draft().contact?.contactId ?? 'none',
    take({ contact }) {
      if (!contact) return editContact({ from: setUpStep, done: takeNewContact });
      SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popmoneyToAccountSelected);
      // Choosing the same contact again must change nothing, since takeContact would clear the
      // amount, the message and the target.
      if (contact.contactId !== draft().contact?.contactId) takeContact(contact);
    },
    hash: 'PopSetupSubScreen',
  });
}

function takeNewContact({ activities: [first] = [] }: Contacts): void {
  const contactList = first?.contactList;
  // Read before the draft gets the new list, because the two are compared: with Kim before, and
  // Kim and Noa now, Noa is taken.
  const before = contactsIn(draft().setUp.contactList);
  draft().setUp = { ...draft().setUp, contactList };
  goToStep(setUpStep, 'reverse');
  // Where no entry or more than one is new, addedTo gives undefined. The recipient is then
  // emptied, and the customer chooses from the new list himself.
  takeContact(addedTo(before, contactsIn(contactList), ({ contactId }) => contactId));
}

/** Where there is but one way to reach him, it is taken. Without him the customer has yet to choose somebody. */
export function takeContact(contact?: Contact, target?: Target): void {
  // Asked while the draft still has the former contact. Only a change of recipient clears the
  // amount; one typed before the first choice stays.
  if (draft().contact) clearAmountField();
  // What was written was for somebody else.
  Object.assign(draft(), { contact, message: undefined });
  setPicked(ids.recipient, contact?.contactId ?? '', contact && fullName(contact));
  const targets = contact ? targetsOf(contact) : [];
  // A target that is handed in wins, as with a planned payment. Otherwise one address and no
  // account gives that address, while one address and one account make two targets, and the
  // customer has to choose.
  updateViaField(target ?? (targets.length === 1 ? targets[0] : undefined));
}

/**
 * The type goes with each value, since everything after this decides by the type and not by how
 * the value looks.
 */
const targetsOf = ({ addresses, accounts }: Contact): readonly Target[] => [
  ...addresses.map((value) => ({ type: 'email' as const, value })),
  ...accounts.map(({ accountNumber: value }) => ({ type: 'account' as const, value })),
];

export function chooseTarget(): void {
  const { contact, target } = draft();
  // There is nothing to choose from yet.
  if (!contact) return chooseContact();
  const options = targetsOf(contact).map((one) => ({
    value: one.value,
    label: targetLabel(one),
    note: one.type === 'email' ? texts.byEmail : texts.toAccount,
    one,
  }));
  const title = fillIn(texts.where, { name: fullName(contact) });
  showOptions({ title, options, chosen: target?.value, take: ({ one }) => updateViaField(one) });
}

function updateViaField(target?: Target): void {
  // The draft comes first, because checkPhoneRequired at the end reads the target from there.
  draft().target = target;
  setPicked(ids.via, target?.value ?? '', target && targetLabel(target));
  // For an e-mail target the message so far is kept, or the standard one taken. For an account, or
  // no target, it is dropped. Whoever wants to set a certain message must therefore do so after
  // the target.
  const message = draft().message ?? standardMessage();
  // Beside money for an account it had an address of its own. Now it goes where the money goes.
  takeMessage(target?.type === 'email' ? { ...message, emailId: undefined } : undefined);
  checkPhoneRequired();
}
