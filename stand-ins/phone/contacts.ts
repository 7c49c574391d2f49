/** The people whose numbers the phone has. */
import { kept } from './kept';
import { element, showSheet } from './sheet';

interface Contact {
  readonly name: string;
  readonly number: string;
  readonly email: string;
}

const known: readonly Contact[] = [
  { name: 'Alma Berg', number: '+0 800 555 0101', email: 'alma.berg@example.com' },
  { name: 'Jonas Lind', number: '+0 800 555 0102', email: 'jonas.lind@example.com' },
  { name: 'Mira Novak', number: '+0 800 555 0103', email: 'mira.novak@example.com' },
];
/**
 * Stays null until the first contact is saved, so both readers fall back to an empty list.
 */
const added = kept<readonly Contact[]>('contacts');

export const listContacts = async () => [...known, ...((await added.get()) ?? [])];

/** The customer sees who it is, and may change his mind. */
export async function addContact(contact: Contact): Promise<void> {
  const { name, number, email } = contact;
  const lines = [name, number, email].map((textContent) => element('p', { textContent }));
  if ((await showSheet('New contact', lines, ['Save', 'Not now'])) !== 'Save') return;
  // Saving a name that was added before replaces the old entry and moves it to the end. The fixed
  // contacts are not compared: a second "Alma Berg" is listed beside the first.
  const others = ((await added.get()) ?? []).filter((one) => one.name !== name);
  // Writes the whole list anew, which is why the others go along.
  await added.set([...others, contact]);
}
