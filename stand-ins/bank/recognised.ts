/** What visitors say of a card and its holder. */
import type { Call, Visitor } from './answer';
import type { Customer } from './books/customers';
import { countGuesses } from './guesses';
import { Refusal } from './refusal';

/** Not a word on what was wrong. */
export const notRecognised = () =>
  new Refusal('CARD_NOT_RECOGNISED', "These details don't match our records. Please check them.");

const guess = countGuesses();

/** Refuses who has named nothing that the bank knows, and after the third time, until he signs on, all. */
export function recognised<Known>({ session }: Call<Visitor>, known: Known | undefined): Known {
  guess(session.visitor, known !== undefined, { wrong: notRecognised() });
  return known as Known;
}

/** Whether he was born on that day, written as "April 12th, 1985". */
export function isBirthday(day: string, holder?: Customer): boolean {
  const bornOn = holder && new Date(`${holder.bornOn}T12:00`);
  const named = bornOn?.toLocaleDateString('en', { month: 'long', day: 'numeric', year: 'numeric' });
  return day.replace(/(\d)(st|nd|rd|th),/, '$1,') === named;
}

/** People write names, words and postcodes with or without capitals and blanks. */
export const isSameWord = (one = '', other = ''): boolean => bare(one) === bare(other);

const bare = (text: string) => text.toLowerCase().replace(/\s/g, '');
