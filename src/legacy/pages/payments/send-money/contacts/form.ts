/** A contact as the customer enters him, or takes him from the phone. */
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { pickContact } from '#legacy/runtime/device/contacts';
import { getIOSversion, isThick } from '#legacy/runtime/device/helper';
import { digitsOnly } from '#legacy/runtime/fields/allowed-characters';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { offerOptions } from '#legacy/runtime/pickers/options';
import { onPick, setPicked } from '#legacy/runtime/pickers/pickers';
import { goToStep } from '#legacy/runtime/steps/go-to-step';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { cover } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import { lastDigits } from '../facts';
import { addressField, entered } from '../fields';
import { type Contact, type ContactAccount, type Contacts, page, road } from '../road';
import { texts } from '../texts';
import renderAccount from './account.hbs';
import renderForm from './form.hbs';

/**
 * What editContact needs from its caller: whom to edit, where the way back leads and what follows
 * a save.
 */
interface Editing {
  /** Without him it is a new contact. */
  readonly contact?: Contact;
  /** The step that the customer has come from. */
  readonly from: string;
  /**
   * Gets a reply that has gone through withContacts, not the bare reply to the saving.
   */
  readonly done: (reply: Contacts) => void;
}

/**
 * What the form holds beside its fields. editContact sets both, takeAccount replaces the account,
 * and saveContact reads them. The account stays the very object from the contact until the
 * customer takes another, and changedWays relies on that.
 */
const entry = road.keep((): { editing?: Editing; account?: ContactAccount } => ({}));

const names = ['firstName', 'lastName', 'nickName'] as const;
/**
 * Ids of the fields, used for drawing, covering, importing and reading alike.
 */
const [address, secondAddress] = ['addContactEmailId', 'addContactSecondEmailId'] as const;
const accountField = 'selectAcc-information';
const [routing, number, accountType] = ['routing-sel', 'account-sel', 'selectedAccType'] as const;

/**
 * Draws the form for a new contact or a known one. The way through it is editContact, then perhaps
 * enterAccount and takeAccount, then saveContact, which ends in the caller's done.
 */
export function editContact(editing: Editing): void {
  const { contact } = editing;
  // Both keys are written even when undefined, so nothing of a contact edited before is left. Only
  // the first account of a contact can be edited here.
  Object.assign(entry(), { editing, account: contact?.accounts[0] });
  const [first, second] = contact?.addresses ?? [];
  const fields = [
    ...names.map((id) => ({
      id,
      label: texts[id],
      isOptional: id === 'nickName',
      input: { value: contact?.[id] ?? '', maxlength: 30, autocomplete: 'off' },
    })),
    addressField(address, texts.emailAddress, first),
    { ...addressField(secondAddress, texts.secondAddress, second), isOptional: true },
    { id: accountField, label: texts.accSelectionOptional, isPicker: true, isOptional: true },
  ];
  const title = contact ? texts.editContact : texts.addContact;
  // Taking a contact from the phone is offered for a new one only, as it would overwrite the names
  // and the address of a known one.
  showSteps(page, renderForm({ title, fields, canImport: !contact && isThick() }));
  // Covering, the picker and its account work on fields of the form, so they follow the step that
  // puts them there.
  [address, secondAddress].forEach(cover);
  onPick(accountField, enterAccount);
  showAccount();
}

function showAccount(): void {
  const { account } = entry();
  // The picker holds the whole number but shows only its last digits. Without an account it gets
  // an empty value and no label.
  setPicked(accountField, account?.accountNumber ?? '', account && lastDigits(account.accountNumber));
}

/**
 * Opens the account as a step of its own. Its fields start from entry().account, so an account
 * taken a moment ago shows again, though the bank hasn't got it yet.
 */
function enterAccount(): void {
  const { account } = entry();
  // The pattern stands after the spread and so replaces one that digitsOnly may bring.
  const digits = { ...digitsOnly, pattern: '[0-9]+' };
  const fields = [
    {
      id: routing,
      label: texts.routingNumber,
      input: {
        ...digits,
        value: account?.routingNumber ?? '',
        minlength: 6,
        'data-longest': 9,
        'data-error': texts.saveContact_routing_error,
      },
    },
    {
      id: number,
      label: texts.accountNumber,
      input: {
        ...digits,
        value: account?.accountNumber ?? '',
        minlength: 6,
        'data-longest': 20,
        'data-error': texts.saveContact_account_error,
      },
    },
    { id: accountType, label: texts.accountType, isPicker: true },
  ];
  // True for an account just entered as well as for one from the bank.
  showSteps(page, renderAccount({ fields, isKnown: account !== undefined }));
  const options = [
    { value: 'Checking', label: texts.checking },
    { value: 'Savings', label: texts.savings },
  ];
  // For a new account nothing is chosen beforehand.
  offerOptions(accountType, { title: texts.accountType, options, chosen: account?.accountType });
}

/**
 * Goes back to the form as it stands. Calling editContact instead would draw it anew from the
 * contact and lose what was typed.
 */
const backToForm = (): void => goToStep('popmnyAddContactDetails', 'reverse');

/**
 * Called without an account it takes the present one away. The picker is updated before the form
 * comes back into sight.
 */
function takeAccount(account?: ContactAccount): void {
  entry().account = account;
  showAccount();
  backToForm();
}

async function importContactList(): Promise<void> {
  // Counted at the tap, whether or not a contact is picked afterwards.
  if (getIOSversion() > 0) SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.popmoneyImportPhoneContacts);
  const denied = { heading: texts.contactsDenied, content: texts.contactsDeniedText };
  const card = await pickContact(denied, road.scope);
  // Without a card the form stays as it was.
  if (!card) return;
  // Nickname, second address and account aren't touched. The keys are the ids of the fields, so
  // the loop can write each value straight into its field.
  const values = { firstName: card.firstName, lastName: card.lastName, [address]: card.email };
  for (const [id, value] of Object.entries(values)) setPicked(id, value);
  // The address has just been replaced, so it is covered again.
  cover(address);
}

/** What the customer leaves alone stays at the bank as it is: it may know more of the contact than fits the form. */
function changedWays(contact: Contact | undefined, account: ContactAccount | undefined) {
  // A known contact whose first address stays and whose second is emptied sends only an empty
  // secondEmailId with its key. If his account is taken away, the former number goes along with an
  // empty accountNumber.
  const [emailId, secondEmailId] = [entered(address), entered(secondAddress)];
  // A new contact has nothing to compare with, so both addresses go out, and the account if there
  // is one.
  if (!contact) return { emailId, secondEmailId, ...account };
  const { addresses, addressKeys, accounts } = contact;
  // An address he doesn't have counts as empty, so an empty field is no change. Accounts are
  // compared as objects: the one from editContact is unchanged, while one from the account step
  // counts as new even with the same digits. None before and none now is no change either.
  const [first = '', second = ''] = addresses;
  return {
    ...(emailId !== first && { emailId, emailKey: addressKeys[0] }),
    ...(secondEmailId !== second && { secondEmailId, secondEmailKey: addressKeys[1] }),
    ...(account !== accounts[0] && {
      formerAccountNumber: accounts[0]?.accountNumber,
      ...(account ?? { accountNumber: '' }),
    }),
  };
}

/**
 * The names go out with every save; only addresses and account are cut down to what changed. The
 * contactId is undefined for a new contact.
 */
function saveContact(): void {
  const { editing, account } = entry();
  if (!editing) return;
  const saving = road.state.flow.submit({
    ...bankStep('popManageContacts/ktro_popmoney_saveContact', 'saveContact', {
      contactId: editing.contact?.contactId,
      firstName: entered('firstName'),
      lastName: entered('lastName'),
      nickName: entered('nickName'),
      ...changedWays(editing.contact, account),
    }),
    viewmode: 'popup',
    whereToLook: texts.whereToLookContacts,
    isWhole: true,
  });
  // editing was read before the request, so the reply reaches the caller whose form was saved,
  // whatever entry() holds by then.
  void follow(saving, (reply) => void withContacts(reply, editing.done));
}

/** After a change. Where the reply doesn't say who there is now, the bank is asked again. */
export async function withContacts(reply: Contacts, done: (reply: Contacts) => void): Promise<void> {
  // Even an empty list counts as an answer; only a missing one leads to another request.
  if (reply.activities) return done(reply);
  const step = bankStep('popManageContacts/ktro_popmoney_manageContact', 'manageContacts', {});
  await follow(road.state.flow.ask({ ...step, viewmode: 'popup' }), done);
}

// Bound once for the document, so the handlers read entry() at the tap and serve whichever contact
// is being edited. takeAccount is wrapped where there is no account, because a handler is given
// the tapped element, which would otherwise pass for one.
bind(document, {
  'tap .popMoneyAddContactBack': () => goToStep(entry().editing?.from ?? '', 'reverse'),
  'tap #importContBtn': () => void importContactList(),
  'tap #saveContactBtn': saveContact,
  'tap .pop-account-back': backToForm,
  'tap #saveAccountInfoBtn': () =>
    takeAccount({
      routingNumber: entered(routing),
      accountNumber: entered(number),
      accountType: entered(accountType),
    }),
  'tap #popmny-no-account': () => takeAccount(),
});
