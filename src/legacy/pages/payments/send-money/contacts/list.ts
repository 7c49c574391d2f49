/** Whom the customer sends money to. */
import { fillIn, maskContactEmail } from '#base/text';
import { KT } from '#legacy/record/record';
import { bankStep } from '#legacy/runtime/flow/form-flow';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { follow } from '#legacy/runtime/steps/send';
import { showSteps } from '#legacy/runtime/steps/show-steps';
import { commonTexts } from '#legacy/runtime/texts';
import type { Direction } from '#legacy/toolkit/transitions';
import { lastDigits } from '../facts';
import { type Contact, type Contacts, contactsIn, fullName, isOnHold, page, road } from '../road';
import { texts } from '../texts';
import renderContact from './contact.hbs';
import { editContact, withContacts } from './form';
import renderList from './list.hbs';

/**
 * Where leaving the form for a new contact leads back to.
 */
const listStep = 'manageContactsListScreen';

/**
 * The last list from the bank, and the contact last opened from it. The opened one is what
 * changing, deleting and sending work on.
 */
const book = road.keep((): { reply?: Contacts; opened?: Contact } => ({}));

/**
 * The contacts sit in the first entry of activities. Without an entry the result is undefined, not
 * an empty list.
 */
const listedIn = ({ activities: [first] = [] }: Contacts) => first?.contactList;
const bookIn = (reply: Contacts) => contactsIn(listedIn(reply));

/**
 * Opens the list with a fresh reply. Adding, changing and deleting end in contactDashboardList
 * too, with a message and the reverse direction.
 */
export const popMoneyManageContact = (): Promise<void> =>
  follow(
    road.state.flow.ask({
      ...bankStep('popManageContacts/ktro_popmoney_manageContact', 'manageContacts', {}),
      viewmode: 'page',
    }),
    (reply) => contactDashboardList(reply),
  );

/**
 * Keeps the reply before drawing, because openContact looks up a tapped contact there. The
 * contacts on the screen and those in the book are thus the same.
 */
function contactDashboardList(reply: Contacts, { message, direction }: News = {}): void {
  book().reply = reply;
  const contacts = bookIn(reply).map((contact) => ({
    contactId: contact.contactId,
    name: fullName(contact),
    note: maskContactEmail(contact.addresses[0] ?? '', '*'),
  }));
  // contacts is an array in any case; listed hands over what the bank sent, so the template can
  // tell a missing list from one that is there.
  showSteps(page, renderList({ contacts, listed: listedIn(reply), message }), direction);
}

interface News {
  readonly message?: string;
  readonly direction?: Direction;
}

/**
 * Finds the tapped contact in the kept reply and shows what is known of him. An id that isn't in
 * it, or a tap before a list was read, changes nothing.
 */
export function openContact({ dataset }: HTMLElement): void {
  const { reply } = book();
  const contact = reply && bookIn(reply).find(({ contactId }) => contactId === dataset['contact']);
  if (!contact) return;
  // The buttons of the next step work on this contact, so it is set before the step is shown.
  book().opened = contact;
  const { nickName, addresses, accounts, isDeletable } = contact;
  // The status in this reply goes before the one from the membership, which only fills in. With
  // transactionHold the button to send is left out but a deletable contact can still be removed;
  // with restrictiveHold neither is offered.
  const status = reply.popMoneyHoldStatus ?? road.state.membership.popHoldStatus;
  showSteps(
    page,
    renderContact({
      name: fullName(contact),
      button: isOnHold(status) ? undefined : 'popmny-send-to-contact',
      removeMode: isDeletable && status !== 'restrictiveHold',
      facts: [
        ...(nickName ? [{ label: texts.nickName, value: nickName }] : []),
        ...addresses.map((address) => ({ label: texts.emailAddress, value: maskContactEmail(address, '*') })),
        ...accounts.map(({ accountNumber }) => ({
          label: texts.bankAccount,
          value: lastDigits(accountNumber),
        })),
      ],
    }),
  );
}

/**
 * Lets the pages start a payment to him by his contactId.
 */
export const openedContact = (): Contact | undefined => book().opened;

export const addContact = (): void =>
  editContact({
    from: listStep,
    // The reply given here lists the contacts after the saving, so the new one is among them.
    done: (reply) => contactDashboardList(reply, { message: texts.PopAddSuccessMsg, direction: 'reverse' }),
  });

/**
 * Needs a contact opened before: without one the form would be that for a new contact.
 */
export const changeContact = (): void =>
  editContact({
    contact: book().opened,
    from: 'popmnyContactDetails',
    // Leads to the list, not back to the contact, since opened holds him as he was before the
    // change until he is tapped again.
    done: (reply) => contactDashboardList(reply, { message: texts.PopEditSuccessMsg, direction: 'reverse' }),
  });

/**
 * Asks before deleting. The contact is read once, so the one named in the popup is the one that is
 * deleted.
 */
export function callDeleteContact(): void {
  const { opened } = book();
  if (!opened) return;
  showPopup({
    popupid: 'popmny-delete-contact',
    heading: KT.getpopDltContact(),
    content: fillIn(texts.deleteText, { name: fullName(opened) }),
    leftLabel: commonTexts.cancel,
    rightLabel: texts.deletebtnLabel,
    // The deletion is handed to cancelPopup, so that the question is closed as part of going on.
    rightBtnFunc: () => cancelPopup(() => void deleteContact(opened)),
  });
}

/**
 * The reply may lack the list, so it passes through withContacts before the list is drawn with its
 * message.
 */
const deleteContact = ({ contactId }: Contact): Promise<void> =>
  follow(
    road.state.flow.submit({
      ...bankStep('popManageContacts/ktro_popmoney_deleteContact', 'deleteContact', { contactId }),
      viewmode: 'popup',
      whereToLook: texts.whereToLookContacts,
      isWhole: true,
    }),
    (reply) =>
      void withContacts(reply, (now) =>
        contactDashboardList(now, { message: texts.PopDeleteSuccessMsg, direction: 'reverse' }),
      ),
  );
