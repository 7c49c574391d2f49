/** The phone's home sheet. */
import { press, tap, tapRow } from './screen';
import { page } from './start';

export const homeSheet = () => page.getByRole('dialog', { name: "Phone's home" });

/** Taps something on the sheet, wherever the customer is, and waits until it has given way. */
export async function takeWay(label: string): Promise<void> {
  // Where a feature ends at the phone's home, the sheet may come by itself, and cover the button.
  if (!(await homeSheet().isVisible())) await press("Phone's home").catch(() => homeSheet().waitFor());
  await tap(homeSheet().getByRole('button', { name: label, exact: true }));
  await homeSheet().waitFor({ state: 'hidden' });
}

/** In the phone's calendar, to which the field with this label leads. */
export async function pickDay(label: string, day: string): Promise<void> {
  await tapRow(new RegExp(`^${label}`));
  const calendar = page.getByRole('dialog', { name: 'Choose a date' });
  await calendar.getByLabel('Date').fill(day);
  await tap(calendar.getByRole('button', { name: 'Done' }));
}

/** A file of so many kilobytes, in the phone's picker, which is about to open. */
export async function chooseDocument(name: string, kilobytes: number, begins = '%PDF-1.4'): Promise<void> {
  const picker = page.getByRole('dialog', { name: 'Choose a document' });
  const buffer = Buffer.concat([Buffer.from(begins)], kilobytes * 1024);
  await picker.locator('input').setInputFiles({ name, mimeType: 'application/pdf', buffer });
  await tap(picker.getByRole('button', { name: 'Upload' }));
}
