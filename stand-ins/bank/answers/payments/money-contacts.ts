/*
 * Keeps a customer's list of people to whom he sends money by e-mail. Saving and deleting change
 * the contacts of his membership in place, and both answer with the whole list as it then stands,
 * in the same form as the plain listing. A save merges the few fields that were sent into what is
 * known of the contact. It checks everything before it writes, so a refusal leaves the contact as
 * it was.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import {
  type Contact,
  type ContactAccount,
  contactIn,
  listContacts,
  membership,
} from '#stand-ins/bank/books/person-to-person';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * Read afresh on each call, so it has to come after the change that it is to show.
 */
const list = ({ customer }: FormCall) => ({
  popMoneyHoldStatus: membership(customer).hold ?? 'none',
  activities: [{ contactList: listContacts(customer) }],
});

const accountTypes = ['Checking', 'Savings'];

/** Nothing, or all of it. */
function accountIn({ fields }: FormCall): ContactAccount | undefined {
  const { accountNumber = '', routingNumber = '', accountType = '' } = fields;
  // All three blank means no account, which accountsIn takes as a removal. If just one is filled
  // in, the checks below apply to all.
  if (!accountNumber && !routingNumber && !accountType) return undefined;
  if (!/^\d{6,20}$/.test(accountNumber) || !/^\d{6,9}$/.test(routingNumber))
    throw new Refusal('BAD_ACCOUNT', 'Please check the account.');
  if (!accountTypes.includes(accountType)) throw new Refusal('NO_TYPE', 'Please choose the type of account.');
  return { accountNumber, routingNumber, accountType };
}

/** Each takes the place of the one whose key comes along. The others stay. */
function emailsIn(fields: FormCall['fields'], known?: Contact): readonly string[] {
  // A copy, as the save can still be refused after this.
  const emails = [...(known?.emails ?? [])];
  const changes = [
    [fields['emailId'], fields['emailKey']],
    [fields['secondEmailId'], fields['secondEmailKey']],
  ] as const;
  // The key is the address's place in the known list. "0" is a string and so counts as a key.
  // Without one the address goes to the end, and a field that wasn't sent changes nothing.
  for (const [email, key] of changes)
    if (email !== undefined) emails[key ? Number(key) : emails.length] = email.trim();
  // Blank addresses go only now, so that places hold during the loop. From [a, b], a blank for key
  // 0 and c for key 1 give ["", c], and so [c].
  return emails.filter(Boolean);
}

/** One account comes at a time. It takes the place of the one whose former number comes along. */
function accountsIn(call: FormCall, known?: Contact): readonly ContactAccount[] {
  const accounts = [...(known?.accounts ?? [])];
  const { accountNumber, formerAccountNumber: former } = call.fields;
  // Not sent at all: the accounts stay. A blank number does go on, as it can mean removal.
  if (accountNumber === undefined) return accounts;
  const place = former ? accounts.findIndex((one) => one.accountNumber === former) : accounts.length;
  // Has to come before the splice, which would count -1 from the end and replace the last account.
  if (place < 0) throw new Refusal('NO_SUCH_ACCOUNT', 'This account has changed in the meantime.');
  const account = accountIn(call);
  // Replaces, removes or appends. At an existing place one account goes, and the new one comes in
  // if there is one. At the end there is nothing to take out, so it is just added.
  accounts.splice(place, 1, ...(account ? [account] : []));
  return accounts;
}

function save(call: FormCall) {
  const { customer, fields } = call;
  const { contacts } = membership(customer);
  // Without an id this is a new contact. With one, it is the object that gets changed below.
  const known = fields['contactId'] ? contactIn(customer, fields['contactId']) : undefined;
  const [firstName = '', lastName = '', nickName = ''] = ['firstName', 'lastName', 'nickName'].map((name) =>
    fields[name]?.trim(),
  );
  if (!firstName || !lastName) throw new Refusal('NO_NAME', 'Please enter the whole name.');
  // The merged list is checked, not just what was sent, so removing the last address is refused
  // too.
  const emails = emailsIn(fields, known);
  if (emails.length === 0 || emails.some((email) => !/^\S+@\S+\.\S+$/.test(email)))
    throw new Refusal('BAD_ADDRESS', 'Please check the e-mail address.');
  // The contact itself is left out by identity, or it could never keep its own addresses. The same
  // address twice within one contact is no refusal: the Set below makes it one.
  const isTaken = contacts.some((one) => one !== known && one.emails.some((email) => emails.includes(email)));
  if (isTaken) throw new Refusal('ADDRESS_TAKEN', 'You have a contact with this e-mail address already.');
  const entered: Omit<Contact, 'id'> = {
    firstName,
    lastName,
    nickName,
    emails: [...new Set(emails)],
    accounts: accountsIn(call, known),
  };
  // Assigning keeps the id and the place in the list. By now nothing can be refused any more,
  // since accountsIn has run.
  if (known) Object.assign(known, entered);
  else contacts.push({ id: customer.books.newId(), ...entered });
  return list(call);
}

function remove(call: FormCall) {
  const { customer, fields } = call;
  const { contacts, hold } = membership(customer);
  const contact = contactIn(customer, fields['contactId']);
  // Whether he can go is worked out by the listing, so the same rule decides here as on the page.
  // If the listing doesn't have him, that counts as no.
  const isDeletable = listContacts(customer).find(({ contactId }) => contactId === contact.id)?.isDeletable;
  if (!isDeletable || hold === 'restrictiveHold')
    throw new Refusal('CONTACT_NEEDED', 'You cannot delete this contact at present.');
  // Taken out of the membership's own array, which is what the list below reads.
  contacts.splice(contacts.indexOf(contact), 1);
  return list(call);
}

/** Whom customers send money to by e-mail. */
export const moneyContacts: Answers = {
  forms: {
    'popManageContacts/ktro_popmoney_manageContact': { manageContacts: list },
    'popManageContacts/ktro_popmoney_saveContact': { saveContact: save },
    'popManageContacts/ktro_popmoney_deleteContact': { deleteContact: remove },
  },
  pages: {
    popManageContacts: {
      action: 'PNT/popmoney/popcontacts.action',
      transitions: [{ name: 'manageContacts', view: 'manageContactsListScreen', is_default: true }],
    },
  },
};
